#pragma once
// One view in the fisheye window. It is placed and moved on the GUI thread, and straightens the circular
// frames on the thread that brings them.

#include "orbiscope/Projection.h"
#include "orbiscope/ViewMotion.h"

#include <QtWidgets/QWidget>

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>

namespace Avlume {
class VideoSurface;
}

namespace orbiscope {

class FisheyeView : public QWidget
{
    Q_OBJECT
public:
    explicit FisheyeView(QWidget* pParent);
    ~FisheyeView() override;

    void SetProjection(const Projection& projection); // ends all motion
    Projection GetProjection() const;
    bool Turns() const { return GetProjection().kind == ViewKind::Ptz; }

    const ViewMotion& Motion() const { return m_motion; }
    // Hands the motion to the function, unless the view cannot turn.
    void Steer(const std::function<void(ViewMotion&)>& change);

    void ShowFrame(const QImage& circle); // by one thread at a time
    QImage Render(const QImage& circle, const QSize& size) const;
    QImage LastFrame() const;
    int TablesComputed() const { return m_iTables; }

signals:
    void signalPressed();
    void signalDoubleClicked();
    void signalSteered();

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    void mouseDoubleClickEvent(QMouseEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;

private:
    std::unique_ptr<Avlume::VideoSurface> m_pSurface;
    ViewMotion m_motion;
    std::optional<QPoint> m_ptDrag; // only from a press on this view to its release
    ulong m_ulPressTime = 0;        // of the last press, as the window system counts

    mutable std::mutex m_mutex;
    Projection m_projection;

    // Of the frames' thread.
    host::PixelMap m_table;
    Projection m_tableProjection;
    std::atomic<int> m_iTables = 0;
};

} // namespace orbiscope
