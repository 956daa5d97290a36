#pragma once
// The camera of a PTZ panel, as all parts of the panel know it: what it offers, whether the user may steer
// it, and how he is asked and told.

#include "playwindow/ui/PTZ/PTZCfgManager.h"
#include "playwindow/ui/PTZ/PTZControl.h"
#include "playwindow/ui/PTZ/Private/PTZCapabilities.h"

#include <string>

class CPTZControlWnd;

namespace KestroPlayWindow {

class CPanelCamera
{
public:
    CPanelCamera(CPTZControlWnd& panel, CPTZControl& control) : m_panel(panel), m_control(control) {}

    kestro::ICamera* Get() const { return m_control.GetCamera(); }
    bool IsFishEye() const { return m_control.IsFishEyeMode(); }
    // False: an answer is about a camera that is no longer selected.
    bool IsSelected(const kestro::ICamera* pAsked) const { return pAsked && pAsked == Get(); }
    // A camera that the user may steer, or a fisheye view. Says so when the right is missing.
    bool CanControl() const;
    // False also when the camera, its view, the right or the panel went while the question stood.
    bool IsConfirmed(const QString& strTitle, const QString& strText) const;
    bool MayDelete() const; // the user, who is asked
    // True: the function is none for a camera of the consumer cloud, and the user has been told.
    bool IsRefusedOnCloud() const;
    void Tell(const QString& strText) const;
    void ShowFailed(const char* szMessage) const;
    void ShowFailed(Fundra::Error::ErrorCode error, const char* szMessage) const;
    void SyncState(int iKind, int iValue = -1) const; // with its other panels: see CPTZWndCameraMap

    // Slow operations on it, which the manager's signals answer.
    template <class Job, class... Args>
    void Start(Job pfnJob, Args... args) const
    {
        SwitchOver(false, pfnJob, args...);
    }
    // The same for what ends a function that is on, which needs no right, and else starts it.
    template <class Job, class... Args>
    void SwitchOver(bool bIsOn, Job pfnJob, Args... args) const
    {
        if ((bIsOn || CanControl()) && Get())
            (Manager().*pfnJob)(args...);
    }
    void AskForState(int iTaskType) const; // of a function whose button the panel shows

    PTZCapabilities capabilities;
    std::string strNubraSession;
    bool bCloud = false;
    bool bFullView = false; // the panel shows the function buttons and the lists

private:
    CPTZCfgManager& Manager() const; // which serves all panels in turn

    CPTZControlWnd& m_panel;
    CPTZControl& m_control;
};

} // namespace KestroPlayWindow
