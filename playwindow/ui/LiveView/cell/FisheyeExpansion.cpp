/*
 * Lays straight fisheye views over a live window and takes them down again. Opening checks the
 * player's support and the camera, ties the views to the preview's play port, then builds the mode
 * frame from them and hands both to the steering. Views and frame exist only together, and a
 * non-null views pointer is what counts as open. The port noted at opening is compared with the
 * preview's current one to tell whether the stream has changed underneath. The display state is
 * fetched from the owner when opening and given back when closing.
 */
#include "playwindow/ui/LiveView/cell/FisheyeExpansion.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Avlume/PlayOther.h>
#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <hubcore/hubcore.h>

#include <algorithm>

namespace KestroPlayWindow {

using orbiscope::FishEyeModeFrame;
using orbiscope::Orbiscope;

namespace {

constexpr int MODE_FRAME_HEIGHT = 404;
enum { DecodingType = 1024, NoDecodeType = -1 };
enum { ChineseLanguage = 1 };

bool IsDecoding()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig && pConfig->IsDecoding();
}

std::string CaptureFolder()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig ? pConfig->GetCaptureFolder() : std::string();
}

QString RuntimePageLink()
{
    const bool bChinese = hubcore::CConfigMgr::Instance().iLanguage == ChineseLanguage;
    // Both %1 marks are filled by the one arg() call, so the address serves as target and as text.
    return QString("<p><a href=\"%1\" style=\"color:#0000ff\">%1</a></p>")
        .arg(bChinese ? "https://example.org/zh/graphics-runtime"
                      : "https://example.org/en/graphics-runtime");
}

// The device numbers the last two the other way round.
std::uint8_t DeviceMountType(orbiscope::MountType::Type enumType)
{
    // A type that is neither Wall nor Ceiling ends as 1, so a new enum value would reach the
    // device as that without any error.
    return enumType == orbiscope::MountType::Wall ? 0 : enumType == orbiscope::MountType::Ceiling ? 2 : 1;
}

} // namespace

CFisheyeExpansion::CFisheyeExpansion(QWidget* pWindow, CLiveViewController* pController, Owner owner)
    : m_pWindow(pWindow), m_pController(pController), m_owner(std::move(owner)), m_steering(pWindow)
{
}

CFisheyeExpansion::~CFisheyeExpansion()
{
    if (IsOpen())
        TakeDown();
}

QString CFisheyeExpansion::Tr(const char* szKey) const
{
    // The window's meta object supplies the translation context, so these keys belong to the
    // window's class and not to this one.
    return m_pWindow->metaObject()->tr(szKey, nullptr);
}

// --- opening and closing ---

bool CFisheyeExpansion::IsSupported() const
{
    bool bSupported = true;
    Avlume::PlayOther::isSupportFisheye(bSupported, IsDecoding());
    if (!bSupported) // the window may be gone afterwards
        KestroGUIToolkit::CWarningDlg::SkipWebMessageInfo(
            {}, Tr("IfFisheyeExpansionFailsGoTo%1ToDownloadTheConfigurationDirectX").arg(RuntimePageLink()),
            m_pWindow);
    return bSupported;
}

bool CFisheyeExpansion::Open()
{
    // Return without touching a member: after the warning the window may be gone, and this object
    // with it.
    if (!IsSupported())
        return false;
    const kestro::ICamera* pCamera = m_pController->GetPreviewCamera();
    if (!pCamera || m_owner.isCycling())
        return false;
    // A call while the views are open builds nothing and answers false, but it still passes them
    // to the steering again, which sets the shared panel's mode.
    const bool bWasClosed = !IsOpen();
    if (bWasClosed) {
        // The views come first because the mode frame's constructor takes them and their
        // sub-windows.
        CreateViews(*pCamera);
        CreateModeFrame(*pCamera);
        m_pWindow->setContextMenuPolicy(Qt::NoContextMenu);
        // As an event filter the views see the window's events before the window does.
        m_pWindow->installEventFilter(m_pOrbiscopeWindow);
    }
    m_steering.SetViews(m_pOrbiscopeWindow, m_pFishEyeModeFrame);
    return bWasClosed;
}

