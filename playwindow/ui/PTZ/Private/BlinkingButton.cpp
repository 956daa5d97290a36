/*
 * Gives a function button its frame and its two alternating icons. SetOn starts or stops a timer,
 * and each tick reaches Blink, which swaps the icon. The running timer is itself the on state that
 * IsOn reports, so no separate flag has to be kept in step.
 */
#include "playwindow/ui/PTZ/Private/BlinkingButton.h"

#include <QtWidgets/QPushButton>

namespace KestroPlayWindow {

void SetFramed(QPushButton* pButton, bool bFramed)
{
    pButton->setStyleSheet(bFramed ? "QPushButton{border: 1px solid rgb(255,255,255);}"
                                   : "QPushButton{border: none;}");
}

QIcon PanelIcon(const char* szFile)
{
    return QIcon(QStringLiteral(":/Kestro/PTZ/Images/Public/Component/PTZ/") + szFile);
}

CBlinkingButton::CBlinkingButton(QPushButton* pButton, const char* szIconOn, const char* szIconOff,
                                 int iInterval)
    : m_pButton(pButton), m_iconOn(PanelIcon(szIconOn)), m_iconOff(PanelIcon(szIconOff))
{
    m_timer.setInterval(iInterval);
    m_timer.callOnTimeout([this] { Blink(); });
    Show(false);
}

void CBlinkingButton::Show(bool bLit)
{
    m_bLit = bLit;
    m_pButton->setIcon(bLit ? m_iconOn : m_iconOff);
}

void CBlinkingButton::Blink()
{
    // Steady freezes the icon but not the timer, so IsOn still tells the truth.
    if (m_bSteady)
        return;
    Show(!m_bLit);
    // Show has just flipped m_bLit, so the button is checkable while the off icon is up.
    m_pButton->setCheckable(!m_bLit);
}

void CBlinkingButton::SetOn(bool bOn)
{
    Show(bOn);
    m_pButton->setCheckable(false);
    SetFramed(m_pButton, bOn);
    if (bOn)
        m_timer.start();
    else
        m_timer.stop();
}

} // namespace KestroPlayWindow
