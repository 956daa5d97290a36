#pragma once
// Which panel shows which camera: a state that one panel changes is shown by all panels of the camera.

#include <Fundra/Fundra.h>

#include <QtCore/QMap>

#include <string>

class CPTZControlWnd;
class QWidget;

// The GUI thread's alone.
class CPTZWndCameraMap : public Fundra::CSingleton<CPTZWndCameraMap>
{
public:
    enum Kind {
        AutoScanChanged = 1,
        LightChanged = 3,
        WiperChanged = 4,
        PresetChanged = 5, // with its number
        DeicingChanged = 6,
        PTDeicingChanged = 7,
        TracksChanged = 8,    // a patrol or pattern began or ended
        FunctionsChanged = 9, // face capture or automatic cruise
        PatrolsChanged = 10   // one was saved or deleted
    };

    // False for a panel without a camera.
    bool AddPTZWnd(CPTZControlWnd* pPanel);
    bool RemovePTZWnd(CPTZControlWnd* pPanel);
    // Reaches the source too.
    void SyncPTZState(CPTZControlWnd* pSource, int iKind, int iValue = -1);
    // For a source that may show another camera by now.
    void TellOthers(const QWidget* pSource, const std::string& strCameraGuid, int iKind);

private:
    QMap<CPTZControlWnd*, std::string> m_mapPanels;
};
