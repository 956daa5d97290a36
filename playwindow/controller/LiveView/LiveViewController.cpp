#include "playwindow/controller/LiveView/LiveViewController.h"

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/PlayWindowContext.h"
#include "playwindow/PublicSignalManager.h"
#include "playwindow/common/CustomCaptureDialog.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceTask.h"
#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"
#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "playwindow/controller/LiveView/RecordFinisher.h"
#include "playwindow/controller/LiveView/StreamErrorFilter.h"

#include <QtCore/QCoreApplication>
#include <QtWidgets/QWidget>

using namespace KestroPlayWindow;

namespace {

void RegisterTypes()
{
    qRegisterMetaType<CLiveViewEvent>("CLiveViewEvent");
    qRegisterMetaType<CLiveViewController::CycleState>("CLiveViewController::CycleState");
    qRegisterMetaType<ToolbarStruct>("ToolbarStruct");
    qRegisterMetaType<CFormatConvertObserver::Param>("CFormatConvertObserver::Param");
}

// The consumer cloud numbers its streams apart.
int ToCloudStreamType(int iStreamType)
{
    switch (iStreamType) {
    case 0:
        return 12;
    case 1:
        return 10;
    case 2:
        return 11;
    default:
        return iStreamType;
    }
}

// Errors after which another stream of the same camera may still play.
bool IsStreamTypeRefused(const CLiveViewEvent& eventLiveView)
{
    const Fundra::Error::ErrorCode error = eventLiveView.GetError();
    return error == Fundra::Error::ErrorCode{50, 23} || error == Fundra::Error::ErrorCode{72, 0x100103};
}

} // namespace

CLiveViewController::CLiveViewController(QWidget* pParentWnd, QWidget* pVideoWidget, ILiveViewMenu* pMenuMgr,
                                         CLiveViewControllerPlugin* pPlugin)
    : QObject(pParentWnd), m_pParentWnd(pParentWnd), m_pVideoWidget(pVideoWidget), m_pMenuMgr(pMenuMgr),
      m_pPlugin(pPlugin), m_pPreview(std::make_unique<Livora::CPreviewICamera>()),
      m_pCycleWrapper(std::make_unique<CPreviewCycleWrapper>()),
      m_pStreamErrors(std::make_unique<CStreamErrorFilter>()),
      m_pRecordFinisher(
          std::make_unique<CRecordFinisher>(pParentWnd, [this] { emit SignalRecordFinishFileState(); })),
      m_pRecordings(std::make_unique<CRecordings>())
{
    RegisterTypes();
    m_pPreview->RegisterObserver(this);
    m_pRecordFinisher->GetConverter().RegisterObserver(this);
    DisableMenuAtFirst();

    connect(this, &CLiveViewController::SignalUpdateLiveViewState, this,
            &CLiveViewController::OnUpdateLiveViewState);
    connect(this, &CLiveViewController::signalFinishConvert, this, &CLiveViewController::onFinishConvert);

    using Talk = CCameraVoiceTalkController;
    const Talk* pTalk = Talk::CreateInstance();
    connect(pTalk, &Talk::SignalCameraVoiceTalkStateChanged, this,
            &CLiveViewController::OnUpdateVoiceTalkState);
    connect(pTalk, &Talk::SignalIPCameraVoiceTalkStateChanged, this,
            &CLiveViewController::OnUpdateIPVoiceTalkState);
    connect(pTalk, &Talk::SignalAnalogChannelVoiceTalkStateChanged, this,
            &CLiveViewController::OnUpdateAnalogChannelTalkState);
    // Queued, so that the results of all windows come in their order: some are told by the device pool.
    connect(&CDeviceCfgManager::Instance(), &CDeviceCfgManager::SignalTrackEnableFinished, this,
            &CLiveViewController::OnTrackingSwitched, Qt::QueuedConnection);

    using Monitor = Viewdex::CSystemStatusMonitor;
    connect(KestroGUIToolkit::CObjectSingleton<Monitor>::CreateInstance(),
            &Monitor::SignalRecordSpaceNotEnough, this, &CLiveViewController::OnRecordSpaceNotEnough);
    if (const auto* pSignals = CPublicSignalManager::Instance())
        connect(pSignals, &CPublicSignalManager::SignalCustomPlayWindowToolBarChanged, this,
                &CLiveViewController::SignalCustomPlayWindowToolBarChanged);
}

