/*
 * Paints a camera's pictures for a player and lets registered callbacks draw on them or receive
 * data with them. Open gives the stream a number under which Find and Call reach the player from
 * anywhere. Setters change the stream under m_mutex, while MakeFrame works on a copy of it, so
 * settings may change during a frame and count from the next one; only the shapes are read afresh.
 * Close resets the stream but keeps the callbacks.
 */
#include "Avlume/PlayPort.h"

#include "Avlume/GoodsInfo.h"
#include "Avlume/PanoramicCut.h"
#include "Avlume/Shapes.h"
#include "Avlume/Thermometry.h"
#include "site/Errors.h"
#include "site/picture/HeatMap.h"
#include "site/picture/ScenePainter.h"

#include <algorithm>
#include <map>

namespace Avlume {

namespace {

constexpr QSize FisheyeFrameSize(1600, 1600);

// Guards the table and the next number. Where m_mutex is needed as well, both are taken in one
// step, so the two cannot block each other.
std::mutex s_portsMutex;
// Weak, so that the table keeps no player alive.
std::map<long, std::weak_ptr<PlayPort>> s_ports;
long s_lNextPort = 0;

} // namespace

PlayPort::PlayPort(const host::Overlays& firstOverlays) : m_firstOverlays(firstOverlays)
{
    m_stream.overlays = firstOverlays;
}

PlayPort::~PlayPort()
{
    SetCallback(nullptr, nullptr);
}

void PlayPort::Open(const std::string& strCameraGuid)
{
    const std::scoped_lock lock(s_portsMutex, m_mutex);
    s_ports.erase(m_stream.lPort);
    // Numbers are not used twice, so one from an earlier stream finds nothing instead of another
    // camera. The object must be held by a shared_ptr, or weak_from_this gives an empty entry.
    m_stream.lPort = s_lNextPort++;
    m_stream.strCameraGuid = strCameraGuid;
    s_ports[m_stream.lPort] = weak_from_this();
}

void PlayPort::Close()
{
    const std::scoped_lock lock(s_portsMutex, m_mutex);
    s_ports.erase(m_stream.lPort);
    // Region, shapes, view and fisheye mode go with the stream; the overlays return to those given
    // at construction.
    m_stream = {};
    m_stream.overlays = m_firstOverlays;
}

std::shared_ptr<PlayPort> PlayPort::Find(long lPort)
{
    const std::lock_guard lock(s_portsMutex);
    const auto port = s_ports.find(lPort);
    // A player that is just being destroyed may still be in the table; lock then gives null.
    return port == s_ports.end() ? nullptr : port->second.lock();
}

std::shared_ptr<PlayPort> PlayPort::Call(const char* szOperation, long lPort, const std::string& strArguments)
{
    // The site hears of the call even when the number is unknown, then with an empty camera. Its
    // refusal comes before the error that nothing plays.
    const std::shared_ptr<PlayPort> port = Find(lPort);
    // The player is on this machine: no slow device holds it up.
    if (!host::Site::Instance().Tell(szOperation, port ? port->CameraGuid() : "", strArguments))
        return nullptr;
    if (!port)
        host::Fail(host::NothingPlays);
    return port;
}

PlayPort::Stream PlayPort::Current() const
{
    const std::lock_guard lock(m_mutex);
    return m_stream;
}

long PlayPort::Number() const
{
    const std::lock_guard lock(m_mutex);
    return m_stream.lPort;
}

std::string PlayPort::CameraGuid() const
{
    const std::lock_guard lock(m_mutex);
    return m_stream.strCameraGuid;
}

void PlayPort::SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom)
{
    const QRectF part(QPointF(std::clamp(fLeft, 0.F, 1.F), std::clamp(fTop, 0.F, 1.F)),
                      QPointF(std::clamp(fRight, 0.F, 1.F), std::clamp(fBottom, 0.F, 1.F)));
    const std::lock_guard lock(m_mutex);
    // An empty or reversed region means the whole picture: left 0.8 and right 0.2 give a width of
    // -0.6.
    m_stream.part = part.width() > 0 && part.height() > 0 ? part : QRectF(0, 0, 1, 1);
    Touch();
}

void PlayPort::SetOverlays(const host::Overlays& overlays)
{
    const std::lock_guard lock(m_mutex);
    m_stream.overlays = overlays;
    Touch();
}

host::Overlays PlayPort::Overlays() const
{
    const std::lock_guard lock(m_mutex);
    return m_stream.overlays;
}

void PlayPort::SetShapes(const std::vector<Sharp>& vecShapes)
{
    const std::lock_guard lock(m_mutex);
    m_stream.vecShapes = vecShapes;
    Touch();
}

void PlayPort::SetCallback(DrawFun pFun, void* pUser)
{
    m_gate.RemoveAll();
    m_pCallback.reset(pFun ? new Callback{pFun, pUser} : nullptr);
    m_gate.Add(m_pCallback.get());
    Touch();
}

void PlayPort::SetGoodsCallback(GoodsFun pFun, void* pUser)
{
    // The gate holds a bare pointer to the record, so it has to leave the gate before reset
    // deletes it.
    m_goodsGate.RemoveAll();
    m_pGoodsCallback.reset(pFun ? new GoodsCallback{pFun, pUser} : nullptr);
    if (pFun)
        m_goodsGate.Add(m_pGoodsCallback.get());
    Touch();
}

