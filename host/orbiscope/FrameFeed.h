#pragma once
// Brings the circular frames of a play port to the views, on the player's thread, and keeps the newest.

#include "Avlume/PlayPort.h"

#include <vector>

namespace orbiscope {

class FisheyeView;

class FrameFeed : public Avlume::PlayPort::FrameReader
{
public:
    explicit FrameFeed(std::vector<FisheyeView*> vecViews) : m_vecViews(std::move(vecViews)) {}
    ~FrameFeed() override { Stop(); }

    void Start(long lPort);
    void Stop();           // on return no view is being drawn
    void AskAgain() const; // a view looks different: a player that stands still owes it a frame

    std::string CameraGuid() const;
    QImage Newest() const;

private:
    void ReadFrame(const QImage& circle) override;

    const std::vector<FisheyeView*> m_vecViews;
    std::shared_ptr<Avlume::PlayPort> m_pPort;
    mutable std::mutex m_mutex;
    QImage m_newest;
};

} // namespace orbiscope
