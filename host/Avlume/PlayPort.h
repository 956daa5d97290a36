#pragma once
// The way of one player's pictures from the camera to the window, live or recorded: what part of them shows,
// and what is drawn over them. It outlives the single stream. From any thread.

#include "Avlume/PlayBase.h"
#include "Avlume/Sharp.h"
#include "Avlume/Skyglass.h"
#include "site/picture/OverlayPainter.h"
#include "windows/windows.h"

#include <Fundra/CallGate.h>

#include <QtCore/QRectF>
#include <QtGui/QImage>

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

namespace Avlume {

class PlayPort : public std::enable_shared_from_this<PlayPort>
{
public:
    using DrawFun = void (*)(long lPort, HDC hDC, void* pUser);
    using ThermometricDataFun = void (*)(long lPort, AdditionDataInfo* pData, void* pUser);
    using GoodsFun = void (*)(long lPort, HDC hDC, FRAME_INFO* pFrame, _INTEL_INFO_EX* pInfo, void* pUser);

    explicit PlayPort(const host::Overlays& firstOverlays);
    ~PlayPort();

    // Each stream has a port number of its own. Closing brings back the whole picture and the first overlays.
    void Open(const std::string& strCameraGuid);
    void Close();
    long Number() const; // -1 while closed
    std::string CameraGuid() const;
    static std::shared_ptr<PlayPort> Find(long lPort); // null when no stream has it
    // The same as the beginning of a library's operation: null, with the last error, also when it is refused.
    static std::shared_ptr<PlayPort> Call(const char* szOperation, long lPort,
                                          const std::string& strArguments = {});

    // In fractions of the picture; a region without area means all of it.
    void SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom);
    void SetOverlays(const host::Overlays& overlays);
    host::Overlays Overlays() const;
    void SetShapes(const std::vector<Sharp>& vecShapes);
    void SetCallback(DrawFun pFun, void* pUser);       // on return the former one no longer runs
    void SetGoodsCallback(GoodsFun pFun, void* pUser); // likewise

    // Only the port of a Skyglass device has a panoramic view; without one the whole picture shows.
    void SetDeviceIsSkyglass(bool bSkyglass) { m_bSkyglass = bSkyglass; }
    bool SetPanoramicView(const std::optional<PTZInfo>& view);
    std::optional<PTZInfo> PanoramicView() const;

    // While the fisheye is on, the readers get each whole picture and the player's own window gets none.
    class FrameReader
    {
    public:
        virtual ~FrameReader() = default;
        virtual void ReadFrame(const QImage& frame) = 0;
    };
    void SetFisheye(bool bOn);
    void AddFrameReader(FrameReader* pReader) { m_readers.Add(pReader); }
    void RemoveFrameReader(FrameReader* pReader) { m_readers.Remove(pReader); } // on return it reads no more

    // Of a camera that measures heat; for any other these fail with the last error, and nothing is called.
    bool ShowHeatRules(bool bShow);
    void SetThermometricCallback(ThermometricDataFun pFun, void* pUser); // once for each frame
    // At fractions of the last frame. False also for a camera that has only rules.
    bool GetTemperatureData(TemperatureData& data, float fX, float fY) const;

    // Whatever changes the look of a frame calls Touch: a paused player then makes its frame again.
    void Touch() { ++m_uRevision; }
    unsigned Revision() const { return m_uRevision; }

    // The picture of that moment of the scene as the window shows it; with it, the callbacks run.
    // Null when there is nothing for the window. A transcoded stream has only so many coarse pixels.
    QImage MakeFrame(std::int64_t iMilliseconds, const QSize& size, const QSize& coarse = {});

private:
    struct Callback
    {
        DrawFun pFun;
        void* pUser;
    };

    struct ThermometricCallback
    {
        ThermometricDataFun pFun;
        void* pUser;
    };

    struct GoodsCallback
    {
        GoodsFun pFun;
        void* pUser;
    };

    // All that holds for one stream.
    struct Stream
    {
        long lPort = -1;
        std::string strCameraGuid;
        QRectF part{0, 0, 1, 1};
        host::Overlays overlays;
        std::vector<Sharp> vecShapes;
        std::optional<PTZInfo> panoramicView;
        bool bFisheye = false;
    };

    Stream Current() const;
    void SendGoods(const Stream& stream, const QRectF& part, QPainter& painter);
    void SendThermometry(const Stream& stream, std::int64_t iMilliseconds);

    const host::Overlays m_firstOverlays;
    mutable std::mutex m_mutex;
    Stream m_stream;
    std::atomic<unsigned> m_uRevision = 0;
    std::atomic<std::int64_t> m_iLastMoment = 0;
    std::unique_ptr<ThermometricCallback> m_pThermometricCallback;
    Fundra::CCallGate m_thermometricGate;
    std::unique_ptr<GoodsCallback> m_pGoodsCallback;
    Fundra::CCallGate m_goodsGate;
    std::unique_ptr<Callback> m_pCallback;
    Fundra::CCallGate m_gate;
    std::atomic<bool> m_bSkyglass = false;
    Fundra::CCallGate m_readers;
};

} // namespace Avlume
