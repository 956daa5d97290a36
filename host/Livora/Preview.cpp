/*
 * Runs a live preview of one camera at a time and offers what can be done with it: recording,
 * pictures, sound and overlays. StartPreview builds a session around the window's surface and a
 * play port, enlists it for the site's notifications and begins it; StopPreview undoes this.
 * Events come through Forward or from the preview itself, go into the session and reach the
 * observers by its callback. Most calls first put their operation to the site through Call or
 * Tell, which also fail when nothing is previewed, so the session may be used only after they
 * succeed.
 */
#include "Livora/Preview.h"

#include "Avlume/Files.h"
#include "Livora/NubraDataMgr.h"
#include "Livora/PreviewSession.h"
#include "Viewdex/Permission.h"

#include "site/Elements.h"
#include "site/Errors.h"
#include "site/SiteCamera.h"
#include "site/picture/PictureSize.h"
#include "site/picture/ScenePainter.h"

#include <algorithm>
#include <cstring>

namespace Livora {

namespace {

constexpr host::Overlays FirstOverlays{true, host::FireFrame | host::HottestPoint | host::FireFigures};

std::mutex s_sessionsMutex;
// Weak, so that the list does not keep an ended preview alive. Guarded by the mutex above.
std::vector<std::weak_ptr<PreviewSession>> s_sessions;

// What a test or the site lets a camera report goes to all previews of the camera.
void Forward(const std::string& strCameraGuid, const host::Site::Notification& notification)
{
    CPreviewObserver::Param param;
    param.iKind = notification.iKind;
    param.strText = notification.strText;
    param.bFlag = notification.bFlag;
    const int* const values = notification.aiValues;
    param.struStream = {values[0], values[1], values[2], values[3], values[4]};
    param.iErrorModule = notification.iModule;
    param.iErrorCode = notification.iCode;

    const std::lock_guard lock(s_sessionsMutex);
    // Several previews may show the same camera, so the search does not end at the first match. A
    // session that ended in the meantime locks to null and is passed over.
    for (const std::weak_ptr<PreviewSession>& each : s_sessions) {
        const std::shared_ptr<PreviewSession> session = each.lock();
        if (session && session->GetSource().strGuid == strCameraGuid)
            session->Post(param);
    }
}

void Enlist(const std::shared_ptr<PreviewSession>& pSession)
{
    // Set at each start, always to the same function, so repeating it does no harm.
    host::Site::Instance().SetNotificationSink(Forward);
    const std::lock_guard lock(s_sessionsMutex);
    // Ended sessions are cleared out here, which keeps the list from growing with every start.
    std::erase_if(s_sessions, [](const auto& session) { return session.expired(); });
    s_sessions.push_back(pSession);
}

// Over the cloud the streams have numbers of their own. 100 stands for what is set for the camera.
StreamChoice ChooseStream(const std::string& strGuid, CBasePreview::StreamType iStreamType,
                          const QSize& window)
{
    // With automatic change on, the window's size picks the stream and the flag is set in the
    // choice. Otherwise the stored number goes through the switch below like a number from the
    // caller. An unknown camera gets the default settings.
    if (iStreamType == 100) {
        const auto camera = host::Site::Instance().FindCamera(host::Elements::Instance().CameraOf(strGuid));
        const kestro::CameraStreamData stream =
            camera ? camera->GetStreamSettings() : kestro::CameraStreamData();
        if (stream.bAutoChange)
            return {StreamForWindow(window), true};
        iStreamType = stream.iStreamType;
    }
    // 12, 10 and 11 become 0, 1 and 2. Other numbers are forced into that range: 7 becomes 2 and
    // -1 becomes 0.
    switch (iStreamType) {
    case 12:
        return {0};
    case 10:
        return {1};
    case 11:
        return {2};
    default:
        return {std::clamp(iStreamType, 0, 2)};
    }
}

} // namespace

int CRealStreamWrapper::GetHeader(void* pBuffer, int iLength) const
{
    // The rest of the 40 bytes is zero. A length of 10 copies the four letters and six zeros, a
    // longer one than 40 stops at 40, and a negative one copies nothing.
    const char header[40] = "MJPG";
    const int length = std::clamp(iLength, 0, static_cast<int>(sizeof(header)));
    std::memcpy(pBuffer, header, static_cast<std::size_t>(length));
    return length;
}

struct CBasePreview::Private
{
    std::shared_ptr<PreviewSession> session; // while something is previewed
    // One port object serves all sessions of this preview, so callbacks and shapes can be handed
    // to it while nothing plays.
    const std::shared_ptr<Avlume::PlayPort> port = std::make_shared<Avlume::PlayPort>(FirstOverlays);
    StreamType lastRealStreamType = 0; // of a session that has ended
    bool sound = false;
    unsigned short volume = 32767;
    std::string snapshotPath;

