#pragma once
// What lies over a cell's picture: state icons, title, message, stream-key form, close button, bottom bar and
// the play button of a stopped cell. Places them and knows which of them show.

#include "playwindow/ui/LiveView/StreamKeyConfigWindow.h"
#include "playwindow/ui/LiveView/overlay/LiveViewEventTip.h"
#include "playwindow/ui/LiveView/overlay/LiveViewWndTitle.h"
#include "playwindow/ui/LiveView/overlay/StreamPlayStateBar.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include <QtWidgets/QPushButton>

class CLiveViewMenuMgr;

namespace KestroPlayWindow {

class CCellPlayback;

class CCellOverlays
{
public:
    // All widgets are children of the cell.
    CCellOverlays(QWidget* pCell, const char* szCellClass, CLiveViewMenuMgr* pMenuMgr,
                  const CCellPlayback& playback, int iBarInset);

    // From the lowest to the highest.
    CLiveViewEventTip* const pEventTip;
    CStreamKeyConfigWindow* const pStreamKey;
    CStreamPlayStateBar* const pStateBar;
    CLiveViewWndTitle* const pTitle;
    CStreamPlayStateBarSupportTimeSlider* const pToolBar;
    QPushButton* const pCloseBtn;
    QPushButton* const pCenterPlayBtn;

    bool bShowToolBar = true;       // the owner allows the bar
    bool bCloseBtnDisabled = false; // the mouse does not bring it over a picture
    bool bHasButtons = true;        // for what plays
    bool bShowTitle = true;
    bool bMouseInside = false;
    bool bDocked = false; // the bar stays, and takes its room from the picture

    QSize PictureRoom() const; // with the frame around it

    // After the cell has changed its size, and when a bar has.
    void Place();
    void PlaceTitle();
    void Raise() const; // over a new child of the cell
    void PlaceToolBar(int iHeight);

    // Title, bottom bar and close button come and go with the mouse; the title stays where no picture is.
    void UpdateHoverControls(bool bPlaying);
    void UpdateCloseButton(bool bHover);
    bool CanShowToolBar() const; // the owner allows it, and nothing covers the picture

    // An empty text changes nothing.
    void ShowEventTip(const QString& strText);
    void ShowCenterPlayButton();
    void SetLiveShown(bool bShown); // the message is about the live picture, and waits behind a playback

private:
    QWidget* const m_pCell;
    const int m_iBarInset;
    bool m_bLiveShown = true;
};

} // namespace KestroPlayWindow
