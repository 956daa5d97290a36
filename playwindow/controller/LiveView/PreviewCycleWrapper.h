#pragma once
// Shows the cameras of a queue in turn, each for the cycle time: the clock around the client's stream cycle.

#include <Livora/Livora.h>

#include <QtCore/QObject>
#include <QtCore/QTimer>

#include <vector>

namespace KestroPlayWindow {

class CPreviewCycleWrapper : public QObject
{
    Q_OBJECT

public:
    using StreamType = Livora::CBasePreview::StreamType;

    CPreviewCycleWrapper();

    bool SetParams(const std::vector<HWND>& vecWindows, const std::vector<StreamType>& vecStreamTypes,
                   const std::vector<Livora::CPreviewICamera*>& vecPreviews,
                   const std::vector<kestro::ICamera*>& vecCameras, unsigned uCycleTime);
    bool SetStreamTypes(const std::vector<StreamType>& vecStreamTypes);
    void Clear();

    void GetICameraQue(std::vector<kestro::ICamera*>& vecCameras) const;
    bool IsInICameraQue(kestro::ICamera* pCamera) const;
    bool InsertCamera(kestro::ICamera* pCamera, unsigned uPosition);
    bool RemoveCamera(kestro::ICamera* pCamera);
    bool TemporaryPreview(kestro::ICamera* pCamera, HWND hWnd, StreamType iStreamType);

    bool StartCycle(); // shows the first camera at once
    void StopCycle();
    bool IsCycle() const;

    // A step by hand gives the new camera its full time.
    bool NextCycle();
    bool PrevCycle();

    bool Pause(bool bPause);
    bool IsPause() const { return m_bPaused; }
    void SetCycleTime(unsigned uSeconds);

public slots:
    void OnTimer();

private:
    void RestartClock();

    QTimer m_timer{this};
    Livora::CPreviewStreamCycle m_cycle;
    bool m_bPaused = false;
};

} // namespace KestroPlayWindow
