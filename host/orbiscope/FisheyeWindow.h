#pragma once
// The fisheye window: straight views of the circular frames of one play port. The user selects a view by a
// click, and the PTZ calls act on that one. On the GUI thread.

#include "orbiscope/Records.h"

#include <QtCore/QElapsedTimer>
#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <memory>

namespace orbiscope {

class FisheyeView;
class FrameFeed;
struct Layout;

class Orbiscope : public QWidget
{
    Q_OBJECT
public:
    Orbiscope(unsigned uPort, QWidget* pParent);
    ~Orbiscope() override;

    // While it is enabled, a port's frames go to its fisheye window instead of its own.
    static bool enableFishEye(unsigned uPort);
    static bool disableFishEye(unsigned uPort);
    static bool setDecodeTypeFishEye(unsigned uPort, int iType); // the site's frames need no decoder
    void refreshLiveview(unsigned uPort, int iDecodeType);       // -1: the type stays
    void stopAllLiveview();

    void getAllWnd(std::vector<QWidget*>& vecViews) const; // also those that the layout does not use
    void getState(FisheyeStateInfo& state) const;          // leaves window index and camera
    void setState(const FisheyeStateInfo& state);
    void showAlone(QWidget* pView); // null: all again

    void PTZControl(PTZCtrlCmd::Cmd command, int iSpeed); // one step
    void PTZAutoScan(int iSpeed);                         // starts it, or ends one that runs
    bool isAutoScan() const;
    void setPTZ(const WndCtrlParam& position);
    void getPTZ(WndCtrlParam& position) const;
    bool startCurise(const std::vector<FisheyeCruiseInfo>& vecPoints);
    void stopCurise();
    bool isCurise() const;

    void setCapturePath(const std::string& strFolder, const std::string& strPrefix);
    std::vector<QString> snapshot(); // a file for each view that shows

    // On the window below it: its menu is this one's, and its wheel does nothing.
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

public slots:
    void onMountTypeChanged(MountType::Type enumType);

signals:
    void signalMousePress();
    void signalSelWndChange(); // another view is selected, or the selected one's cruise or scan has ended
    void signalMaximized(QWidget* pView);
    void signalNormal();
    void signalSnapshot();
    void signalFullScreen();
    void signalCloseFisheye();
    void signalGetMaximized(bool* pbFullScreen, bool* pbOnePicture);

protected:
    void resizeEvent(QResizeEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void contextMenuEvent(QContextMenuEvent* pEvent) override;

private:
    FisheyeView* NewView();
    void PlaceViews();
    void OnViewPressed(FisheyeView* pView);
    void OnViewSteered();
    void AdvanceViews();

    std::vector<FisheyeView*> m_vecViews;
    std::unique_ptr<FrameFeed> m_pFeed;
    const Layout* m_pLayout = nullptr;
    MountType::Type m_mount = MountType::Wall;
    FisheyeView* m_pSelected = nullptr;
    QWidget* m_pAlone = nullptr;

    QTimer m_motionTimer; // runs while a view moves by itself
    QElapsedTimer m_motionClock;
    bool m_bSelectedMoves = false;

    std::string m_strCaptureFolder;
    std::string m_strCapturePrefix;
};

} // namespace orbiscope
