/*
 * Shows pictures in a native child window that covers a Qt widget. WantsPicture tells whether a
 * picture would be seen; Show stores one and queues a repaint on the GUI thread, where the
 * window's paint fetches it through AwaitFrame. An event filter keeps the window in step with its
 * widget. m_mutex guards what the threads share, s_surfacesMutex the list of surfaces; code that
 * needs both takes the list's first.
 */
#include "Avlume/VideoSurface.h"

#include <QtCore/QEvent>
#include <QtGui/QPainter>
#include <QtGui/QRasterWindow>
#include <QtWidgets/QWidget>

#include <algorithm>
#include <vector>

namespace Avlume {

namespace {

// A picture takes a few milliseconds and is begun 25 times a second.
constexpr std::chrono::milliseconds LongestWait(120);

std::mutex s_surfacesMutex;
std::vector<VideoSurface*> s_surfaces;

} // namespace

class VideoSurface::Window : public QRasterWindow
{
public:
    Window(VideoSurface* pSurface, QWindow* pParent) : QRasterWindow(pParent), m_pSurface(pSurface)
    {
        setFlag(Qt::WindowTransparentForInput);
    }

    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        const QImage frame = m_pSurface ? m_pSurface->AwaitFrame() : QImage();
        m_painted = frame.isNull() ? QSize() : size();
        if (frame.isNull())
            painter.fillRect(QRect(QPoint(), size()), Qt::black);
        else
            painter.drawImage(QRect(QPoint(), size()), frame);
    }

    // The screen empties a window that gets another size or is shown anew.
    bool IsBlank(const QSize& wanted) const { return !isExposed() || m_painted != wanted; }

private:
    const QPointer<VideoSurface> m_pSurface;
    QSize m_painted; // none: without a picture
};

std::unique_ptr<VideoSurface> VideoSurface::Create(HWND hWnd)
{
    static std::once_flag once;
    std::call_once(once, [] { SetOverlayProvider({OverlaySize, SetOverlay}); });
    QWidget* const widget = QWidget::find(hWnd);
    return std::unique_ptr<VideoSurface>(widget ? new VideoSurface(widget) : nullptr);
}

VideoSurface::VideoSurface(QWidget* pWidget)
    : m_hWnd(pWidget->winId()), m_pWidget(pWidget), m_bWidgetSeen(pWidget->isVisible())
{
    pWidget->installEventFilter(this);
    FollowWidget();
    const std::lock_guard lock(s_surfacesMutex);
    s_surfaces.push_back(this);
}

VideoSurface::~VideoSurface()
{
    {
        // Off the list first, so that no overlay call reaches a surface that is being taken down.
        const std::lock_guard lock(s_surfacesMutex);
        std::erase(s_surfaces, this);
    }
    delete m_pWindow;
}

// The widget's native window can go and come again, for example when the widget moves to another parent.
void VideoSurface::FollowWidget()
{
    // Without an id the handle is on its way out: a picture shown there now would be left without its parent.
    QWindow* const parent = m_pWidget && m_pWidget->internalWinId() ? m_pWidget->windowHandle() : nullptr;
    if (!parent)
        return;
    if (!m_pWindow)
        m_pWindow = new Window(this, parent);
    else if (m_pWindow->parent() != parent)
        m_pWindow->setParent(parent);
    {
        const std::lock_guard lock(m_mutex);
        // In device pixels: 400 by 300 at a ratio of 1.5 becomes 600 by 450. The geometry set
        // below stays in the widget's own units.
        m_size = m_pWidget->size() * m_pWidget->devicePixelRatioF();
    }
    m_pWindow->setGeometry(QRect(QPoint(), m_pWidget->size()));
    m_pWindow->setVisible(m_bVisible);
}

bool VideoSurface::eventFilter(QObject* pObject, QEvent* pEvent)
{
    const QEvent::Type type = pEvent->type();
    if (type == QEvent::Show || type == QEvent::Hide) { // also when its window is minimised
        const std::lock_guard lock(m_mutex);
        m_bWidgetSeen = type == QEvent::Show;
    }
    if (type == QEvent::Resize || type == QEvent::WinIdChange || type == QEvent::Show)
        FollowWidget();
    // Events are only watched: the base returns false, so the widget still gets them.
    return QObject::eventFilter(pObject, pEvent);
}

