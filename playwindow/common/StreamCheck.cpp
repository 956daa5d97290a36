#include "playwindow/common/StreamCheck.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/Tools.h>
#include <Livora/Livora.h>
#include <Traitbook/Traitbook.h>

namespace KestroPlayWindow {

namespace {

enum { WrongKey = 1111 };

constexpr std::size_t uSaltLength = 32;

} // namespace

bool IsStreamKeyRefused(const kestro::ICamera& camera, const std::string& strKey)
{
    const int iLogin = camera.GetLoginHandle();
    unsigned uError = 0;
    Traitbook::NetworkCap capability;
    if (!Traitbook::ConfigCapXML::GetCheckInfoCfg(capability, uError, iLogin) || !capability.bCheckInfo)
        return false;

    Traitbook::CheckInfoCfg config;
    config.strSalt = Fundra::GuidUtil::CreateGuid();
    const std::string strLocalKey = KestroGUIToolkit::ConvertFromUnicode(QString::fromStdString(strKey));
    Livora::TargeInfo target;
    if (!Livora::SHAEncrypt(target, {config.strSalt.substr(0, uSaltLength) + strLocalKey}, 1))
        return false;
    config.strDigest = target.strText;
    Traitbook::ResponseStatus status;
    return !Traitbook::ConfigCapXML::SetCheckInfoCfg(config, status, uError, iLogin) &&
           ARVEX_DVR_GetLastError() == WrongKey;
}

} // namespace KestroPlayWindow
