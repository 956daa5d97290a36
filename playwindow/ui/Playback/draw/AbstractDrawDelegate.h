#pragma once
// Something that a playback display switches on to draw over its picture. While it is on, it watches the
// display's events and consumes none.

#include <Avlume/Sharp.h>
#include <windows/windows.h>

#include <QtCore/QObject>
#include <QtCore/QVector>

class QWidget;

namespace KestroPlayWindow {

class CAbstractDrawDelegate : public QObject
{
    Q_OBJECT
public:
    enum DrawType { DigitalZoom = 1, AudioLevel = 5, RuleSearch = 6 };

    // For the player, which calls them on its own thread with the delegate as user.
    static void DrawCallback(long nPort, HDC hDC, void* pUser);
    static void AudioDBCallback(float fDB, void* pUser);

    using QObject::QObject;

    virtual int GetDrawType() const = 0;
    virtual bool StartDraw(QWidget* pWidget) = 0; // false without a widget
    virtual void StopDraw() = 0;
    virtual bool IsActive() const = 0;
    virtual void RefreshDraw() {}
    virtual void ResetDraw() = 0;
    virtual void DrawOnDC(long /*nPort*/, HDC /*hDC*/) {}
    virtual void InputAudioDB(float /*fDB*/) {}

signals:
    void SignalDrawDigitalZoom(const QVector<Avlume::Sharp>& vsSharp); // what to show now; none clears
    void SignalDrawDigitalZoomEnd();
};

} // namespace KestroPlayWindow
