// Recordings and snapshots of the live camera.

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/controller/LiveView/RecordFinisher.h"

#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QDateTime>
#include <QtCore/QFileInfo>

#include <optional>

using namespace KestroPlayWindow;
using Viewdex::CPermissionManager;

namespace {

enum { ManualRecord = 6, NoRecord = -1 };

constexpr int iStreamHeaderLength = 40;
constexpr int iLargestMailMegabytes = 5;

bool IsSnapshotSpaceEnough()
{
    using Monitor = Viewdex::CSystemStatusMonitor;
    return KestroGUIToolkit::CObjectSingleton<Monitor>::CreateInstance()->IsSnapshotSpaceEnough();
}

bool MaySendMails(QWidget* pParent)
{
    return KestroGUIToolkit::CObjectSingleton<CPermissionManager>::CreateInstance()->verityFunPermission(
        1, 1, pParent, CPermissionManager::ShowNotice);
}

// What the index knows of a picture; nothing without an index.
std::optional<kestro::PictureFileInfo> FindPicture(const std::string& strPath)
{
    const kestro::ILocalFile* pIndex = CPlayWindowContext::Instance().GetLocalFile();
    if (!pIndex)
        return {};
    kestro::PictureFileInfo picture;
    pIndex->GetPictureInfo(strPath, picture);
    return picture;
}

// When the picture was taken, for people; a picture that the index does not date is the one just taken.
QString TimeText(const kestro::PictureFileInfo& picture)
{
    const QDateTime time =
        picture.tTime == -1 ? QDateTime::currentDateTime() : QDateTime::fromSecsSinceEpoch(picture.tTime);
    return time.toString("yyyy-MM-dd hh:mm:ss");
}

void Present(QDialog& dialog)
{
    dialog.show();
    dialog.raise();
}

} // namespace

bool CLiveViewController::StartRecord()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !HasRight(CPermissionManager::Recording, *pCamera, m_pParentWnd))
        return false;
    if (m_pPreview->IsRecord())
        return true;
    if (m_pPreview->StartRecord()) {
        RememberRecording(*pCamera);
        return true;
    }
    Fundra::Error::ErrorCode error{4, 0};
    Viewdex::CErrorInfoMgr::Instance().GetErrorCode(error.first, error.second);
    ShowFailure(*pCamera, error, tr("StartingRecordingFailed"), m_pParentWnd);
    return false;
}

void CLiveViewController::StopRecord()
{
    if (m_pPreview->IsRecord())
        m_pPreview->StopRecord();
}

bool CLiveViewController::IsRecord() const
{
    return m_pPreview->IsRecord();
}

int CLiveViewController::GetRecordType() const
{
    return m_pPreview->IsRecord() ? ManualRecord : NoRecord;
}

void CLiveViewController::RememberRecording(const kestro::ICamera& camera)
{
    std::string strHeader(iStreamHeaderLength, '\0');
    m_pPreview->GetHeader(strHeader.data(), iStreamHeaderLength);
    m_mapRecordings[camera.GetGuid()] =
        std::make_unique<Recording>(camera, std::string(), std::time(nullptr), strHeader);
}

void CLiveViewController::SetRecordFinishFileState(const CLiveViewEvent& eventLiveView)
{
    const std::string strGuid = eventLiveView.GetCameraGuid();
    if (!m_mapRecordings.contains(strGuid)) {
        // Not started here.
        const kestro::ICamera* pCamera = FindCamera(strGuid);
        if (!pCamera)
            return;
        RememberRecording(*pCamera);
    }
    Recording recording = *m_mapRecordings[strGuid];
    recording.strPath = eventLiveView.GetFilePath();
    m_mapRecordings[strGuid]->tStart = std::time(nullptr);
    if (!m_pRecordFinisher->Finish(recording))
        ShowFailure(recording.strCameraName, tr("RecordingFailed"), m_pParentWnd);
}