CLiveViewController::~CLiveViewController()
{
    // The window is on its way out: nothing below may touch it, its menu or its plug-in.
    m_pParentWnd = nullptr;
    m_pMenuMgr = nullptr;
    m_pPlugin = nullptr;
    m_pRecordFinisher->ForgetWindow();
    StopLiveView();
    if (m_pCustomCaptureDlg)
        m_pCustomCaptureDlg->SetPreview(nullptr);
    m_pPreview->SetParam(nullptr);
    m_pPreview->AsyncUnregisterObserver(this);

    // A recording that has just ended is finished by its report.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
    m_pRecordFinisher->GetConverter().AsyncUnregisterObserver(this);
    m_pRecordFinisher.reset();
}

bool CLiveViewController::StartLiveView(const std::string& strElementId, int iStreamType, bool /*bReserved*/)
{
    const bool bStarted = Play(strElementId, iStreamType);
    if (bStarted)
        emit SignalLiveViewStarted();
    return bStarted;
}

bool CLiveViewController::Play(const std::string& strElementId, int iStreamType)
{
    if (!m_pPlugin)
        return false;
    kestro::ICamera* pCamera = FindCamera(strElementId);
    if (!pCamera) {
        emit SignalShowErrorInfo(2, 202);
        return false;
    }
    StopLiveView(); // also a cycle that shows nothing just now

    m_strFallbackCameraGuid.clear();
    m_pPreview->SetParam(pCamera);
    ReadCameraRecords(*pCamera);

    if (m_struChannelData.iChannelType == ZeroChannel)
        iStreamType = 0;
    if (IsConsumerCloud(m_struDeviceData))
        iStreamType = ToCloudStreamType(iStreamType);
    if (!m_pPreview->StartPreview(m_pVideoWidget->winId(), iStreamType, 0, false)) {
        ShowFailure(*pCamera, tr("LiveViewFailed"), m_pParentWnd);
        return false;
    }
    if (pCamera->GetAbility().bAlarmOutputControl)
        PostDeviceTask([channel = CDeviceChannel(*pCamera)] { channel.RenewAlarmOutput(); });
    CElementLog(*pCamera, m_struDeviceData).Write(CElementLog::LiveViewStarted);
    return true;
}

void CLiveViewController::StopLiveView()
{
    const bool bCycling = m_pCycleWrapper->IsCycle();
    if (!m_pPreview->IsPreview() && !bCycling)
        return;
    if (m_pPreview->IsRecord())
        m_pPreview->StopRecord();
    if (m_pPreview->IsOpenSound())
        m_pPreview->CloseSound();
    if (bCycling) {
        StopCycle();
        return;
    }
    kestro::ICamera* pCamera = m_pPreview->GetPreviewCamera();
    EndOwnVoiceTalk();
    m_pPreview->StopPreview();
    m_pPreview->SetParam(nullptr);
    if (pCamera)
        CElementLog(*pCamera, m_struDeviceData).Write(CElementLog::LiveViewStopped);
    m_struChannelData = {};
    m_struDeviceData = {};
}

void CLiveViewController::RemoveCamera(const std::string& strElementId)
{
    // The plug-in is not asked: the client may have dropped the camera from its list already.
    if (strElementId.empty())
        return;
    if (m_pPreview->GetCameraID() == strElementId) {
        EndOwnVoiceTalk();
        m_pPreview->StopPreview();
        m_pPreview->SetParam(nullptr);
    }
    if (!m_pCycleWrapper->IsCycle())
        return;
    std::vector<kestro::ICamera*> vecCameras;
    m_pCycleWrapper->GetICameraQue(vecCameras);
    for (kestro::ICamera* pCamera : vecCameras)
        if (pCamera && pCamera->GetGuid() == strElementId)
            m_pCycleWrapper->RemoveCamera(pCamera);
    m_pCycleWrapper->GetICameraQue(vecCameras);
    if (vecCameras.empty())
        StopCycle();
}

