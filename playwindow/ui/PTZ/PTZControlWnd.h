#pragma once
// The PTZ panel beside the pictures: steers the camera of the selected cell.

#include "playwindow/ui/PTZ/PTZControl.h"

#include <QtCore/QSharedPointer>
#include <QtWidgets/QFrame>

class CPTZControlWnd : public QFrame
{
    Q_OBJECT
public:
    enum PtzControlType {
        PtzNone = 0,
        PtzFocusAdd = 1,
        PtzFocusSub = 2,
        PtzZoomAdd = 3,
        PtzZoomSub = 4,
        PtzIrisAdd = 5,
        PtzIrisSub = 6,
        PtzLight = 7,
        PtzWiper = 8,
        PtzAutoScan = 9,
        PtzUp = 10,
        PtzUpRight = 11,
        PtzRight = 12,
        PtzDownRight = 13,
        PtzDown = 14,
        PtzDownLeft = 15,
        PtzLeft = 16,
        PtzUpLeft = 17,
        PtzOneKeyFocus = 18,
        PtzLensReset = 19,
        PtzCallPreset = 20,
        PtzRunPatrol = 21,
        PtzPlayPattern = 22,
        PtzPlayPatternByNumber = 36,
    };

    CPTZControlWnd(QWidget* pParent, bool bReserved, bool bFishEye, bool bUseAbilityCache);

    // Without a camera, or with one without identifier, the panel controls none.
    bool SetCamera(kestro::ICamera* pCamera, const std::string& strNubraSession);
    KestroPlayWindow::CPTZControl* GetPTZControl() const { return m_pPTZControl.data(); }

    bool PtzControl(PtzControlType enCommand, bool bStop, int iNumber, int iSpeed,
                    bool bNeedJudge3DPTZAbility, const std::string& strNubraSession);
    void SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType);
    void RegionalExposure(int iXStart, int iYStart, int iXEnd, int iYEnd);
    void RegionalFocus(int iXStart, int iYStart, int iXEnd, int iYEnd);

    int GetLinkageStatus(); // 1 on, 0 off, -1 none
    void SetLinkageStatus(bool bOn);

    // What is under way on the picture, shown by the frames of the panel's buttons.
    void Set3DPositionOpened(bool bOpen) { m_b3DPositionOpened = bOpen; }
    void SetManualTrackOpened(bool bOpen) { m_bManualTrackOpened = bOpen; }
    void SetManualPersonTrackOpened(bool bOpen) { m_bManualPersonTrackOpened = bOpen; }
    void SetRegionalExposureOpened(bool bOpen) { m_bRegionalExposureOpened = bOpen; }
    void SetRegionalFocusOpened(bool bOpen) { m_bRegionalFocusOpened = bOpen; }
    void SetBallLinkageOpened(bool bOpen) { m_bBallLinkageOpened = bOpen; }

signals:
    void SignalOpen3DPos(bool bOpen);
    void SignalOpenRegionalExposure(bool bOpen);
    void SignalOpenRegionalFocus(bool bOpen);
    void SignalOpenManualTrack(bool bOpen);
    void signalOpenManualPersonTrack(bool bOpen);
    void SignalPTZControlStart(int iCommand, int iSpeed);
    void SignalPTZControlStop();
    void SignalPTZAutoScanClicked(int iSpeed);
    void SignalSetPreset(int iPresetNum);
    void SignalCallPreset(int iPresetNum);
    void SignalRunPratrol();
    void SinalStopPratrol();
    void SignalSkyglassControl(int iCommand, int iSpeed);
    void SignalSkyglassControlStop();
    void SignalSkyglassAutoScanClicked(int iSpeed);

private:
    QSharedPointer<KestroPlayWindow::CPTZControl> m_pPTZControl;
    bool m_b3DPositionOpened = false;
    bool m_bManualTrackOpened = false;
    bool m_bManualPersonTrackOpened = false;
    bool m_bRegionalExposureOpened = false;
    bool m_bRegionalFocusOpened = false;
    bool m_bBallLinkageOpened = false;
};

Q_DECLARE_METATYPE(CPTZControlWnd::PtzControlType)
