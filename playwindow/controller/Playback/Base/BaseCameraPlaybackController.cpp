#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"

#include "playwindow/common/CustomCaptureDialog.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceLine.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"
#include "playwindow/controller/Playback/Base/PlaybackDelegates.h"
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"

#include <KestroGUIToolkit/Tools.h>

#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <future>

namespace KestroPlayWindow {

using Controller = CBaseCameraPlaybackController;

CBaseCameraPlaybackController::CBaseCameraPlaybackController(QObject* pParent, bool bHostFlag)
    : CAbstractPlaybackController(pParent),
      m_pThermometricData(std::make_unique<CPlaybackThermometricData>()),
      m_pPlayback(std::make_unique<Replora::CPlaybackCamera>(bHostFlag)), m_pTimer(new QTimer(this))
{
    constexpr int iTickMs = 300;
    m_pTimer->setInterval(iTickMs);
    Controller::SetPlaybackDelegate(new CCameraPlaybackDelegate(this));
    m_pPlayback->RegisterObserver(this);
    qRegisterMetaType<CPlaybackRemoteEvent>("KestroPlayWindow::CPlaybackRemoteEvent");
    qRegisterMetaType<QMap<int, QPolygon>>("QMap<int, QPolygon>");
    qRegisterMetaType<time_t>("time_t");
    connect(this, &Controller::SignalPlaybackEvent, this, &Controller::OnPlaybackEvent);
    connect(m_pTimer, &QTimer::timeout, this, &Controller::OnTimerout);
    connect(m_pThermometricData.get(), &CPlaybackThermometricData::SignalRealPlaybackRect, this,
            &Controller::OnRealRects);
    AddControlKeys();
}

CBaseCameraPlaybackController::~CBaseCameraPlaybackController()
{
    m_pTimer->stop();
    m_bClosing = true;
    disconnect(m_pTimer, &QTimer::timeout, this, &Controller::OnTimerout);
    disconnect(this, &Controller::SignalPlayStateChanged, nullptr, nullptr); // a bar would ask what has gone
    m_pMenu = nullptr;
    if (m_pCaptureDlg)
        m_pCaptureDlg->SetPlayback(nullptr);
    Controller::ClearPlayback();
    m_pPlayback->AsyncUnregisterObserver(this);
    CPlaybackAbilityManager::Instance()->RemoveReversePlayback(m_pPlayback.get());
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall); // the stop may have finished a clip
}

int CBaseCameraPlaybackController::GetPort() const
{
    return m_pPlayback->GetPort();
}

void CBaseCameraPlaybackController::RegisterDrawFun(DrawFun pfnDraw, void* pUser, unsigned uReserved)
{
    m_pPlayback->RegisterDrawFun(pfnDraw, pUser, uReserved);
}

void CBaseCameraPlaybackController::RegisterAudioDBCBFun(AudioDBFun pfnLevel, void* pUser)
{
    m_pPlayback->RegisterAudioDBCBFun(pfnLevel, pUser);
}

bool CBaseCameraPlaybackController::SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom)
{
    return IsPlaybacking() && Reported(m_pPlayback->SetDisplayRegion(fLeft, fTop, fRight, fBottom), {});
}

void CBaseCameraPlaybackController::SetPlaybackDelegate(CAbstractCameraPlaybackDelegate* pDelegate)
{
    m_pDelegate = pDelegate;
}

void CBaseCameraPlaybackController::SetPlayWindow(QWidget* pWindow)
{
    m_pPlayWindow = pWindow;
}

CAbstractCameraPlaybackDelegate* CBaseCameraPlaybackController::GetPlaybackDelegate() const
{
    return m_pDelegate;
}

QWidget* CBaseCameraPlaybackController::GetPlayWindow() const
{
    return m_pPlayWindow;
}

// Null already while the menu's bases are being destroyed.
IPlaybackMenu* CBaseCameraPlaybackController::GetPlaybackMenuManager() const
{
    return dynamic_cast<IPlaybackMenu*>(m_pMenu.data());
}

