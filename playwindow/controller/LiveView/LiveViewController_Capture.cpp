// Recordings and snapshots of the live camera.

#include "playwindow/common/CustomCaptureDialog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/controller/LiveView/RecordFinisher.h"

#include <Fundra/Fundra.h>

using namespace KestroPlayWindow;
using Viewdex::CPermissionManager;

namespace {

// Records the live camera and takes its pictures, and reports failures to the user. StartRecord
// notes a Recording under the camera's GUID; SetRecordFinishFileState picks it up once the file
// exists, adds the path and hands it to the record finisher, which also hears of ended
// conversions. The picture methods go through WriteSnapshot for right, disk space and capture,
// then work on the preview's last snapshot path.
enum { ManualRecord = 6, NoRecord = -1 };

constexpr int iStreamHeaderLength = 40;

} // namespace

bool CLiveViewController::StartRecord()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !HasRight(CPermissionManager::Recording, *pCamera, m_pParentWnd))
        return false;
    // A recording that already runs is a success and gets no second entry in m_pRecordings.
    if (m_pPreview->IsRecord())
        return true;
    if (m_pPreview->StartRecord()) {
        m_pRecordings->Begin(pCamera->GetGuid(), NewRecording(*pCamera));
        return true;
    }
    Fundra::Error::ErrorCode error{4, 0};
    Viewdex::CErrorInfoMgr::Instance().GetErrorCode(error.first, error.second);
    ShowFailure(*pCamera, error, tr("StartingRecordingFailed"), m_pParentWnd);
    return false;
}

void CLiveViewController::StopRecord()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    // IsRecord is asked again after a failed stop: if the recording has ended anyway, there is
    // nothing to report.
    if (m_pPreview->IsRecord() && !m_pPreview->StopRecord() && m_pPreview->IsRecord() && pCamera)
        ShowFailure(*pCamera, tr("StopRecording"), m_pParentWnd);
}

bool CLiveViewController::IsRecord() const
{
    return m_pPreview->IsRecord();
}

int CLiveViewController::GetRecordType() const
{
    return m_pPreview->IsRecord() ? ManualRecord : NoRecord;
}

// With the camera as it is now: when its file is finished, it may be gone.
Recording CLiveViewController::NewRecording(const kestro::ICamera& camera) const
{
    // The string gets its 40 bytes beforehand, because GetHeader sees just a raw pointer and
    // cannot make it grow. The path stays empty until SetRecordFinishFileState fills it in.
    std::string strHeader(iStreamHeaderLength, '\0');
    m_pPreview->GetHeader(strHeader.data(), iStreamHeaderLength);
    return {camera, {}, std::time(nullptr), strHeader};
}

void CLiveViewController::SetRecordFinishFileState(const CLiveViewEvent& eventLiveView)
{
    auto recording = m_pRecordings->Finished(eventLiveView.GetCameraGuid());
    // The camera is looked up just when no entry was noted. If it is not found either, recording
    // stays empty and both steps below are skipped.
    const kestro::ICamera* pCamera = recording ? nullptr : FindCamera(eventLiveView.GetCameraGuid());
    if (pCamera)
        recording = NewRecording(*pCamera); // not begun here
    if (recording)
        recording->strPath = eventLiveView.GetFilePath();
    if (recording && !m_pRecordFinisher->Finish(*recording))
        ShowFailure(recording->strCameraName, tr("RecordingFailed"), m_pParentWnd);
}

void CLiveViewController::UpdateConvert(const Avlume::CFormatConvertObserver::Param& param)
{
    // Runs on a library thread, so it merely emits; the work on m_pRecordFinisher is left to the
    // slot onFinishConvert.
    emit signalFinishConvert(param);
}

void CLiveViewController::onFinishConvert(const CFormatConvertObserver::Param& struParam)
{
    m_pRecordFinisher->OnConversionEnded(struParam);
}

bool CLiveViewController::WriteSnapshot(const kestro::ICamera& camera)
{
    if (!HasRight(CPermissionManager::Snapshot, camera, m_pParentWnd))
        return false;
    // Space is checked before the capture, so that a full disk gets its own message instead of the
    // general CaptureFailed.
    if (!IsSnapshotSpaceEnough()) {
        ShowInformationAndEvent(tr("NoEnoughHDDSpace"), m_pParentWnd);
        return false;
    }
    if (!m_pPreview->Snapshot()) {
        ShowFailure(camera, tr("CaptureFailed"), m_pParentWnd);
        return false;
    }
    return true;
}

std::string CLiveViewController::LastSnapshotPath() const
{
    return Fundra::LocalToUTF8(m_pPreview->GetLastSnapshotPath());
}

bool CLiveViewController::Snapshot()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !WriteSnapshot(*pCamera))
        return false;
    AnnouncePicture(LastSnapshotPath(), pCamera->GetCameraInfo(), CElementLog(*pCamera),
                    CElementLog::SnapshotTaken, m_pParentWnd);
    return true;
}

bool CLiveViewController::CustomCapture()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !WriteSnapshot(*pCamera))
        return false;
    // The dialog is kept for later captures. The QPointer turns null when the dialog is destroyed,
    // and then a new one is made.
    if (!m_pCustomCaptureDlg)
        m_pCustomCaptureDlg = new CCustomCaptureDialog(m_pParentWnd);
    m_pCustomCaptureDlg->SetPreview(m_pPreview.get());
    m_pCustomCaptureDlg->SetTitle(tr("CustomImageName"));
    m_pCustomCaptureDlg->Offer(LastSnapshotPath(), *pCamera);
    return true;
}

bool CLiveViewController::PrintSnapshot()
{
    if (!Snapshot())
        return false;
    // FindPicture may come back empty; then nothing is printed and the result is false, though the
    // picture was taken and announced.
    const auto picture = FindPicture(LastSnapshotPath());
    if (picture)
        m_snapshotDialogs.Print(GetPreviewCamera()->GetDisplayName(), LastSnapshotPath(), picture->tTime);
    return picture.has_value();
}

void CLiveViewController::SendCaptureFileEmail()
{
    // The picture is taken first, so it stays and is announced even if mails are then refused.
    if (Snapshot() && MaySendMails(m_pParentWnd, true))
        m_snapshotDialogs.Mail(GetPreviewCamera()->GetDisplayName(), LastSnapshotPath());
}
