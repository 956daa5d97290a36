/*
 * Covers the parent with a sign and a text. SetTipText drops the former message, which also hides
 * the frame, then stores the new text and fits the frame to the parent. The sign is placed by hand
 * whenever the layout may have moved it.
 */
#include "playwindow/ui/LiveView/overlay/LiveViewEventTip.h"

#include "ui_LiveViewEventTip.h"

#include <KestroGUIToolkit/Tools.h>

#include <QtCore/QEvent>

CLiveViewEventTip::CLiveViewEventTip(QWidget* pParent)
    : QFrame(pParent), m_pUi(std::make_unique<Ui::LiveViewEventTip>())
{
    m_pUi->setupUi(this);
    hide();
}

CLiveViewEventTip::~CLiveViewEventTip() = default;

void CLiveViewEventTip::SetTipText(const QString& strText)
{
    ClearTip();
    m_strText = strText;
    m_pUi->m_pLabel_Info->setText(strText);
    m_pUi->m_pLabel_Info->setToolTip(KestroGUIToolkit::PlainToolTip(strText));
    UpdateTip();
}

void CLiveViewEventTip::SetTipPixmap(const QPixmap& pixmap)
{
    m_pUi->m_pLabel_Pic->setPixmap(pixmap);
}

void CLiveViewEventTip::ClearTip()
{
    m_strText.clear();
    m_pUi->m_pLabel_Info->clear();
    m_pUi->m_pLabel_Info->setToolTip(QString());
    hide();
}

void CLiveViewEventTip::UpdateTip()
{
    // One pixel stays free on each side: a parent of 400 by 300 gives 398 by 298.
    setGeometry(parentWidget()->rect().adjusted(1, 1, -1, -1));
    if (m_strText.isEmpty())
        hide();
}

bool CLiveViewEventTip::event(QEvent* pEvent)
{
    const bool bHandled = QFrame::event(pEvent);
    // The sign stands close above the text, nearer than the layout has just put it.
    if (pEvent->type() == QEvent::Resize || pEvent->type() == QEvent::LayoutRequest ||
        pEvent->type() == QEvent::Show) {
        QLabel* pSign = m_pUi->m_pLabel_Pic;
        // In a frame 200 high, a sign 40 high stands at 55. Moving a child sends the frame none of
        // these events, so this does not repeat itself.
        pSign->move((width() - pSign->width()) / 2, (height() - pSign->height()) / 2 - 25);
    }
    return bHandled;
}