void PlayPort::SendGoods(const Stream& stream, const QRectF& part, QPainter& painter)
{
    m_goodsGate.ForEach([&](void* pObject) {
        // Copied, since the callback may replace its own record while it runs.
        const GoodsCallback callback = *static_cast<GoodsCallback*>(pObject);
        const std::vector<INTEL_ITEM> items = GoodsSeenBy(stream.strCameraGuid, part);
        FRAME_INFO frame{painter.device()->width(), painter.device()->height()};
        // Points into the local vector, so the receiver may use the items only during the call.
        _INTEL_INFO_EX block{.uItemCount = static_cast<std::uint32_t>(items.size()), .pItems = items.data()};
        const HDC hDC = MakeDC(&painter);
        callback.pFun(stream.lPort, hDC, &frame, &block, callback.pUser);
        FreeDC(hDC);
    });
}

bool PlayPort::SetPanoramicView(const std::optional<PTZInfo>& view)
{
    if (!m_bSkyglass)
        return false;
    const std::lock_guard lock(m_mutex);
    // Bounded here once, so that MakeFrame can pass the view to PanoramicCut, which divides by the
    // zoom. An empty view returns to the ordinary picture.
    m_stream.panoramicView = view ? std::optional(Bounded(*view)) : std::nullopt;
    Touch();
    return true;
}

std::optional<PTZInfo> PlayPort::PanoramicView() const
{
    const std::lock_guard lock(m_mutex);
    return m_stream.panoramicView;
}

void PlayPort::SetFisheye(bool bOn)
{
    const std::lock_guard lock(m_mutex);
    m_stream.bFisheye = bOn;
    Touch();
}

bool PlayPort::ShowHeatRules(bool bShow)
{
    host::Camera camera;
    host::Site::Instance().GetCamera(CameraGuid(), camera);
    // Hiding the rules is possible for any camera; only showing them needs one that measures heat.
    if (bShow && !host::MeasuresHeat(camera))
        return host::Fail(host::NotOffered);
    const std::lock_guard lock(m_mutex);
    m_stream.overlays.bHeatRules = bShow;
    Touch();
    return true;
}

void PlayPort::SetThermometricCallback(ThermometricDataFun pFun, void* pUser)
{
    m_thermometricGate.RemoveAll();
    m_pThermometricCallback.reset(pFun ? new ThermometricCallback{pFun, pUser} : nullptr);
    if (pFun)
        m_thermometricGate.Add(m_pThermometricCallback.get());
    Touch();
}

bool PlayPort::GetTemperatureData(TemperatureData& data, float fX, float fY) const
{
    const Stream stream = Current();
    const QRectF& part = stream.part;
    // The point is a fraction of the shown part and becomes one of the whole picture: 0.2 in a
    // part from 0.5 to 1 is 0.6. The moment is that of the last frame, so the reading fits what is
    // on the screen.
    const auto reading = host::TemperatureAt(stream.strCameraGuid, m_iLastMoment,
                                             static_cast<float>(part.x() + fX * part.width()),
                                             static_cast<float>(part.y() + fY * part.height()));
    if (!reading)
        return host::Fail(host::NotOffered);
    data = *reading;
    return true;
}

void PlayPort::SendThermometry(const Stream& stream, std::int64_t iMilliseconds)
{
    // Kept even without a callback, because GetTemperatureData needs it.
    m_iLastMoment = iMilliseconds;
    m_thermometricGate.ForEach([&](void* pObject) {
        const ThermometricCallback callback = *static_cast<ThermometricCallback*>(pObject);
        const auto block = host::ThermometryBlockAt(stream.strCameraGuid, iMilliseconds);
        // Leaves only this callback's turn, not the frame.
        if (!block)
            return;
        // The buffer is a local block and is valid only until the callback returns.
        AdditionDataInfo data{.pBuffer = reinterpret_cast<const unsigned char*>(&*block),
                              .iLength = sizeof *block};
        callback.pFun(stream.lPort, &data, callback.pUser);
    });
}

QImage PlayPort::MakeFrame(std::int64_t iMilliseconds, const QSize& size, const QSize& coarse)
{
    const Stream stream = Current();
    if (size.isEmpty() || stream.lPort == -1)
        return {};
    // Comes before the fisheye branch, so temperatures are sent in both modes.
    SendThermometry(stream, iMilliseconds);
    // The readers get the whole square picture, whatever size was asked for. The empty result
    // tells the caller that there is nothing to show, and goods, drawing callbacks and shapes are
    // left out.
    if (stream.bFisheye) {
        const QImage whole = host::PaintCamera(stream.strCameraGuid, iMilliseconds, FisheyeFrameSize,
                                               {0, 0, 1, 1}, stream.overlays);
        m_readers.ForEach([&](void* pReader) { static_cast<FrameReader*>(pReader)->ReadFrame(whole); });
        return {};
    }
    // In a panoramic view the display region is a part of the view, not of the wide picture.
    const QRectF part = stream.panoramicView ? PanoramicCut(*stream.panoramicView, stream.part) : stream.part;
    // A valid coarse size saves painting: for 1920 x 1080 with a coarse 640 x 360, the scene is
    // painted at 640 x 360 and then stretched. It never makes the painting larger than the frame.
    QImage frame = host::PaintCamera(stream.strCameraGuid, iMilliseconds,
                                     coarse.isValid() ? coarse.boundedTo(size) : size, part, stream.overlays)
                       .scaled(size);
    QPainter painter(&frame);
    SendGoods(stream, part, painter);
    m_gate.ForEach([&](void* pObject) {
        const Callback callback = *static_cast<Callback*>(pObject); // it may end itself
        const HDC hDC = MakeDC(&painter);
        callback.pFun(stream.lPort, hDC, callback.pUser);
        FreeDC(hDC);
    });
    // Drawn last, so the shapes lie over the goods and over whatever the callbacks drew.
    DrawShapes(painter, Current().vecShapes); // a callback may have set them
    // The painter must let go of the image before it is handed out.
    painter.end();
    return frame;
}

} // namespace Avlume
