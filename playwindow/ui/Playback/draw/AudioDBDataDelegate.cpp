#include "playwindow/ui/Playback/draw/AudioDBDataDelegate.h"

#include <QtCore/QEvent>
#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

CAudioDBDataDelegate::CAudioDBDataDelegate(QObject* pParent) : CAbstractDrawDelegate(pParent)
{
    connect(&m_timer, &QTimer::timeout, this, &CAudioDBDataDelegate::OnDrawTimeOut);
}

bool CAudioDBDataDelegate::StartDraw(QWidget* pWidget)
{
    if (!pWidget)
        return false;
    m_curve.Attach(pWidget);
    pWidget->installEventFilter(this);
    m_timer.start(LevelCurve::PAINT_INTERVAL);
    return true;
}

void CAudioDBDataDelegate::StopDraw()
{
    m_timer.stop();
    ResetDraw();
    if (QWidget* pWidget = m_curve.Widget())
        pWidget->removeEventFilter(this);
    m_curve.Detach();
}

bool CAudioDBDataDelegate::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pWatched == m_curve.Widget() && pEvent->type() == QEvent::Resize)
        m_curve.FitToWidget();
    return false;
}

} // namespace KestroPlayWindow
