#pragma once
// The window in which a player shows its pictures: it lies on a widget's native window, below the widget's
// raised neighbours, and lets presses through to the widget.

#include "windows/windows.h"

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QSize>
#include <QtGui/QImage>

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

    // From any thread: the size in pixels that pictures should have, and the next picture to show.
    QSize PictureSize() const;
    void Show(const QImage& picture);
    QImage LastFrame() const;

    void SetVisible(bool bVisible);

    // A picture of the widget's size that is laid over all frames of the surface on this window; a null one
    // ends it. False when no surface is there.
    static bool SetOverlay(HWND hWnd, const QImage& overlay);
    static QSize OverlaySize(HWND hWnd); // empty when no surface is there

protected:
    bool eventFilter(QObject* pObject, QEvent* pEvent) override;

private:
    class Window;

    explicit VideoSurface(QWidget* pWidget);
    void FollowWidget();

    const HWND m_hWnd;
    QPointer<QWidget> m_pWidget;
    QPointer<Window> m_pWindow;
    bool m_bVisible = true;

    mutable std::mutex m_mutex;
    QSize m_size;
    QImage m_frame;
    QImage m_overlay;
    bool m_bUpdateAsked = false;
};

} // namespace Avlume