kestro::ICamera* CLiveViewController::GetPreviewCamera() const
{
    return m_pPreview->IsPreview() ? m_pPreview->GetPreviewCamera() : nullptr;
}

bool CLiveViewController::GetCameraDeviceData(kestro::CameraChannelData& channel,
                                              kestro::CameraDeviceData& device) const
{
    if (!GetPreviewCamera())
        return false;
    channel = m_struChannelData;
    device = m_struDeviceData;
    return true;
}

bool CLiveViewController::IsErrorReported() const
{
    return m_pStreamErrors->IsErrorReported();
}

std::string CLiveViewController::GetNubraSession() const
{
    return m_pPreview->GetNubraSession();
}

std::string CLiveViewController::GetNubraStreamGUID() const
{
    return m_pPreview->GetNubraStreamGUID();
}

kestro::IToolbarConfig* CLiveViewController::GetToolbarConfig()
{
    return CPlayWindowContext::Instance().GetToolbarConfig();
}

void CLiveViewController::UpdatePreview(const Livora::CPreviewObserver::Param& param)
{
    if (m_pStreamErrors->Accept(param))
        emit SignalUpdateLiveViewState(CLiveViewEvent(param));
}

void CLiveViewController::OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView)
{
    const int iType = eventLiveView.GetType();
    if (!m_pPlugin && iType != RECORD_STARTED && iType != RECORD_FILE_FINISHED)
        return;
    kestro::ICamera* pCamera = FindCamera(eventLiveView.GetCameraGuid());
    const bool bOfLiveCamera =
        m_pPreview->IsPreview() && m_pPreview->GetCameraID() == eventLiveView.GetCameraGuid();
    const bool bWasLost = iType == STREAM_CONNECTED && m_pStreamErrors->TakeReconnected();
    // How the stream of a former camera fared comes too late; its end and its files still matter.
    const bool bOfStream = iType >= STREAM_CONNECTED && iType <= PICTURE_SIZE_KNOWN;
    if (bOfStream && !bOfLiveCamera)
        return;
    switch (iType) {
    case STOPPED:
        if (!bOfLiveCamera && (IsVoiceTalking(pCamera, true) || IsVoiceTalking(pCamera, false)))
            EndOwnVoiceTalk(); // a cycle has gone on
        // The next one has yet to start.
        m_strUnaskedCameraGuid = m_pPreview->GetCameraID();
        UpdateMenuOnPlayStopped();
        break;
    case RECORD_STARTED:
        m_pRecordings->OnFileStarted(eventLiveView.GetCameraGuid());
        UpdateRecordMenuState();
        break;
    case RECORD_CHANGED:
        UpdateRecordMenuState();
        break;
    case RECORD_FILE_FINISHED:
        SetRecordFinishFileState(eventLiveView);
        break;
    case DISK_FULL:
        ShowInformation(tr("InsufficientHDDSpaceForFiles"), m_pParentWnd);
        break;
    case STREAM_CONNECTED:
        OnStreamConnected(pCamera, bWasLost);
        break;
    case STREAM_LOST:
    case CONNECT_FAILED:
        OnStreamLost(pCamera, eventLiveView);
        break;
    case PLAYING:
        m_strFallbackCameraGuid.clear();
        UpdateMenuOnPlaySucceed(pCamera);
        emit signalPlaySucceed(true);
        break;
    case SOUND_OPENED:
    case SOUND_CLOSED:
        if (m_pMenuMgr)
            m_pMenuMgr->SetSoundState(iType == SOUND_OPENED);
        break;
    case VOICE_ENDED:
        OnVoiceStreamEnded(static_cast<unsigned>(eventLiveView.GetError().second));
        break;
    case PICTURE_SIZE_KNOWN:
        m_pStreamErrors->ClearError();
        break;
    default:
        break;
    }
}

