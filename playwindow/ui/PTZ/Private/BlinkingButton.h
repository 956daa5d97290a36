#pragma once
// The look of the panel's function buttons: a frame while the function is on, and icons that take turns.

#include <QtCore/QTimer>
#include <QtGui/QIcon>

class QPushButton;

namespace KestroPlayWindow {

void SetFramed(QPushButton* pButton, bool bFramed);
// By its file among the panel's images.
QIcon PanelIcon(const char* szFile);

class CBlinkingButton
{
public:
    CBlinkingButton(QPushButton* pButton, const char* szIconOn, const char* szIconOff, int iInterval = 500);

    void SetOn(bool bOn);
    bool IsOn() const { return m_timer.isActive(); }
    void SetSteady(bool bSteady) { m_bSteady = bSteady; }

    void Blink(); // by itself while the function is on

private:
    void Show(bool bLit);

    QPushButton* const m_pButton;
    const QIcon m_iconOn;
    const QIcon m_iconOff;
    QTimer m_timer;
    bool m_bLit = false;
    bool m_bSteady = false;
};

} // namespace KestroPlayWindow
