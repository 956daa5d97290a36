#pragma once
// What a display window and its drawing delegates need of whatever plays in it.

#include <windows/windows.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CAbstractPlaybackController : public QObject
{
    Q_OBJECT

public:
    // Both are called on the player's thread; null ends the calls.
    using DrawFun = void (*)(long lPort, HDC hDC, void* pUser);
    using AudioDBFun = void (*)(float fLevel, void* pUser);

    explicit CAbstractPlaybackController(QObject* pParent = nullptr) : QObject(pParent) {}

    virtual int GetPort() const = 0;
    virtual void RegisterDrawFun(DrawFun pfnDraw, void* pUser, unsigned uReserved) = 0;
    virtual void RegisterAudioDBCBFun(AudioDBFun pfnLevel, void* pUser) = 0;
    // The part of the picture that is shown, in fractions.
    virtual bool SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom) = 0;
};

} // namespace KestroPlayWindow