bool VideoSurface::WantsPicture()
{
    const std::lock_guard lock(m_mutex);
    const bool wanted = m_bVisible && m_bWidgetSeen;
    // A picture that is not wanted leaves m_frame out of date. The mark stays until Show brings a
    // new one or a paint has waited for it.
    m_bBehind = m_bBehind || !wanted;
    return wanted;
}

QImage VideoSurface::AwaitFrame()
{
    std::unique_lock lock(m_mutex);
    // When pictures were skipped, the stored one is old, so a visible surface waits for a fresh
    // one, at most 120 ms or three pictures at 25 a second. This holds up the painting thread, so
    // only a Show from another thread can end the wait early.
    if (m_bVisible && m_bWidgetSeen)
        m_arrived.wait_for(lock, LongestWait, [this] { return !m_bBehind; });
    m_bBehind = false; // whatever holds the next picture up, it is waited for only once
    return m_frame;
}

QSize VideoSurface::PictureSize() const
{
    const std::lock_guard lock(m_mutex);
    return m_size;
}

void VideoSurface::Show(const QImage& picture)
{
    {
        const std::lock_guard lock(m_mutex);
        m_frame = picture;
        m_bBehind = false;
        // A woken paint still needs the mutex, so it sees the picture with its overlay. Drawing
        // detaches m_frame, and the caller's picture stays without it.
        m_arrived.notify_all();
        if (!m_overlay.isNull())
            QPainter(&m_frame).drawImage(0, 0, m_overlay);
        if (std::exchange(m_bUpdateAsked, true))
            return; // the GUI thread is behind: it will take the newest
    }
    QMetaObject::invokeMethod(
        this,
        [this] {
            {
                // Cleared before the update, so that a picture arriving from now on asks for
                // another.
                const std::lock_guard lock(m_mutex);
                m_bUpdateAsked = false;
            }
            if (m_pWindow && m_bVisible)
                m_pWindow->update();
        },
        Qt::QueuedConnection);
}

QImage VideoSurface::LastFrame() const
{
    const std::lock_guard lock(m_mutex);
    return m_frame;
}

void VideoSurface::SetVisible(bool bVisible)
{
    {
        const std::lock_guard lock(m_mutex);
        m_bVisible = bVisible;
    }
    // Outside the lock, as showing the window can lead to a paint, which takes m_mutex itself.
    if (m_pWindow)
        m_pWindow->setVisible(bVisible);
}

// Each surface with this handle gets the overlay. It appears from the next Show on; the frame
// already stored is not redrawn.
bool VideoSurface::SetOverlay(HWND hWnd, const QImage& overlay)
{
    const std::lock_guard lock(s_surfacesMutex);
    bool found = false;
    for (VideoSurface* surface : s_surfaces) {
        if (surface->m_hWnd != hWnd)
            continue;
        const std::lock_guard surfaceLock(surface->m_mutex);
        surface->m_overlay = overlay;
        found = true;
    }
    return found;
}

bool VideoSurface::AreAllBlank()
{
    const std::lock_guard lock(s_surfacesMutex);
    // Stays false when no surface is in sight. Hidden ones do not count, and a single seen one
    // that has its picture is enough for false.
    bool anySeen = false;
    for (const VideoSurface* surface : s_surfaces) {
        if (!surface->m_pWindow || !surface->m_pWidget || !surface->m_bWidgetSeen)
            continue;
        if (!surface->m_pWindow->IsBlank(surface->m_pWidget->size()))
            return false;
        anySeen = true;
    }
    return anySeen;
}

QSize VideoSurface::OverlaySize(HWND hWnd)
{
    const std::lock_guard lock(s_surfacesMutex);
    const auto surface = std::find_if(s_surfaces.begin(), s_surfaces.end(),
                                      [hWnd](const VideoSurface* each) { return each->m_hWnd == hWnd; });
    // An unknown handle gives an empty size.
    return surface == s_surfaces.end() ? QSize() : (*surface)->PictureSize();
}

} // namespace Avlume
