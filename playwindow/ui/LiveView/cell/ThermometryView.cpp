/*
 * Shows temperatures over a live picture in two ways: the regions and readings that come with the
 * stream, and points the user has measured by hand. The manual display needs the stream's regions
 * too, so it opens them itself if the user has not. One flag therefore says that the regions are
 * on, another that the user asked for them directly. Measuring by hand runs apart from its display
 * and may be active while nothing is shown. Menu, on-screen drawing and data registrations are
 * kept in step here.
 */
#include "playwindow/ui/LiveView/cell/ThermometryView.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/common/TemperatureTip.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

namespace {

using OnScreen = COnScreenPtzController;

constexpr int NO_MORE_RULES = 3006; // error of the device

} // namespace

ThermometryView::ThermometryView(QWidget* pWindow, QWidget* pPicture, CLiveViewController& controller,
                                 CLiveViewMenuMgr& menu, COnScreenPtzController& onScreen)
    : m_pWindow(pWindow), m_pPicture(pPicture), m_controller(controller), m_menu(menu), m_onScreen(onScreen)
{
}

ThermometryView::~ThermometryView()
{
    // m_streamData was registered by address and dies with this object, so the registration must
    // end first.
    if (m_bShowTemperatureInfo)
        m_controller.UnregisterThermometricDataFun();
    ManualData()->StopCallBack(); // a lent one lives on
}

void ThermometryView::LendManualData(CLiveManualThermometryData* pData)
{
    // The running measurement is stopped before the pointer changes, and the picture's size is set
    // again before the restart.
    StopManualThermometry();
    m_pLentData = pData;
    SetWindowSize(m_pPicture->size());
    RefreshManualThermometry();
}

void ThermometryView::SetWindowSize(const QSize& picture)
{
    ManualData()->SetWindowSize(picture.width(), picture.height());
    m_onScreen.SetWindowSize(picture.width(), picture.height());
    m_streamData.SetWindowSize(picture.width(), picture.height());
}

void ThermometryView::UpdateEntries()
{
    // The same flag of the camera's abilities says both.
    m_menu.SetActionVisible(CLiveViewMenuMgr::ActionManualTemperatureDisplay,
                            HasManualEntry() && m_controller.IsSupportAlarmOutputControl());
}

bool ThermometryView::HasManualEntry() const
{
    return m_menu.GetAction(CLiveViewMenuMgr::ActionManualTemperatureDisplay) != nullptr;
}

bool ThermometryView::ToggleTemperatureInfo()
{
    // This tests whether the regions are on, not who asked for them. If only the manual display
    // opened them, the call closes both displays and does not tick the entry.
    if (!m_bShowTemperatureInfo) {
        m_bTemperatureInfoChecked = OpenShowRegion();
        return m_bTemperatureInfoChecked;
    }
    CloseShowRegion();
    SetManualDisplay(false);
    return true;
}

bool ThermometryView::ToggleManualDisplay()
{
    const bool bOn = !m_menu.IsManualTemperatureDisplayOn();
    if (bOn && !ManualData()->IsCallBackStarted())
        RefreshManualThermometry(); // the device had refused
    // Regions the user asked for directly stay open when the manual display goes on or off.
    // Otherwise they open and close with it, and if they cannot open, the manual display stays
    // off.
    if (!m_bTemperatureInfoChecked) {
        if (!bOn)
            CloseShowRegion();
        else if (!OpenShowRegion())
            return false;
    }
    SetManualDisplay(bOn);
    if (bOn)
        AwaitManualLink();
    return true;
}

void ThermometryView::AwaitManualLink()
{
    // The answer may come after the window has gone, so the QPointer is tested before any member
    // is used.
    const auto answered = [this, pWindow = QPointer<QWidget>(m_pWindow)](bool) {
        if (!pWindow || !m_menu.IsManualTemperatureDisplayOn() || ManualData()->IsCallBackStarted())
            return;
        // The display is known to be on here, so this call turns it off; on that path it neither
        // starts the measurement again nor waits for another answer.
        ToggleManualDisplay();
        if (const kestro::ICamera* pCamera = m_controller.GetPreviewCamera())
            ShowFailure(*pCamera, m_menu.GetAction(CLiveViewMenuMgr::ActionManualTemperatureDisplay)->text(),
                        m_pWindow);
    };
    // The link's own answer comes before this one.
    if (kestro::ICamera* pCamera = m_controller.GetPreviewCamera())
        CPTZHead::Of(*pCamera)->Reads().Query([] { return true; }, answered);
}

bool ThermometryView::OpenShowRegion()
{
    // Flag, menu and registration change only after the preview has agreed, so a refusal leaves
    // nothing to undo.
    if (!m_controller.GetPreviewCamera() || !m_controller.GetPreview()->OpenShowRegion())
        return false;
    m_controller.RegisterThermometricDataFun(&m_streamData);
    m_bShowTemperatureInfo = true;
    m_menu.SetTemperatureInfoState(true);
    return true;
}

void ThermometryView::CloseShowRegion()
{
    // The preview is asked only if the regions are on, while the menu and the flags are reset in
    // any case; Close() can thus be called at any time.
    if (m_bShowTemperatureInfo)
        m_controller.GetPreview()->CloseShowRegion();
    m_menu.SetTemperatureInfoState(false);
    OnCloseShow();
}

