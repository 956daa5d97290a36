/*
 * Runs a cell's instant playback: creates its menu and display, works out the span of time to
 * offer and answers what is playing. Times come from the device's clock or from a plug-in, and
 * ChooseTimes makes begin, end and position of them. The display is null where playback is not
 * supported and after End. m_bShown can be true only while there is a display, which is why
 * UsesDrags and PictureSize test it alone before using the pointer.
 */
#include "playwindow/ui/LiveView/cell/CellPlayback.h"

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/common/Log.h"
#include "playwindow/ui/LiveView/cell/CellGeometry.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/Waiting.h>
#include <kestro/kestro.h>

#include <QtCore/QLocale>

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

namespace {

constexpr int SEARCHED_SECONDS = 2 * 3600;

// For tasks: they have no login by which to ask a device.
class ComputerClock : public CLiveViewPlaybackPlugin
{
public:
    // The clock is read at each call, so the span of two hours moves along with the present.
    std::time_t GetBeginTime() override { return GetEndTime() - SEARCHED_SECONDS; }
    std::time_t GetEndTime() override { return std::time(nullptr); }
    std::time_t GetCurrentTime() override { return GetEndTime(); }
} computerClock;

CPlaybackMenuManager* FilledMenu(QWidget* pCell,
                                 const QList<PlaybackMenuParam::PlaybackActionType>& listActions)
{
    auto* pMenu = new CPlaybackMenuManager(pCell);
    pMenu->CreateMenu(listActions);
    return pMenu;
}

} // namespace

// The menu is declared before the display and therefore exists when the display receives it. A
// missing plug-in is replaced by the computer's clock, whose address GoesByDevice later
// recognises.
CCellPlayback::CCellPlayback(QWidget* pCell, const QList<PlaybackMenuParam::PlaybackActionType>& listActions,
                             CLiveViewPlaybackPlugin* pPlugin, bool bSupported)
    : pMenu(FilledMenu(pCell, listActions)),
      pDisplay(bSupported ? new CInstantPlaybackDisplayWnd(pMenu, pCell) : nullptr),
      pPlugin(pPlugin ? pPlugin : &computerClock)
{
    if (!pDisplay)
        return;
    pDisplay->move(CELL_FRAME, CELL_FRAME);
    pDisplay->setMouseTracking(true);
    pDisplay->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    pDisplay->hide();
}

void CCellPlayback::End()
{
    m_bShown = false;
    // Cuts the display's signals to the cell, so that none arrives while the display is being
    // destroyed.
    if (pDisplay)
        pDisplay->disconnect(pDisplay->parent());
    // The member is null before the destructor starts, so code reached from there finds no
    // display, and a second End does nothing.
    delete std::exchange(pDisplay, nullptr);
}

void CCellPlayback::SetCamera(kestro::ICamera* pCamera)
{
    m_pCamera = pCamera;
    // The GUID is copied so that ForgetCamera can compare without touching a camera that may be
    // gone.
    m_strCameraGuid = pCamera ? pCamera->GetGuid() : std::string();
}

QDateTime CCellPlayback::DeviceTime(int iLogin)
{
    // Zeroed because a call that fills nothing then leaves month 0 and day 0, which make an
    // invalid date that ChooseTimes can tell from a real one.
    ARVEX_DVR_TIME time{};
    unsigned uReturned = 0;
    ARVEX_DVR_GetDVRConfig(iLogin, ARVEX_DVR_GET_TIME, -1, &time, sizeof time, uReturned);
    LogInfo("PlayWindow", Fundra::StringUtil::FormatString("instant playback dev time %d-%d-%d %d:%d:%d",
                                                           time.dwYear, time.dwMonth, time.dwDay, time.dwHour,
                                                           time.dwMinute, time.dwSecond));
    return {QDate(time.dwYear, time.dwMonth, time.dwDay), QTime(time.dwHour, time.dwMinute, time.dwSecond)};
}

