#pragma once
// What a camera does besides moving and showing a picture, each with its button: the de-icing heaters and the
// automatic cruise.

#include "playwindow/ui/PTZ/Private/BlinkingButton.h"

#include <memory>

namespace KestroPlayWindow {

class CBasicPTZWnd;
class CPanelCamera;

class CHeater : public CBlinkingButton
{
public:
    enum Place { Lens, PanTilt };

    CHeater(CBasicPTZWnd& panel, QPushButton* pButton, const CPanelCamera& camera, Place enPlace);

    void AskForChange();                        // the camera tells first whether it is on
    void Change(bool bOn, unsigned uErrorCode); // from that state to the other

private:
    int Switch(bool bOn);

    CBasicPTZWnd& m_panel;
    const CPanelCamera& m_camera;
    const Place m_enPlace;
};

class CAutomaticCruise
{
public:
    CAutomaticCruise(QPushButton* pButton, const CPanelCamera& camera);

    void SwitchOver();
    void Poll(); // asks whether it holds the head
    void EndPolling();
    void Reset(); // for another camera
    void ShowState(int iState);
    // The lock time tells what was asked: 0 to start, more to stop.
    void TakeSwitched(bool bDone, unsigned uErrorCode, int iLockTime);

private:
    bool IsShownOn() const;
    void Show(bool bRunning);

    QPushButton* const m_pButton; // its look follows its name
    const CPanelCamera& m_camera;
    QTimer m_timer;
    std::shared_ptr<bool> m_pAsked; // while an answer is awaited
};

} // namespace KestroPlayWindow