    // For operations that need the camera's answer. Without a session it fails with NothingPlays
    // and the site is not asked.
    bool Call(const char* szOperation, const std::string& strArguments = {}) const
    {
        return session ? host::Site::Instance().Call(szOperation, session->GetSource().strGuid, strArguments)
                       : host::Fail(host::NothingPlays);
    }

    // For what ends something, or only draws: nobody waits for the camera.
    bool Tell(const char* szOperation, const std::string& strArguments = {}) const
    {
        return session ? host::Site::Instance().Tell(szOperation, session->GetSource().strGuid, strArguments)
                       : host::Fail(host::NothingPlays);
    }

    // Uses the session unchecked, so call it only after Call or Tell succeeded or the session was
    // tested.
    host::Camera Camera() const
    {
        host::Camera camera;
        host::Site::Instance().GetCamera(session->GetSource().strGuid, camera);
        return camera;
    }
};

CBasePreview::CBasePreview() : m_p(std::make_unique<Private>()) {}

CBasePreview::~CBasePreview()
{
    // The session's callback points to this object, so the session has to be stopped before the
    // members go.
    StopPreview();
}

bool CBasePreview::StartPreview(HWND hWnd, StreamType iStreamType, int iPollingType, bool)
{
    // The former preview ends first, even if the new one is then refused.
    StopPreview();
    const std::string guid = ElementGuid();
    if (guid.empty())
        return host::Fail(host::NothingPlays);
    const std::string arguments = std::to_string(iStreamType) + "," + std::to_string(iPollingType);
    if (!host::Site::Instance().Tell("StartPreview", guid, arguments))
        return false;

    std::unique_ptr<Avlume::VideoSurface> surface = Avlume::VideoSurface::Create(hWnd);
    // The size must be read before the surface is moved into the session below. Without a surface
    // the size is empty.
    const StreamChoice stream = ChooseStream(guid, iStreamType, surface ? surface->PictureSize() : QSize());
    m_p->port->Open(guid);
    m_p->session = std::make_shared<PreviewSession>(
        PreviewSession::Source{guid, ElementName()}, stream, std::move(surface), m_p->port,
        [this](const CPreviewObserver::Param& param) {
            NotifyObservers([&param](CPreviewObserver& observer) { observer.UpdatePreview(param); });
        });
    // Enlisted before it begins, so that notifications arriving during the start find the session.
    Enlist(m_p->session);
    PreviewSession::Begin(m_p->session);
    return true;
}

void CBasePreview::StopPreview()
{
    // The member is emptied first: IsPreview is false from here on and a repeated call returns at
    // once. The local pointer keeps the session alive to the end of the function.
    const std::shared_ptr<PreviewSession> session = std::exchange(m_p->session, nullptr);
    if (!session)
        return;
    host::Site::Instance().Tell("StopPreview", session->GetSource().strGuid);
    // Saved for GetLastStreamTypeOfRealStream, which has no session to ask afterwards.
    m_p->lastRealStreamType = session->StreamType();
    m_p->sound = false;
    // The session works with the port, so it stops before the port closes.
    session->Stop();
    m_p->port->Close();
}

bool CBasePreview::IsPreview() const
{
    return m_p->session != nullptr;
}

void CBasePreview::SetStreamType(StreamType iStreamType, bool)
{
    if (!m_p->Call("SetStreamType", std::to_string(iStreamType)))
        return;
    // Chooses anew with the present picture size, which matters only when the camera's setting
    // follows the window.
    m_p->session->SetStream(
        ChooseStream(m_p->session->GetSource().strGuid, iStreamType, m_p->session->PictureSize()));
}

CBasePreview::StreamType CBasePreview::GetLastStreamTypeOfRealStream() const
{
    return m_p->session ? m_p->session->StreamType() : m_p->lastRealStreamType;
}

void CBasePreview::Display(bool bShow)
{
    if (m_p->session)
        m_p->session->Display(bShow);
}

void CBasePreview::RefreshPlay() {} // the next frame comes at once

void CBasePreview::ClearAllBuffer()
{
    if (m_p->session)
        m_p->session->ClearPicture();
}

long CBasePreview::GetPlayPort() const
{
    return m_p->port->Number();
}

bool CBasePreview::GetPictureSize(int& iWidth, int& iHeight) const
{
    if (!m_p->session || !m_p->session->HasPicture())
        return false;
    // Computed from the camera and the stream in use, not measured on a frame. Before the first
    // picture the call fails and leaves both values alone.
    const QSize size =
        host::PictureSizeOf(m_p->session->GetSource().strGuid, StreamPictureSize(m_p->session->StreamType()));
    iWidth = size.width();
    iHeight = size.height();
    return true;
}

bool CBasePreview::GetPreviewFlag() const
{
    return m_p->session && m_p->session->HasPicture();
}

QImage CBasePreview::LastFrame() const
{
    return m_p->session ? m_p->session->LastFrame() : QImage();
}

bool CBasePreview::StartRecord()
{
    if (!m_p->Call("StartRecord"))
        return false;
    // A running recording goes on and counts as success; it is not begun again.
    if (IsRecord())
        return true;
    m_p->session->FollowSize(); // else it would come a moment too late for the recording
    return m_p->session->StartRecord();
}

bool CBasePreview::StopRecord()
{
    // Tell fails without a session, so the right side never meets a null pointer.
    return m_p->Tell("StopRecord") && m_p->session->StopRecord();
}

bool CBasePreview::IsRecord() const
{
    return m_p->session && m_p->session->IsRecord();
}

bool CBasePreview::Snapshot()
{
    if (!m_p->Call("Snapshot"))
        return false;
    if (!m_p->session->HasPicture())
        return host::Fail(host::NothingPlays);
    const PreviewSession::Source& source = m_p->session->GetSource();
    const std::string path = Avlume::NewPicturePath(source.strName);
    // The picture is painted afresh for the present moment in the size of stream 0, whichever
    // stream the preview shows.
    const QSize size = host::PictureSizeOf(source.strGuid, StreamPictureSize(0));
    if (!Avlume::SavePicture(host::PaintCamera(source.strGuid, host::Scene::Now(), size), path))
        return false;
    // Kept only once the file is saved, so a failed snapshot leaves the former path.
    m_p->snapshotPath = path;
    return true;
}

std::string CBasePreview::GetLastSnapshotPath() const
{
    return m_p->snapshotPath;
}

void CBasePreview::SetLastSnapshotPath(const std::string& strPath)
{
    m_p->snapshotPath = strPath;
}

bool CBasePreview::OpenSound()
{
    if (!m_p->Tell("OpenSound"))
        return false;
    // exchange returns the old state, so the event goes out only on a real change. Opening twice
    // posts it once.
    if (!std::exchange(m_p->sound, true))
        m_p->session->Post(CPreviewObserver::SOUND_OPENED);
    return true;
}

bool CBasePreview::CloseSound()
{
    if (!m_p->Tell("CloseSound"))
        return false;
    if (std::exchange(m_p->sound, false))
        m_p->session->Post(CPreviewObserver::SOUND_CLOSED);
    return true;
}

bool CBasePreview::IsOpenSound() const
{
    return m_p->sound;
}

bool CBasePreview::SetVolume(unsigned short usVolume)
{
    if (!m_p->Tell("SetVolume", std::to_string(usVolume)))
        return false;
    // Stored only when the site accepts it, so GetVolume keeps the last accepted value.
    m_p->volume = usVolume;
    return true;
}

unsigned short CBasePreview::GetVolume() const
{
    return m_p->volume;
}

bool CBasePreview::SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom)
{
    // Only the drawing changes, so the site is not told. A preview has to run nevertheless.
    if (!m_p->session)
        return host::Fail(host::NothingPlays);
    m_p->port->SetDisplayRegion(fLeft, fTop, fRight, fBottom);
    return true;
}