void CLiveViewController::UpdateConvert(const Avlume::CFormatConvertObserver::Param& param)
{
    emit signalFinishConvert(param);
}

void CLiveViewController::onFinishConvert(const CFormatConvertObserver::Param& struParam)
{
    m_pRecordFinisher->OnConversionEnded(struParam);
}

bool CLiveViewController::TakeSnapshot(const kestro::ICamera& camera)
{
    if (!HasRight(CPermissionManager::Snapshot, camera, m_pParentWnd))
        return false;
    if (!IsSnapshotSpaceEnough()) {
        ShowInformationAndEvent(tr("NoEnoughHDDSpace"), m_pParentWnd);
        return false;
    }
    if (!m_pPreview->Snapshot()) {
        ShowFailure(camera, tr("CaptureFailed"), m_pParentWnd);
        return false;
    }
    const std::string strPath = Fundra::LocalToUTF8(m_pPreview->GetLastSnapshotPath());
    ShowPictureTaken(QString::fromStdString(strPath), m_pParentWnd);

    std::string strEntry;
    if (kestro::ILocalFile* pIndex = CPlayWindowContext::Instance().GetLocalFile()) {
        const kestro::CameraInfoData info = camera.GetCameraInfo();
        const std::string strName = strPath.substr(strPath.find_last_of("/\\") + 1);
        strEntry = pIndex->AddPictureFile(info.strGuid, info, strName, strPath, std::time(nullptr));
    }
    CElementLog(camera).Write(CElementLog::SnapshotTaken, {}, strEntry);
    return true;
}

bool CLiveViewController::Snapshot()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && TakeSnapshot(*pCamera);
}

bool CLiveViewController::PrintSnapshot()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !TakeSnapshot(*pCamera))
        return false;
    const std::string strPath = Fundra::LocalToUTF8(m_pPreview->GetLastSnapshotPath());
    const auto picture = FindPicture(strPath);
    if (!picture)
        return false;
    if (!m_pPrintCaptureDlg)
        m_pPrintCaptureDlg = new KestroGUIToolkit::CPrintCaptureDialog(m_pParentWnd);
    m_pPrintCaptureDlg->SetName(QString::fromStdString(pCamera->GetDisplayName()));
    m_pPrintCaptureDlg->SetPixmapPath(QString::fromStdString(strPath));
    m_pPrintCaptureDlg->SetTime(TimeText(*picture));
    m_pPrintCaptureDlg->LoadPrint();
    Present(*m_pPrintCaptureDlg);
    return true;
}

void CLiveViewController::SendCaptureFileEmail()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !TakeSnapshot(*pCamera) || !MaySendMails(m_pParentWnd))
        return;
    const std::string strPath = Fundra::LocalToUTF8(m_pPreview->GetLastSnapshotPath());
    const auto picture = FindPicture(strPath);
    if (!picture)
        return;
    const QStringList lstPictures{QString::fromStdString(strPath)};
    if (QFileInfo(lstPictures.first()).size() > iLargestMailMegabytes * 1024 * 1024) {
        ShowInformation(tr("TheFilesSizeCantBeLargerThan%1M").arg(iLargestMailMegabytes), m_pParentWnd);
        return;
    }
    const QString strText = tr("CameraName") + " " + QString::fromStdString(pCamera->GetDisplayName()) +
                            "\n" + tr("Created") + " " + TimeText(*picture);
    if (!m_pSendEmailDlg)
        m_pSendEmailDlg =
            new Viewdex::CSendEmailDlg(m_pParentWnd, lstPictures, tr("SendCaptureFileEmail"), strText);
    m_pSendEmailDlg->SetListPicture(lstPictures);
    m_pSendEmailDlg->SetDefultContent(strText);
    m_pSendEmailDlg->SetPicPath(QString::fromStdString(picture->strPath));
    Present(*m_pSendEmailDlg);
}
