#include "LatePresses.h"

#include <QtCore/QCoreApplication>
#include <QtWidgets/QWidget>

namespace {

// As the X Input extension sends it, up to the window.
struct PointerEvent
{
    quint8 iType, iExtension;
    quint16 iSequence;
    quint32 iLength;
    quint16 iKind, iDevice;
    quint32 iTime, iDetail, iRoot, iWindow;
};

constexpr int OF_AN_EXTENSION = 35;
constexpr int PRESS = 4;
constexpr int MOVE = 6; // which Qt takes for a press while a button is held

} // namespace

LatePresses::LatePresses()
{
    QCoreApplication::instance()->installNativeEventFilter(this);
}

bool LatePresses::nativeEventFilter(const QByteArray& byteKind, void* pMessage, long*)
{
    if (byteKind != "xcb_generic_event_t")
        return false;
    const auto* pEvent = static_cast<const PointerEvent*>(pMessage);
    if (pEvent->iType != OF_AN_EXTENSION || (pEvent->iKind != PRESS && pEvent->iKind != MOVE))
        return false;
    const QWidget* pWidget = QWidget::find(pEvent->iWindow);
    return pWidget && !pWidget->isVisible();
}