void CLiveViewController::OnStreamConnected(kestro::ICamera* pCamera, bool bWasLost)
{
    m_strFallbackCameraGuid.clear();
    if (bWasLost) {
        const QString strName = pCamera ? QString::fromStdString(pCamera->GetDisplayName()) : QString();
        ShowInformationAndEvent(strName + tr("Reconnected"), m_pParentWnd);
    }
    if (pCamera)
        pCamera->SetLastStreamType(pCamera->GetStreamSettings().iStreamType);
}

// Whoever hears a notice may delete the window before it returns.
void CLiveViewController::OnStreamLost(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView)
{
    const QPointer<CLiveViewController> pAlive = this;
    ShowStreamError(pCamera, eventLiveView);
    if (pAlive)
        FallBackToOtherStream(pCamera, eventLiveView);
    if (pAlive)
        emit signalPlaySucceed(false);
}

void CLiveViewController::ShowStreamError(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView)
{
    if (m_pMenuMgr) {
        m_pPreview->CloseShowRegion();
        m_pMenuMgr->SetTemperatureInfoState(false);
        emit SignalCloseShow();
    }
    if (pCamera)
        ShowFailure(*pCamera, eventLiveView.GetError(), tr("FailedToGetStreamStartReconnection"),
                    m_pParentWnd);
}

void CLiveViewController::FallBackToOtherStream(kestro::ICamera* pCamera, const CLiveViewEvent& eventLiveView)
{
    if (!IsStreamTypeRefused(eventLiveView) || !pCamera)
        return;
    const kestro::CameraStreamData settings = pCamera->GetStreamSettings();
    const bool bNeverPlayed = settings.iLastStreamType == -1;
    if (bNeverPlayed && settings.iStreamType == 0)
        return;

    const int iStreamType = bNeverPlayed ? 0 : settings.iLastStreamType;
    pCamera->SetStreamType(iStreamType);
    const int iWanted = !bNeverPlayed && settings.bAutoChange ? AutomaticStream : iStreamType;
    if (iWanted != AutomaticStream && (iWanted < 0 || iWanted > 10))
        return;
    // It was this very stream that failed: the preview itself goes on trying.
    const std::string strGuid = pCamera->GetGuid();
    if (strGuid == m_strFallbackCameraGuid && iWanted == m_iFallbackStreamType)
        return;
    const QPointer<CLiveViewController> pAlive = this;
    if (m_pCycleWrapper->IsCycle()) {
        m_pPreview->StopPreview(); // or the cycle would take it for shown
        TemporaryPreviewInCycle(strGuid, iWanted);
    } else {
        Play(strGuid, iWanted);
    }
    if (!pAlive)
        return;
    m_strFallbackCameraGuid = strGuid;
    m_iFallbackStreamType = iWanted;
}

kestro::ICamera* CLiveViewController::FindCamera(const std::string& strElementId) const
{
    return m_pPlugin ? dynamic_cast<kestro::ICamera*>(m_pPlugin->FindElement(strElementId)) : nullptr;
}

void CLiveViewController::ReadCameraRecords(const kestro::ICamera& camera)
{
    m_struDeviceData = {};
    m_struChannelData = {};
    if (!m_pPreview->getCameraDeviceData(m_struDeviceData, m_struChannelData)) {
        m_struDeviceData = camera.GetDeviceData();
        m_struChannelData = camera.GetChannelData();
    }
    m_struDeviceData = WithoutSecrets(m_struDeviceData);
    m_struChannelData.strStreamKey.clear(); // the camera keeps its own
    m_bIsSkyglass = m_struDeviceData.iDeviceKind == SkyglassDevice || camera.GetAbility().bSkyglass;
    m_pPreview->SetDeviceIsSkyglass(m_bIsSkyglass);
}
