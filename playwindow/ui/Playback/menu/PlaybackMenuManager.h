#pragma once
// The right-click menu of a cell that plays recordings. It reports each choice as one PlaybackMenuParam; the
// playback controller says which entries show and work.

#include "playwindow/common/PlaybackMenu.h"
#include "playwindow/ui/Playback/menu/BasePlayWndMenu.h"

namespace KestroPlayWindow {

class CConvertPlaybackMenuWidget;
struct PlaybackMenuRow;

class CPlaybackMenuManager : public CBasePlayWndMenu, public IPlaybackMenu
{
    Q_OBJECT
public:
    static bool IsSubMenuAction(int iType); // a tag or search entry, which reports by itself

    explicit CPlaybackMenuManager(QWidget* pParent);

    // Only membership counts; the entries of a submenu come with the entry that opens it.
    void CreateMenu(QList<PlaybackActionType> listActions);
    void SetCustomAction(QAction* pAction); // stands last; not owned

    QAction* GetAction(PlaybackActionType enType) const override;
    bool IsActionEnabled(PlaybackActionType enType) const;
    bool IsActionVisible(PlaybackActionType enType) const;
    void SetActionEnabled(PlaybackActionType enType, bool bEnabled) override;
    void SetActionVisible(PlaybackActionType enType, bool bVisible) override;
    void SetAllActionsVisible(bool bVisible); // of the top level
    void HideMenu() override { hide(); }

    void SetDigitalZoomState(bool bOpen) override;
    void SetTemperatureInfoState(bool bShow) override;
    void SetRecordState(bool bRecording) override;
    void SetSoundState(bool bOpen) override;
    void SetPanoramicViewState(bool bPanoramic) override;
    void SetMotionDetectionState(bool bEnabled);
    void SetTraversingPlaneState(bool bEnabled);
    void SetIntrusionDetectionState(bool bEnabled);
    void SetPrivacyState(bool bOn) override;
    bool GetPrivacyState() const override { return m_bPrivacyState; }

    bool m_bHoldVisibility = false; // SetActionVisible changes nothing meanwhile

signals:
    void SignalPlaybackMenuTriggered(const KestroPlayWindow::PlaybackMenuParam& struPlaybackMenuParam);

public slots:
    void OnPopupMenu();

private slots:
    void OnActionTriggered(QAction* pAct);
    void OnPrecisePosition(const QDateTime& dtPrecisePosition);
    void OnStartConvertPlayback(int iResolution, int iBitRate, int iFrameRate);
    void onVCATriggered();
    void onTagTriggered();

private:
    QAction* CreateEntry(const PlaybackMenuRow& row);
    QMenu* CreateSubMenu(PlaybackActionType enHolder);
    bool ShowState(PlaybackActionType enType, bool bOn);
    void Report(const QObject* pAction);

    QPointer<QAction> m_pCustomAction;
    CConvertPlaybackMenuWidget* m_pConvertPlaybackMenu = nullptr;
    bool m_bPrivacyState = true;
};

} // namespace KestroPlayWindow