bool CBasePreview::SetRegion(const std::vector<Avlume::Sharp>& vecShapes, int)
{
    m_p->port->SetShapes(vecShapes);
    return true;
}

bool CBasePreview::RegisterDrawFun(DrawFun pFun, void* pUser)
{
    m_p->port->SetCallback(pFun, pUser);
    return true;
}

bool CBasePreview::SetEnableShowShieldedArea(bool bShow, int)
{
    if (!m_p->Tell("SetEnableShowShieldedArea", std::to_string(bShow)))
        return false;
    // A camera without a mask is turned down before permissions matter, so the error says that
    // there is nothing to show.
    const host::Camera camera = m_p->Camera();
    if (camera.privacyMask.isEmpty())
        return host::Fail(host::NotOffered);
    using Permission = Viewdex::CPermissionManager;
    // Only uncovering needs the permission. Covering the area again is open to everyone.
    if (bShow && !host::Site::Instance().IsAllowed(Permission::CameraResource, Permission::UnmaskedPlayback,
                                                   camera.strGuid))
        return host::Fail(host::NotPermitted);
    host::Overlays overlays = m_p->port->Overlays();
    overlays.bMasked = !bShow;
    m_p->port->SetOverlays(overlays);
    return true;
}

bool CBasePreview::SetFirePointInfo(int iMask, bool bShow)
{
    if (!m_p->Tell("SetFirePointInfo", std::to_string(iMask) + "," + std::to_string(bShow)))
        return false;
    if (m_p->Camera().heat.metres.isEmpty())
        return host::Fail(host::NotOffered);
    host::Overlays overlays = m_p->port->Overlays();
    // Only the bits in iMask change: showing 4 on top of 3 gives 7, and hiding 1 from 7 gives 6.
    overlays.iFireInformation =
        bShow ? overlays.iFireInformation | iMask : overlays.iFireInformation & ~iMask;
    m_p->port->SetOverlays(overlays);
    return true;
}