void ThermometryView::OnCloseShow()
{
    m_bTemperatureInfoChecked = false;
    // The exchange makes a repeated call harmless: the data function is unregistered once for each
    // opening. The flag is already false while the rest is cleared, so SetRegions() then refuses
    // late reports.
    if (!std::exchange(m_bShowTemperatureInfo, false))
        return;
    m_controller.UnregisterThermometricDataFun();
    m_streamData.Clear();
    m_mapRealRects.clear();
    KestroGUIToolkit::CToolTip::HideText();
}

void ThermometryView::SetManualDisplay(bool bOn)
{
    m_menu.SetManualTemperatureDisplayState(bOn);
    // The user may have gone on to another mode, which is not ours to close.
    if (bOn || m_onScreen.GetOperationMode() == OnScreen::ManualThermometry)
        m_onScreen.SetOperationMode(OnScreen::ManualThermometry, bOn, false);
    m_onScreen.SetManualThermometryState(bOn ? OnScreen::PointShape : OnScreen::NoShape);
    if (bOn) // the camera still measures the points of the last time
        m_controller.RegisterDrawFun(&OnScreen::DrawCallback, &m_onScreen);
}

void ThermometryView::StopManualThermometry()
{
    m_controller.StopManualThermometry(ManualData());
    m_onScreen.SetManualThermometryData({});
    m_mapLiveManual.clear();
}

void ThermometryView::RefreshManualThermometry()
{
    // Stopping first also clears the old rules and drawn results, so nothing of the last run mixes
    // with the new one.
    StopManualThermometry();
    if (HasManualEntry()) // else nobody could see the results
        m_controller.StartManualThermometry(ManualData());
}

void ThermometryView::Close()
{
    CloseShowRegion();
    SetManualDisplay(false);
    StopManualThermometry();
}

void ThermometryView::ShowTemperatureAt(const QPoint& ptWindow)
{
    const QSize size = m_pPicture->size();
    // An empty picture would mean a division by zero below.
    if (!m_bShowTemperatureInfo || size.isEmpty())
        return;
    // The reading is asked for by relative position within the picture: (200, 150) in a picture of
    // 800 x 600 gives 0.25 and 0.25.
    const QPoint pt = m_pPicture->mapFrom(m_pWindow, ptWindow);
    Avlume::TemperatureData reading;
    const bool bRead = m_controller.GetTemperatureData(
        reading, size.width(), size.height(), float(pt.x()) / size.width(), float(pt.y()) / size.height());
    // A failed reading is passed on as null, so the text can still be made from the regions and
    // their rules.
    const QString strText = TemperatureTip{m_pWindow->metaObject()->className()}.At(
        pt, bRead ? &reading : nullptr, m_mapRealRects,
        [this](int iRule) { return m_streamData.GetTemperatureInfo(iRule); });
    if (strText.isEmpty())
        KestroGUIToolkit::CToolTip::HideText();
    else
        KestroGUIToolkit::CToolTip::ShowText(m_pWindow->mapToGlobal(ptWindow), strText, m_pWindow);
}

void ThermometryView::AddRule(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    // Type 0 and a missing camera end silently, as does a rule that was accepted; what follows
    // deals with a refused one.
    if (iType == 0 || !pCamera ||
        ManualData()->SetManualTherData(fStartX, fStartY, fEndX, fEndY, iType, pCamera))
        return;
    const QMetaObject* pContext = m_pWindow->metaObject();
    const int iCode = ManualData()->GetLastErrorCode();
    ShowInformation(
        iCode == NO_MORE_RULES
            ? pContext->tr("NoMoreRulesAllowed", nullptr)
            : pContext->tr("SettingRuleFailed%1", nullptr).arg(ErrorText({utilon::SdkModule, iCode})),
        m_pWindow);
}

// Reports are queued: they may arrive after their stream has ended.
void ThermometryView::SetRegions(const QMap<int, QPolygon>& mapRegions)
{
    // An empty report leaves the last regions in place; they are cleared in OnCloseShow().
    if (m_bShowTemperatureInfo && !mapRegions.isEmpty())
        m_mapRealRects = mapRegions;
}

void ThermometryView::SetManualRules(const QMap<int, CLiveManualThermometryData::LiveManualStruct>& mapRules)
{
    // Rules are taken only while the measurement's callback runs. An empty report keeps the
    // earlier ones, which StopManualThermometry() clears.
    if (ManualData()->IsCallBackStarted() && !mapRules.isEmpty())
        m_mapLiveManual = mapRules;
}

void ThermometryView::SetManualResults(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults)
{
    const bool bShown = m_menu.IsManualTemperatureDataShown();
    // The empty list is still passed on, so that points already drawn disappear when the data is
    // switched off.
    if (!bShown)
        vecResults.clear();
    m_onScreen.SetManualThermometryData(std::move(vecResults));
    m_onScreen.SetShowManualThermometry(bShown);
    m_onScreen.UpdateManualThermometrySharps();
}

} // namespace KestroPlayWindow