QDateTime CCellPlayback::AwaitDeviceTime(int iLogin, QWidget* pWindow)
{
    return KestroGUIToolkit::CWaitWatcher().Run([iLogin] { return DeviceTime(iLogin); }, pWindow);
}

bool CCellPlayback::GoesByDevice() const
{
    return !pPlugin || pPlugin == &computerClock;
}

std::optional<CCellPlayback::Times> CCellPlayback::ChooseTimes(const std::optional<QDateTime>& dtDevice) const
{
    // A given value means that the device was asked; if its time is invalid, the computer's time
    // stands in.
    if (dtDevice) {
        const QDateTime dtHere = QDateTime::currentDateTime();
        LogInfo("PlayWindow", "instant playback pc time " +
                                  QLocale::c().toString(dtHere, "yyyy-MM-dd hh:mm:ss").toStdString());
        const std::time_t tmNow = (dtDevice->isValid() ? *dtDevice : dtHere).toSecsSinceEpoch();
        // At 10:00:00 with an offset of -30 the span is 08:00:00 to 10:00:00 and the position
        // 09:59:30.
        return Times{tmNow - SEARCHED_SECONDS, tmNow, tmNow + iOffset};
    }
    if (!pPlugin)
        return std::nullopt;
    const std::time_t tmBegin = pPlugin->GetBeginTime();
    const std::time_t tmEnd = pPlugin->GetEndTime();
    const std::time_t tmPosition = pPlugin->GetCurrentTime() + iOffset;
    // The position must lie within the span, so an early one moves the begin: with begin 1000,
    // current time 1010 and offset -30, both begin and position are 980.
    return Times{std::min(tmBegin, tmPosition), tmEnd, tmPosition};
}

void CCellPlayback::Stop()
{
    bStoppedForStreamKey = false;
    if (pDisplay)
        pDisplay->StopPlayback();
}

void CCellPlayback::StopForStreamKey()
{
    if (!IsSequencePlaybacking())
        return;
    Stop();
    // Has to follow Stop, which clears this flag. Where no sequence was playing, the flag is not
    // set, so the right key has nothing to start again.
    bStoppedForStreamKey = true;
}

void CCellPlayback::ForgetCamera(const std::string& strCameraGuid)
{
    if (strCameraGuid == m_strCameraGuid)
        SetCamera(nullptr);
}

void CCellPlayback::SetShown(bool bShown)
{
    if (!pDisplay)
        return;
    m_bShown = bShown;
    pDisplay->setVisible(bShown);
    // Showing a widget does not change its place in the stack; lowering it keeps the cell's
    // overlays above the picture.
    if (bShown)
        pDisplay->lower();
}

bool CCellPlayback::Plays(const std::string& strGuid) const
{
    // A display at rest has an empty GUID, so an empty argument would match it without this test.
    return pDisplay && !strGuid.empty() && pDisplay->GetElementGuid() == strGuid;
}

bool CCellPlayback::GoesOn() const
{
    return pDisplay && !pDisplay->GetElementGuid().empty();
}

bool CCellPlayback::IsSequencePlaybacking() const
{
    return pDisplay && pDisplay->IsSequencePlaybacking();
}

bool CCellPlayback::UsesDrags() const
{
    return m_bShown && (pDisplay->IsDrawDelegateActive(CAbstractDrawDelegate::DigitalZoom) ||
                        pDisplay->IsDrawDelegateActive(CAbstractDrawDelegate::RuleSearch) ||
                        pDisplay->IsPanoramicViewOpen());
}

std::optional<QSize> CCellPlayback::PictureSize() const
{
    unsigned uWidth = 0, uHeight = 0;
    if (!m_bShown || !pDisplay->GetPictureSize(uWidth, uHeight))
        return std::nullopt;
    return QSize(int(uWidth), int(uHeight));
}

} // namespace KestroPlayWindow