void CFisheyeExpansion::CreateViews(const kestro::ICamera& camera)
{
    // The port is kept because later checks and the final disableFishEye must refer to the stream
    // opened here, whatever the preview plays by then.
    m_lPort = m_pController->GetPreview()->GetPlayPort();
    m_pOrbiscopeWindow = new Orbiscope(unsigned(m_lPort), m_pWindow);
    Orbiscope::enableFishEye(unsigned(m_lPort));
    if (IsDecoding())
        Orbiscope::setDecodeTypeFishEye(unsigned(m_lPort), DecodingType);
    m_pOrbiscopeWindow->setCapturePath(
        CaptureFolder(), Fundra::StringUtil::StringReplaceInvalidChar(camera.GetCameraInfo().strLogText +
                                                                      "_" + camera.GetDisplayName()));
    // This works only after m_pOrbiscopeWindow is set, since FillWindow() does nothing while
    // IsOpen() is false.
    FillWindow();
    m_pOrbiscopeWindow->raise();
    m_pOrbiscopeWindow->show();
}

void CFisheyeExpansion::CreateModeFrame(const kestro::ICamera& camera)
{
    Orbiscope* const pViews = m_pOrbiscopeWindow;
    std::vector<QWidget*> vecViews;
    pViews->getAllWnd(vecViews);
    auto* const pFrame = new FishEyeModeFrame(
        KestroGUIToolkit::GetTargetPathFile("WidgetLayout/WidgetLayout.xml"), pViews, vecViews, m_pWindow);
    m_pFishEyeModeFrame = pFrame;
    pFrame->hide();
    QObject::connect(pViews, &Orbiscope::signalNormal, pFrame, &FishEyeModeFrame::onNormal);
    QObject::connect(pViews, &Orbiscope::signalMaximized, pFrame, &FishEyeModeFrame::onMaximized);
    QObject::connect(pFrame, &FishEyeModeFrame::signalMountChanged, pViews, &Orbiscope::onMountTypeChanged);

    orbiscope::FisheyeStateInfo state;
    // The id must be filled in before fetchState, because the owner gets nothing else to find the
    // record by.
    state.strCameraGuid = camera.GetGuid();
    m_owner.fetchState(state);
    pFrame->setFisheyeState(state);
}

void CFisheyeExpansion::Close()
{
    if (!IsOpen())
        return;
    // Read the state before TakeDown(), which deletes the frame that holds it.
    orbiscope::FisheyeStateInfo state;
    m_pFishEyeModeFrame->getFisheyeState(state);
    // Once the port has changed, the preview's camera need not be the one the views showed, so the
    // state is dropped rather than kept under a wrong id. The test has to run before TakeDown(),
    // after which IsOpen() is false.
    const kestro::ICamera* pCamera = HasLostItsStream() ? nullptr : m_pController->GetPreviewCamera();
    TakeDown();
    if (pCamera) {
        state.strCameraGuid = pCamera->GetGuid();
        m_owner.keepState(state);
    }
}

void CFisheyeExpansion::TakeDown()
{
    // Clearing the pointer first makes IsOpen() false for the rest of the teardown, so a nested
    // Close() returns at once. The steering still holds its own pointer until SetViews() below.
    Orbiscope* const pViews = std::exchange(m_pOrbiscopeWindow, nullptr);
    // Cuts the connections from the views to the window, so that stopping them cannot call back
    // into it.
    pViews->disconnect(m_pWindow);
    pViews->stopAllLiveview();
    // This must come before SetViews(nullptr, nullptr): without views the steering no longer
    // reaches the panel, which would go on showing a scan or patrol that has just been stopped.
    m_steering.RestorePanel();
    m_steering.SetViews(nullptr, nullptr);
    m_pWindow->setContextMenuPolicy(Qt::CustomContextMenu);
    m_pWindow->removeEventFilter(pViews);
    pViews->hide();
    pViews->deleteLater(); // its own menu may have asked for this
    delete std::exchange(m_pFishEyeModeFrame, nullptr);
    // If the preview has moved to another port, the old number is no longer this window's to
    // change.
    if (m_lPort == m_pController->GetPreview()->GetPlayPort())
        Orbiscope::disableFishEye(unsigned(m_lPort));
}

bool CFisheyeExpansion::HasLostItsStream() const
{
    return IsOpen() && m_lPort != m_pController->GetPreview()->GetPlayPort();
}

