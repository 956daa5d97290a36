/*
 * Links the views to one play port at a time: Start registers as a frame reader, ReadFrame stores
 * the newest picture under a mutex and passes it to the views.
 */
#include "orbiscope/FrameFeed.h"

#include "orbiscope/FisheyeView.h"

namespace orbiscope {

void FrameFeed::Start(long lPort)
{
    Stop();
    m_pPort = Avlume::PlayPort::Find(lPort);
    if (m_pPort)
        m_pPort->AddFrameReader(this);
}

void FrameFeed::Stop()
{
    // The member is cleared before the removal, so a repeated Stop finds null.
    if (const auto port = std::exchange(m_pPort, nullptr))
        port->RemoveFrameReader(this);
    const std::lock_guard lock(m_mutex);
    m_newest = {};
}

void FrameFeed::AskAgain() const
{
    if (m_pPort)
        m_pPort->Touch();
}

std::string FrameFeed::CameraGuid() const
{
    return m_pPort ? m_pPort->CameraGuid() : std::string();
}

QImage FrameFeed::Newest() const
{
    const std::lock_guard lock(m_mutex);
    return m_newest;
}

void FrameFeed::ReadFrame(const QImage& circle)
{
    {
        const std::lock_guard lock(m_mutex);
        m_newest = circle;
    }
    // Drawing happens outside the lock, so Newest need not wait for it.
    for (FisheyeView* view : m_vecViews)
        view->ShowFrame(circle);
}

} // namespace orbiscope
