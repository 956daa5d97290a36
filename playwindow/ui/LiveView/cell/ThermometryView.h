#pragma once
// Temperatures on a live picture: the camera's own rules with the tip that a press gives, and the points that
// the user has it measure. Keeps the two menu entries true.

#include "playwindow/ui/LiveView/thermometry/LiveManualThermometry.h"
#include "playwindow/ui/LiveView/thermometry/ThermometricData.h"

#include <QtCore/QPointer>

class CLiveViewController;
class CLiveViewMenuMgr;
class COnScreenPtzController;
class QWidget;

namespace KestroPlayWindow {

class ThermometryView
{
public:
    // All are lent and outlive it. Texts take the window's context.
    ThermometryView(QWidget* pWindow, QWidget* pPicture, CLiveViewController& controller,
                    CLiveViewMenuMgr& menu, COnScreenPtzController& onScreen);
    ~ThermometryView();

    CThermometricData* StreamData() { return &m_streamData; }
    CLiveManualThermometryData* ManualData() { return m_pLentData ? m_pLentData.data() : &m_ownData; }
    void LendManualData(CLiveManualThermometryData* pData); // null: its own again
    void SetWindowSize(const QSize& picture);

    void UpdateEntries(); // for the camera that plays
    // False: the camera refuses, and nothing has changed.
    bool ToggleTemperatureInfo();
    bool ToggleManualDisplay();

    void RefreshManualThermometry(); // the stream is connected, for the first time or again
    void OnCloseShow();              // it is lost
    void Close();                    // it ends: nothing of this camera stays

    void ShowTemperatureAt(const QPoint& ptWindow);
    void AddRule(float fStartX, float fStartY, float fEndX, float fEndY, int iType);

    // What the two data objects report.
    void SetRegions(const QMap<int, QPolygon>& mapRegions);
    void SetManualRules(const QMap<int, CLiveManualThermometryData::LiveManualStruct>& mapRules);
    void SetManualResults(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults);

private:
    bool HasManualEntry() const;
    bool OpenShowRegion();
    void CloseShowRegion();
    void SetManualDisplay(bool bOn);
    void AwaitManualLink(); // which the device may still refuse: then the display goes off again
    void StopManualThermometry();

    QWidget* const m_pWindow;
    QWidget* const m_pPicture;
    CLiveViewController& m_controller;
    CLiveViewMenuMgr& m_menu;
    COnScreenPtzController& m_onScreen;

    CThermometricData m_streamData;
    CLiveManualThermometryData m_ownData;
    QPointer<CLiveManualThermometryData> m_pLentData;
    QMap<int, QPolygon> m_mapRealRects;
    QMap<int, CLiveManualThermometryData::LiveManualStruct> m_mapLiveManual;
    bool m_bShowTemperatureInfo = false;    // the show region is open
    bool m_bTemperatureInfoChecked = false; // by its own entry, and not just for the manual display
};

} // namespace KestroPlayWindow
