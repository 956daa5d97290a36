/*
 * Declares the window that carries out menu entries, mouse and touch input and panorama moves on a
 * camera's playback controller. Controller, menu, tag dialog and synchronous controller are
 * guarded pointers that can turn null when their objects go, so methods look them up when needed.
 * A time chosen in the menu goes to the synchronous playback while that runs, else to this
 * window's controller alone.
 */
#pragma once
// The picture of a camera's recordings with its menu: it does what the entries and the mouse ask for.

#include "playwindow/common/PlaybackMenuParam.h"
#include "playwindow/common/SnapshotDialogs.h"
#include "playwindow/ui/Playback/BasePlayDisplayWnd.h"
#include "playwindow/ui/Playback/PlaybackPanorama.h"

#include <ctime>

namespace KestroPlayWindow {

class CPlaybackEditTag;
class CPlaybackMenuManager;
class ISyncPlaybackController;

class CBasePlaybackDisplayWnd : public CBasePlayDisplayWnd
{
    Q_OBJECT
public:
    CBasePlaybackDisplayWnd(CPlaybackMenuManager* pMenu, QWidget* pParent);
    // Starts without a menu; SetPlaybackMenuManager can supply one later.
    explicit CBasePlaybackDisplayWnd(QWidget* pParent) : CBasePlaybackDisplayWnd(nullptr, pParent) {}
    ~CBasePlaybackDisplayWnd() override;

    void SetPlaybackController(QObject* pController) override;
    virtual void SetPlaybackMenuManager(CPlaybackMenuManager* pMenu); // null changes nothing
    virtual void SetSyncPlaybackController(QObject* pController);     // an ISyncPlaybackController

    void SetPlaybackTime(const QDateTime& dtTime); // of all that play in step
    bool IsSupportPlaybackPrivacy() const;         // the masks may be lifted
    void DestroyEditTag();

    bool IsPanoramicViewOpen() const { return m_panorama.IsOpen(); }
    // OpenPanoramicView and ClosePanoramicView derive the open flag from the answer; a direct call
    // leaves the flag alone.
    bool SwitchPanoramicView(int iCommand, const Avlume::SkyglassSwitchParam& block);
    void OpenPanoramicView();
    void ClosePanoramicView();
    void MoveSkyglassView(const SkyglassTransformParam* pMove);

signals:
    void signalFisheyeSnapshot();
    void signalAnalyzeResult(QByteArray byteArray);
    void signalPlayBackToolBarShow();

public slots:
    void OnPlaybackDisplayWndSizeChanged();
    void OnPlaybackSkyglassStateChanged(bool bState);
    // Takes over a reported state without sending a command, unlike
    // OnPlaybackSkyglassStateChanged.
    void onChangeSkyglassIsExpand(bool bState) { m_panorama.SetOpen(bState); }
    void OnBasePlaybackDisplayMenu(const KestroPlayWindow::PlaybackMenuParam& struPlaybackMenuParam);

protected:
    CBaseCameraPlaybackController* CameraController() const; // null when it has none of that kind
    CPlaybackMenuManager* PlaybackMenu() const;
    // False without a controller or when the clip could not be started; true after stopping one.
    bool ToggleClip();

    bool event(QEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    void mouseDoubleClickEvent(QMouseEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

private slots:
    void OnEditTagActionChanged();
    void OnSetPlaybackTime(time_t tmTime);

private:
    ISyncPlaybackController* RunningSync() const;
    bool LeaveSyncIfNeeded();
    void Play();
    void PlayBackwards();
    void TogglePrivacy();
    void PrintSnapshot();
    void MailSnapshot();

    void OnAddCustomTag(time_t tmTime, const QString& strName); // without a name: the default one
    void AskForTag();
    void ShowEditTag();

    void MoveView(const std::optional<SkyglassMotion::Move>& move);
    void ShowTemperatureAt(const QPoint& pt);
    void RefreshPicture();

    // The same menu as the base class holds, kept in its own type; SetPlaybackMenuManager sets
    // both together.
    QPointer<CPlaybackMenuManager> m_pPlaybackMenu;
    // Built at the first use and null again after DestroyEditTag, so the next use builds a new
    // one.
    QPointer<CPlaybackEditTag> m_pEditTag;
    // Held as a QObject because QPointer needs one; RunningSync casts it to the interface.
    QPointer<QObject> m_pSyncController;
    CPlaybackPanorama m_panorama;
    CSnapshotDialogs m_snapshotDialogs;
};

} // namespace KestroPlayWindow
