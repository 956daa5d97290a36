#pragma once
// A plain frame for one camera or microphone: a stand-alone play window, the playback bar below it while it
// shows recordings, and a strip for what only its owner can ask of it. Closing deletes it.

#include "client/LiveView/CellViews.h"

#include <QtWidgets/QFrame>

class CLiveViewControllerPlugin;
class CStreamPlayWindow;
class OwnWindowStrip;
namespace KestroGUIToolkit {
class CFancyTitle;
}

class OwnWindow : public QFrame
{
    Q_OBJECT

public:
    OwnWindow(CLiveViewControllerPlugin* pCameras, QWidget* pParent);
    ~OwnWindow() override;

    CStreamPlayWindow& GetPlayWindow() const { return *m_pWindow; }
    bool Play(const std::string& strGuid); // false: the user knows why not
    const std::string& GetGuid() const { return m_strGuid; }
    void OnElementRemoved(const std::string& strGuid);

protected:
    void closeEvent(QCloseEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;
    bool focusNextPrevChild(bool bNext) override;

private:
    void FillTitle();
    void SwitchMaximized();
    void ConnectWindow();
    void GoWhenLeftAlone();

    CellViews m_views;
    CStreamPlayWindow* const m_pWindow;
    OwnWindowStrip* const m_pStrip;
    KestroGUIToolkit::CFancyTitle* const m_pTitle;
    const int m_iOuterLoops; // the application's own, if it runs one
    std::string m_strGuid;
};
