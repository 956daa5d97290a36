#pragma once
// The window in which a player shows its pictures: it lies on a widget's native window, below the widget's
// raised neighbours, and lets presses through to the widget.

#include "windows/windows.h"

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QSize>
#include <QtGui/QImage>

#include <condition_variable>
#include <memory>
#include <mutex>

class QWidget;

namespace Avlume {

class VideoSurface : public QObject
{
public:
    // On the GUI thread. Null when the handle is no widget's.
    static std::unique_ptr<VideoSurface> Create(HWND hWnd);
    ~VideoSurface() override;

    // From any thread. False while nobody sees the surface; whoever asked then owes it a picture: once it is
    // seen again, it waits a moment for that one instead of showing an old one.
    bool WantsPicture();
    // From any thread: the size in pixels that pictures should have, and the next picture to show.
    QSize PictureSize() const;
    void Show(const QImage& picture);
    QImage LastFrame() const;

    void SetVisible(bool bVisible);

    // A picture of the widget's size that is laid over all frames of the surface on this window; a null one
    // ends it. False when no surface is there.
    static bool SetOverlay(HWND hWnd, const QImage& overlay);
    static QSize OverlaySize(HWND hWnd); // empty when no surface is there

    // On the GUI thread: surfaces are on the screen, and none of them has painted a picture in its present
    // size.
    static bool AreAllBlank();

protected:
    bool eventFilter(QObject* pObject, QEvent* pEvent) override;

private:
    class Window;

    explicit VideoSurface(QWidget* pWidget);
    void FollowWidget();
    QImage AwaitFrame();

    const HWND m_hWnd;
    QPointer<QWidget> m_pWidget;
    QPointer<Window> m_pWindow;

    mutable std::mutex m_mutex;
    std::condition_variable m_arrived;
    bool m_bVisible = true; // as the player wants it
    bool m_bWidgetSeen;
    bool m_bBehind = false; // pictures were left out
    QSize m_size;
    QImage m_frame;
    QImage m_overlay;
    bool m_bUpdateAsked = false;
};

} // namespace Avlume
