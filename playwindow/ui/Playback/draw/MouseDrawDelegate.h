#pragma once
// What the delegates that the user steers with the mouse have in common: the watched widget, the drag with
// the left button, and the signals.

#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"

#include <QtCore/QPointer>

#include <optional>

namespace KestroPlayWindow {

class CMouseDrawDelegate : public CAbstractDrawDelegate
{
    Q_OBJECT
public:
    using CAbstractDrawDelegate::CAbstractDrawDelegate;

    bool StartDraw(QWidget* pWidget) override;
    void StopDraw() override;
    bool IsActive() const override;

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalDigitalZoomChanged(bool bOpened);
    // In fractions of the whole picture; -1 four times is all of it.
    void SignalDigitalZoomRegion(float fLefPer, float fTopPer, float fRightPer, float fBottomPer);

protected:
    // A drag that does not go right and down asks for the whole picture.
    static bool GoesBack(const QPointF& ptPress, const QPointF& ptRelease);
    static void DrawOutline(HDC hDC, const std::vector<Avlume::SharpPoint>& vecPoints);

    QWidget* Widget() const;
    QPointF FractionOf(const QPointF& ptPixel) const;
    QPointF FractionInside(const QPointF& ptPixel) const;
    Avlume::SharpPoint PixelOf(const QPointF& ptFraction) const;
    void ShowWholePicture() { emit SignalDigitalZoomRegion(-1, -1, -1, -1); }

    virtual void Press(const QPointF& /*ptPress*/) {}
    virtual void Drag(const QPointF& ptPress, const QPointF& ptNow) = 0;
    virtual void Release(const QPointF& ptPress, const QPointF& ptRelease) = 0;
    virtual void Cancel() = 0;                   // the release is lost: all is as before the press
    virtual void Watch(const QEvent& event) = 0; // every other event of the widget

private:
    void CancelDrag();

    QPointer<QWidget> m_pWidget;
    std::optional<QPointF> m_ptPress;
};

} // namespace KestroPlayWindow