bool CBaseCameraPlaybackController::SetPlaybackParams(const kestro::IElement* pElement, const Files& vecFiles,
                                                      bool bFlag, bool bInitAbility)
{
    if (!m_pPlayWindow || !pElement)
        return false;
    m_bParamsFlag = bFlag;
    InitPlayState();
    const HWND hWnd = m_pPlayWindow->winId();
    LogInfo("", Fundra::StringUtil::FormatString("CBaseCameraPlaybackController::SetPlaybackParams:"
                                                 "SetPlaybackParams start[winid:%lld][guid:%s][size:%d]",
                                                 static_cast<long long>(hWnd), pElement->GetGuid().c_str(),
                                                 static_cast<int>(vecFiles.size())));

    // The device is asked for its abilities while the player takes the files.
    std::future<void> abilities;
    if (!IsPlaybacking() && bInitAbility) {
        LogError("", "InitCameraAbility start");
        abilities = std::async(std::launch::async, &CPlaybackAbility::InitCameraAbility, this,
                               AsCamera(pElement), ParentWindow());
    }
    const bool bAccepted = m_pPlayback->SetParams(hWnd, pElement, vecFiles);
    const Fundra::Error::ErrorCode error = Fundra::Error::GetOwnLastError();
    if (abilities.valid())
        abilities.get();

    m_record = bAccepted ? PlaybackRecord(*pElement, vecFiles) : PlaybackRecord();
    if (!bAccepted) {
        ShowFailure(std::string(), error, {}, ParentWindow());
        emit SignalParamChanged();
        return false;
    }
    emit SignalParamChanged();
    ReadyPlayState();
    return true;
}

void CBaseCameraPlaybackController::LearnAbilities(const kestro::IElement* pElement,
                                                   std::function<void()> fnGoOn)
{
    const kestro::ICamera* pCamera = AsCamera(pElement);
    if (!pCamera)
        return fnGoOn();
    m_pAsked = std::make_shared<CPlaybackAbility>(*this);
    const auto Ask = [pAsked = m_pAsked, camera = AskedCamera(*pCamera)] {
        pAsked->AskAll(camera);
        return pAsked;
    };
    // Each has a line of its own: a device that is still answering for a former playback holds up none.
    CDeviceLine().Query(Ask, [pThis = QPointer(this), fnGoOn](const auto& pAnswered) {
        if (!pThis || pThis->m_pAsked != pAnswered)
            return;
        pThis->m_pAsked.reset();
        static_cast<CPlaybackAbility&>(*pThis) = *pAnswered;
        fnGoOn();
    });
}

void CBaseCameraPlaybackController::ClearPlayback()
{
    m_pAsked.reset();
    StopPlayback();
    emit SignalAboutToClear(m_record.info.strGuid);
    m_pPlayback->DisableParams();
    m_record = {};
    InitPlayState();
    ResetAbility();
    emit SignalParamChanged();
}

void CBaseCameraPlaybackController::UpdatePlayback(const Replora::CPlaybackObserver::Param& param)
{
    CPlaybackRemoteEvent eventPlayback(param);
    eventPlayback.SetLog(m_record.pLog); // by the time that it is heeded, another playback may run
    emit SignalPlaybackEvent(eventPlayback);
}

QWidget* CBaseCameraPlaybackController::ParentWindow(QWidget* pAsking)
{
    return KestroGUIToolkit::GetParentWindow(pAsking ? static_cast<QObject*>(pAsking) : this);
}

bool CBaseCameraPlaybackController::May(PermissionCheck check, QWidget* pAsking)
{
    return check(m_record.info.strGuid, ParentWindow(pAsking), true);
}

// Hands the player's answer on; of a refusal the user is told.
bool CBaseCameraPlaybackController::Reported(bool bDone, const QString& strFailure, QWidget* pAsking)
{
    if (!bDone)
        ShowFailure(m_record.info.strName, strFailure, ParentWindow(pAsking));
    return bDone;
}

} // namespace KestroPlayWindow