void CFisheyeExpansion::Refresh()
{
    if (!IsOpen())
        return;
    // Taking over the current port makes HasLostItsStream() false again; the open views and their
    // frame are reused for the new stream.
    m_lPort = m_pController->GetPreview()->GetPlayPort();
    m_pOrbiscopeWindow->refreshLiveview(unsigned(m_lPort), IsDecoding() ? DecodingType : NoDecodeType);
    m_steering.SetViews(m_pOrbiscopeWindow, m_pFishEyeModeFrame);
}

void CFisheyeExpansion::FillWindow()
{
    if (IsOpen())
        m_pOrbiscopeWindow->setGeometry({QPoint(), m_owner.room()});
}

// --- layout and mounting ---

void CFisheyeExpansion::ShowModeFrame(const QWidget& toolBar)
{
    if (!IsOpen())
        return;
    FishEyeModeFrame& frame = *m_pFishEyeModeFrame;
    frame.setFixedHeight(MODE_FRAME_HEIGHT);
    // The size must be settled before the move, which works with the frame's width and height.
    frame.adjustSize();
    const QWidget* pTop = KestroGUIToolkit::GetIndependentWindow(m_pWindow);
    // The top right corner of the independent window, in global coordinates.
    const QPoint ptLimit = pTop ? pTop->mapToGlobal(QPoint(pTop->width(), 0)) : QPoint();
    const QPoint ptCorner = toolBar.mapToGlobal(QPoint(0, toolBar.height()));
    // The frame stands on the tool bar's lower edge, held inside the right and upper limits. With
    // a limit of (1920, 0), a width of 300 and a corner at (1700, 300), x is min(1700, 1620) =
    // 1620 and y is max(300 - 404, 0) = 0.
    frame.move(std::min(ptCorner.x(), ptLimit.x() - frame.width()),
               std::max(ptCorner.y() - frame.height(), ptLimit.y()));
    frame.show();
}

void CFisheyeExpansion::HideModeFrame()
{
    if (IsOpen())
        m_pFishEyeModeFrame->hide();
}

void CFisheyeExpansion::WriteMountType(orbiscope::MountType::Type enumType) const
{
    const kestro::ICamera* pCamera = m_pController->GetPreviewCamera();
    if (!pCamera)
        return;
    const int iLogin = pCamera->GetLoginHandle();
    const int iChannel = int(pCamera->GetChannelNo());
    ARVEX_DVR_FISHEYE_MOUNT mount;
    unsigned uReturned = 0;
    if (!ARVEX_DVR_GetDVRConfig(iLogin, ARVEX_DVR_GET_FISHEYE_MOUNT, iChannel, &mount, sizeof(mount),
                                uReturned)) {
        utilon::ReportSDKError("ARVEX_DVR_GetDVRConfig"); // a write would wipe the device's other settings
        return;
    }
    // Only this field differs from what was just read, so the rest goes back to the device
    // unchanged.
    mount.byMountType = DeviceMountType(enumType);
    if (!ARVEX_DVR_SetDVRConfig(iLogin, ARVEX_DVR_SET_FISHEYE_MOUNT, iChannel, &mount, sizeof(mount)))
        utilon::ReportSDKError("ARVEX_DVR_SetDVRConfig");
}

void CFisheyeExpansion::Snapshot() const
{
    const kestro::ICamera* pCamera = m_pController->GetPreviewCamera();
    if (!IsOpen() || !pCamera || !HasRight(Viewdex::CPermissionManager::Snapshot, *pCamera, m_pWindow))
        return;
    if (!IsSnapshotSpaceEnough()) {
        ShowInformationAndEvent(Tr("NoEnoughHDDSpace"), m_pWindow);
        return;
    }
    const std::vector<QString> vecPaths = m_pOrbiscopeWindow->snapshot();
    // An empty list means failure; of several pictures only the last one is announced.
    if (vecPaths.empty())
        ShowFailure(*pCamera, Tr("CaptureFailed"), m_pWindow);
    else
        AnnouncePicture(vecPaths.back().toStdString(), pCamera->GetCameraInfo(), CElementLog(*pCamera),
                        CElementLog::SnapshotTaken, m_pWindow);
}

} // namespace KestroPlayWindow
