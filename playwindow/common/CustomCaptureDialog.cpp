#include "playwindow/common/CustomCaptureDialog.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "ui_CustomCaptureDialog.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Livora/Livora.h>
#include <Replora/Replora.h>

#include <QtCore/QFile>
#include <QtGui/QKeyEvent>

using namespace KestroGUIToolkit;

namespace KestroPlayWindow {

namespace {

constexpr int iMaxNameBytes = 64;

int BytesOf(const QString& strText)
{
    return static_cast<int>(ConvertFromUnicode(strText).size());
}

// The name gives up whole characters to make room for its end.
QString WithEnd(QString strName, const QString& strEnd)
{
    while (!strName.isEmpty() && BytesOf(strName + strEnd) > iMaxNameBytes)
        strName.chop(QChar(strName.back()).isLowSurrogate() ? 2 : 1);
    return strName + strEnd;
}

QString WithExtension(const QString& strName, const QString& strExtension)
{
    return strName.endsWith(strExtension) ? strName : WithEnd(strName, strExtension);
}

// The camera's name may be too long for the user's own rule; the picture's time and number stay behind it.
QString Proposal(const QString& strFileName)
{
    const QString strTime = strFileName.section('_', -2, -1, QString::SectionIncludeLeadingSep);
    return WithEnd(strFileName.chopped(strTime.size()), strTime);
}

bool IsFileName(const QString& strName)
{
    return Fundra::StringUtil::StringEraseInvalidChar(strName.toStdString()) == strName.toStdString();
}

} // namespace

CCustomCaptureDialog::CCustomCaptureDialog(QWidget* pParent)
    : CBaseDialogWithBottom(pParent), m_pUi(std::make_unique<Ui::CCustomCaptureDialog>())
{
    m_pUi->setupUi(GetSetupWidget());
    setFixedSize(491, 430);
    m_pUi->m_pLabelPic->setAlignment(Qt::AlignCenter);
    m_pUi->m_pEditName->setFocus();
    m_pUi->m_pEditName->setValidator(new CRegExpValidator(iMaxNameBytes, this));
    ReConnect(GetConfirmButton(), &QPushButton::clicked, this, &CCustomCaptureDialog::OnOKBtnClicked);
    ReConnect(GetCancelButton(), &QPushButton::clicked, this, &CCustomCaptureDialog::OnCancelBtnClicked);
    SetCloseButtonVisible(true);
}

CCustomCaptureDialog::~CCustomCaptureDialog() = default;

void CCustomCaptureDialog::SetFileName(const QString& strName)
{
    m_pUi->m_pEditName->setText(strName);
}

void CCustomCaptureDialog::SetCaptureInfo(const QString& strPicPath, const QString& strFileName,
                                          const kestro::CameraDeviceData& device,
                                          const kestro::CameraInfoData& camera)
{
    m_strPicPath = strPicPath;
    m_strFileName = strFileName;
    m_struDevice = WithoutSecrets(device);
    m_struCamera = camera;
    const QImage picture(strPicPath);
    if (picture.isNull())
        m_pUi->m_pLabelPic->clear();
    else
        m_pUi->m_pLabelPic->setPixmap(
            QPixmap::fromImage(picture.scaled(386, 260, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)));
}

void CCustomCaptureDialog::Offer(const std::string& strPicPath, const kestro::ICamera& camera)
{
    const QString strFileName = QString::fromStdString(FileNameOf(strPicPath));
    SetFileName(Proposal(strFileName));
    SetCaptureInfo(QString::fromStdString(strPicPath), strFileName, camera.GetDeviceData(),
                   camera.GetCameraInfo());
    m_pUi->m_pEditName->selectAll(); // typing replaces the proposal
    m_pUi->m_pEditName->setFocus();
    show();
    raise();
}

void CCustomCaptureDialog::SetPlayback(Replora::CBasePlayback* pPlayback)
{
    m_pPlayback = pPlayback;
    m_bOfPlayback = m_bOfPlayback || pPlayback; // the log says so even when the player has gone
}

QString CCustomCaptureDialog::GetInputName() const
{
    return m_pUi->m_pEditName->text().trimmed();
}

void CCustomCaptureDialog::OnOKBtnClicked()
{
    const QString strName = GetInputName();
    if (strName.isEmpty())
        return ShowTip(tr("TheInputCannotBeEmpty"));
    if (BytesOf(strName) > iMaxNameBytes)
        return ShowTip(tr("NoMoreThan%1CharactersCanBeInput").arg(iMaxNameBytes));
    if (!IsFileName(strName))
        return ShowTip(tr("TheNameCannotContainPathCharacters"));
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    if (!pConfig)
        return;
    if (!IsSaved(m_strPicPath.toStdString())) { // there is nothing left to name
        ShowFailure(m_struCamera.strName, tr("CaptureFailed"), parentWidget());
        close();
        return;
    }
    const bool bBitmap = pConfig->GetPictureFormat() == Avlume::SNAPSHOT_BMP;
    if (!Rename(WithExtension(strName, bBitmap ? ".bmp" : ".jpg")))
        return ShowTip(tr("TheImageFileAlreadyExistsPleaseEditTheName"));

    const std::string strPath = m_strPicPath.toStdString();
    if (m_pPreview)
        m_pPreview->SetLastSnapshotPath(Fundra::UTF8ToLocal(strPath));
    else if (m_pPlayback)
        m_pPlayback->SetLastSnapshotPath(Fundra::UTF8ToLocal(strPath));
    const bool bPlayback = m_bOfPlayback && !m_pPreview;
    AnnouncePicture(strPath, m_struCamera, CElementLog(m_struCamera, m_struDevice),
                    bPlayback ? CElementLog::PlaybackSnapshotTaken : CElementLog::SnapshotTaken,
                    parentWidget());
    close();
}

void CCustomCaptureDialog::OnCancelBtnClicked()
{
    if (QFile::exists(m_strPicPath))
        QFile::remove(m_strPicPath);
    close();
}

void CCustomCaptureDialog::keyPressEvent(QKeyEvent* pEvent)
{
    switch (pEvent->key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
    case Qt::Key_Select:
        OnOKBtnClicked();
        break;
    case Qt::Key_Exit:
        OnCancelBtnClicked();
        break;
    default:
        CBaseDialog::keyPressEvent(pEvent);
    }
}

bool CCustomCaptureDialog::Rename(const QString& strFileName)
{
    const QString strPath = m_strPicPath.left(m_strPicPath.size() - m_strFileName.size()) + strFileName;
    if (strPath != m_strPicPath && !QFile::rename(m_strPicPath, strPath))
        return false;
    m_strPicPath = strPath;
    m_strFileName = strFileName;
    return true;
}

void CCustomCaptureDialog::ShowTip(const QString& strText)
{
    CToolTip::ShowText(m_pUi->m_pEditName->mapToGlobal({0, 0}), strText, this);
}

} // namespace KestroPlayWindow
