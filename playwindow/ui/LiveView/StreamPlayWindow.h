#pragma once
// One camera or microphone in a window of its own: a live play window with badges, a bar that can dock and
// labels for goods, whose device commands never keep the user waiting. What only it has stands in
// standalone/, badges/ and audio/.

#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/standalone/ToolBarDock.h"

#include <Livora/AudioPreview.h>
#include <Viewdex/ItemType.h>

#include <functional>

class CGoodsInfoOverlay;

namespace KestroPlayWindow {
class AudioStreamPlayWnd;
class CWindowBadges;
struct DoorOrder;
} // namespace KestroPlayWindow

class CStreamPlayWindow : public CLivePlayWindow
{
    Q_OBJECT
public:
    using AbilityFilter = std::function<void(KestroPlayWindow::ToolBarAbility&)>;

    CStreamPlayWindow(
        const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
        const QList<KestroPlayWindow::PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
        CLiveViewControllerPlugin* pLiveViewPlugin, CLiveViewPlaybackPlugin* pPlaybackPlugin,
        QWidget* pParent, bool bSupportInstantPlayback, int iWindowType, bool bReserved);
    ~CStreamPlayWindow() override;

    // Live view and playback start without asking for the right: that is the owner's to do.
    bool StartLiveView(const std::string& strCameraGuid, int iStreamType, bool bFlag) override;
    void StopLiveView() override;
    void SetLiveViewStopState(kestro::ICamera* pCamera) override;
    void OnPlaybackElementRemoved(const std::string& strGuid) override; // a microphone too
    void CheckLiveViewCapability();
    void UnlockDoor(int iLock, int iCommand) override;
    std::string GetNubraStreamGUID() const { return m_pLiveViewController->GetNubraStreamGUID(); }
    void SetShowStreamDetails(bool bShow) { m_bShowStreamDetails = bShow; }
    bool SetGoodsInfoShown(bool bShow); // until the camera stops; false: none plays

    // A microphone that is started there takes the camera's place.
    KestroPlayWindow::AudioStreamPlayWnd* GetAudioStreamPlayWnd();
    void StopAudioPreview();
    bool IsOtherPlaying() const override;

    // Of whatever is shown: recordings, a microphone or the live picture.
    void SwitchSound();
    void CloseLiveSound() override;
    bool IsOpenSound() const;
    void SetVolume(unsigned short usVolume);
    int GetVolume() const;

    void SetToolBarMode(int iMode); // below 10 the bar docks, if the client's settings allow it
    void DockToolBar();
    void ShowToolBar(bool bShow);
    void UpdateToolBarButtonState();
    // Lets the owner add what the camera's records do not tell, such as alarm outputs.
    void SetToolBarAbilityFilter(AbilityFilter filter) { m_abilityFilter = std::move(filter); }

    void ShowCameraStateBar();
    void SetCameraStateBarShown(bool bShown);
    void SetCountDownVisible(bool bVisible);
    void UpdateCameraStateBarPos();
    void SetCameraStateBarEnabled(bool bEnabled);
    void SetStaysOnTop(bool bStaysOnTop) { LiveMenu().SetStaysOnTop(bStaysOnTop); } // for an owner that does

signals:
    void signalStreamChangedLiveView(kestro::StrGUID strGUID, Viewdex::CItemType enumItemType);
    void SignalStartUpdate(kestro::ICamera* pCamera);
    void signalHideAudio();
    void signalHideLight();
    void signalUploadPrevieErrorCode(int iFirstErrorCode, int iSecondErrorCode);

public slots:
    void OnLiveViewActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType, int iRelayTime,
                                   uint iVoiceChannel) override;
    void OnDoorActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType) override;
    void onBallLinkActionTriggered(CLiveViewMenuMgr::BallLinkActionType enumActionType);
    void onSmartRuleActionTriggered();
    void onShowAsyncUnlockDoor(const QString& strTipInfo);
    void onShowTrackEnableResult(int iTrack);
    void onHideTopWidgetAndToolBar() { UpdateHoverControls(); }
    void onShowPlaybackToolBar();

    void onShowAudioAlarmSign(bool bOpen);
    void onShowLightAlarmSign(bool bOpen);
    void onTimeUpdateStateBar() { UpdateCameraStateBarPos(); }
    void onCameraShowChange(bool bShowState);
    void onDeviceRecordStateChange(bool bRecording, int iResourceNo, const std::string& strDeviceGUID);

    void OnAudioPlayStateChanged(const Livora::CAudioPreviewObserver::Param& param);
    void OnShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode) override;

protected:
    void StopOtherPlay() override;
    void ShowLiveToolBar() override;
    void UpdateHoverControls() override;
    void UpdateMenuEntries() override;
    void UpdateMenuByDeviceType() override;
    void OnCameraEvent(kestro::ICamera& camera, int iType) override;
    void OnStreamTypeSaved(const kestro::ICamera& camera) override;
    void ShowTitleOf(const kestro::IElement& element) override;
    std::optional<QDateTime> ReadDeviceClock(const kestro::ICamera& camera) override;

    bool event(QEvent* pEvent) override;
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    void ConnectBadges();
    void ConnectDeviceTasks();
    void EndCameraWork();
    void ReportFirstPicture(const kestro::ICamera& camera);
    void PostDoorOrder(const std::optional<KestroPlayWindow::DoorOrder>& order);
    void RestoreLiveEntries();

    void ShowAudio();
    bool LeaveAudio(); // false: it was not shown
    void ShowAudioFailure(const Livora::CAudioPreviewObserver::Param& param);

    const quint64 m_uAsker; // by which it knows the results of its own device tasks
    const std::unique_ptr<CGoodsInfoOverlay> m_pGoodsOverlay;
    std::unique_ptr<KestroPlayWindow::CWindowBadges> m_pBadges;
    KestroPlayWindow::CToolBarDock m_dock;
    KestroPlayWindow::AudioStreamPlayWnd* m_pAudioWnd = nullptr; // from its first use on
    AbilityFilter m_abilityFilter;
    QList<CLiveViewMenuMgr::LiveViewActionType> m_listHiddenForPlayback;
    qint64 m_llLiveStartMs = 0; // 0 once the first picture is reported
    bool m_bStartingLiveView = false;
    bool m_bGoodsShown = false;
    bool m_bShowStreamDetails = false;
};
