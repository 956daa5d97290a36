#pragma once
// The strip of an own window: sound, volume, docking and goods, and single badges for the camera's states.

#include <QtWidgets/QFrame>

class CStreamAlarmStateBar;
class CStreamPlayWindow;
class CStreamSwitchedAlarmBadge;
class QCheckBox;
class QSlider;
class QToolButton;

class OwnWindowStrip : public QFrame
{
    Q_OBJECT

public:
    OwnWindowStrip(CStreamPlayWindow& window, QWidget* pParent);

protected:
    void resizeEvent(QResizeEvent*) override { ShowWhatFits(); }

private:
    void ShowStates(); // as the window and its camera have them now
    void ShowWhatFits();
    void Switch(CStreamSwitchedAlarmBadge& badge, bool bOn);
    void ConnectWindow();
    void Dock(bool bDocked);

    CStreamPlayWindow& m_window;
    QToolButton* const m_pSound;
    QSlider* const m_pVolume;
    QCheckBox* const m_pDock;
    QCheckBox* const m_pGoods;
    QWidget* const m_pBadges; // holds these four
    QWidget* const m_pRecordBadge;
    CStreamAlarmStateBar* const m_pAlarmBadge;
    CStreamSwitchedAlarmBadge* const m_pSirenBadge;
    CStreamSwitchedAlarmBadge* const m_pLightBadge;
};
