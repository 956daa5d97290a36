/*
 * Turns a play port's number into a session text and back into the camera that the port plays,
 * then tries stream keys on that camera. createOrReset forgets the last answer, connect asks the
 * camera and keeps its verdict, and isStreamKeyCorrect reads that verdict for the same session.
 */
#include "Livora/NubraDataMgr.h"

#include "Avlume/PlayPort.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Site.h"

#include <cstdlib>

namespace Livora {

namespace {

constexpr std::string_view SessionPrefix = "session-";

std::shared_ptr<kestro::ICamera> CameraOf(const std::string& strSession)
{
    // "session-12" finds port 12. Text without the prefix finds no camera.
    const auto pPort = strSession.starts_with(SessionPrefix)
                           ? Avlume::PlayPort::Find(std::atol(strSession.c_str() + SessionPrefix.size()))
                           : nullptr;
    return pPort ? host::Site::Instance().FindCamera(pPort->CameraGuid()) : nullptr;
}

} // namespace

std::string CNubraDataMgr::SessionOfPort(long lPort)
{
    return std::string(SessionPrefix) + std::to_string(lPort);
}

bool CNubraDataMgr::findTackStreamNubra(const std::string& strSession)
{
    return CameraOf(strSession) != nullptr;
}

bool CNubraDataMgr::createOrReset(const std::string& strSession)
{
    m_strAnsweredSession.clear();
    return findTackStreamNubra(strSession) || host::Fail(host::NothingPlays);
}

bool CNubraDataMgr::connect(const std::string& strSession, const std::string& strKey, bool)
{
    const auto pCamera = CameraOf(strSession);
    if (!pCamera)
        return host::Fail(host::NothingPlays);
    if (!host::Site::Instance().Call("ConnectNubra", pCamera->GetGuid()) ||
        !host::Elements::Instance().Reach(pCamera->GetGuid()))
        return false;
    // A wrong key still counts as connected; isStreamKeyCorrect tells the difference.
    m_strAnsweredSession = strSession;
    m_bKeyCorrect = pCamera->CheckStreamKey(strKey);
    return true;
}

bool CNubraDataMgr::wait(const std::string& strSession, int)
{
    // The empty text is ruled out, since it would match what a reset leaves behind.
    return !strSession.empty() && strSession == m_strAnsweredSession;
}

bool CNubraDataMgr::isStreamKeyCorrect(const std::string& strSession)
{
    return wait(strSession, 0) && m_bKeyCorrect;
}

} // namespace Livora
