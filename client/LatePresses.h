#pragma once
// A press reaches Qt 5 also when its window has been hidden since. Qt then remembers that window until the
// button is up, and reads it even when it has been deleted by then. So no hidden window gets a press.

#include <QtCore/QAbstractNativeEventFilter>

class LatePresses : public QAbstractNativeEventFilter
{
public:
    LatePresses(); // they are dropped as long as it lives

protected:
    bool nativeEventFilter(const QByteArray& byteKind, void* pMessage, long*) override;
};