void CBasePreview::SetDeviceIsSkyglass(bool bSkyglass)
{
    m_p->port->SetDeviceIsSkyglass(bSkyglass);
}

std::string CBasePreview::GetNubraSession() const
{
    host::Device device;
    // The session is tested first because Camera uses it unchecked. A missing device or another
    // access mode gives an empty text.
    const bool bCloud = m_p->session &&
                        host::Site::Instance().GetDevice(m_p->Camera().strDeviceGuid, device) &&
                        device.data.iAccessMode == host::CloudAccess;
    return bCloud ? CNubraDataMgr::SessionOfPort(m_p->port->Number()) : std::string();
}

std::string CBasePreview::GetNubraStreamGUID() const
{
    // A session text that is not empty proves that a preview runs, so the pointer may be used.
    return GetNubraSession().empty() ? std::string() : m_p->session->GetSource().strGuid;
}

bool CBasePreview::OpenShowRegion()
{
    return m_p->Call("OpenShowRegion") && m_p->port->ShowHeatRules(true);
}

bool CBasePreview::CloseShowRegion()
{
    // Already hidden is a success, even when nothing is previewed and Tell would fail.
    if (!m_p->port->Overlays().bHeatRules)
        return true;
    return m_p->Tell("CloseShowRegion") && m_p->port->ShowHeatRules(false);
}

bool CBasePreview::RegisterThermometricDataFun(long, ThermometricDataFun pFun, void* pUser)
{
    // A null function skips the site altogether, so a callback can be removed after the preview
    // has ended.
    if (pFun && !m_p->Call("RegisterThermometricDataFun")) // taking it off cannot fail
        return false;
    m_p->port->SetThermometricCallback(pFun, pUser);
    return true;
}

bool CBasePreview::RegisterGoodsInfoDataFun(long, GoodsInfoDataFun pFun, void* pUser)
{
    // Here the site hears of the removal too, as "0", but its answer counts only when a function
    // is set.
    if (!m_p->Tell("RegisterGoodsInfoDataFun", pFun ? "1" : "0") && pFun) // taking it off cannot fail
        return false;
    m_p->port->SetGoodsCallback(pFun, pUser);
    return true;
}

bool CBasePreview::GetTemperatureData(Avlume::TemperatureData& data, int, int, float fX, float fY)
{
    // Fail yields false, so the port is not asked unless a preview runs.
    return (m_p->session || host::Fail(host::NothingPlays)) && m_p->port->GetTemperatureData(data, fX, fY);
}

bool CBasePreview::OpenSmartRule(bool bOpen)
{
    if (!m_p->Tell("OpenSmartRule", std::to_string(bOpen)))
        return false;
    // The overlays are read, changed in one field and set as a whole, which keeps the other
    // settings.
    host::Overlays overlays = m_p->port->Overlays();
    overlays.bSmartRule = bOpen;
    m_p->port->SetOverlays(overlays);
    return true;
}

bool CBasePreview::SetEnableShowWasteGasInfo(bool bShow, int)
{
    if (!m_p->Tell("SetEnableShowWasteGasInfo", std::to_string(bShow)))
        return false;
    // Refused before the overlays are touched, so a camera that does not measure gas keeps its
    // picture as it was.
    if (!host::MeasuresExhaustGas(m_p->Camera()))
        return host::Fail(host::NotOffered);
    host::Overlays overlays = m_p->port->Overlays();
    overlays.bExhaustGas = bShow;
    m_p->port->SetOverlays(overlays);
    return true;
}

} // namespace Livora
