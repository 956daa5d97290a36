#include "Livora/Livora.h"

#include "Avlume/Files.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Errors.h"

namespace Livora {

void InitLivora(kestro::IAbstractSMSManager*, kestro::ILocalDataManager* pLocalDataManager)
{
    Avlume::UseLocalData(pLocalDataManager);
}

void UninitLivora()
{
    Avlume::UseLocalData(nullptr);
}

int SHAEncrypt(TargeInfo& target, const SourceInfo& source, int iMode)
{
    if (iMode != 1 || source.strText.empty())
        return 0;
    target.strText = host::DigestKey(source.strText);
    return 1;
}

bool CNubraDataMgr::findTackStreamNubra(const std::string&)
{
    return false;
}

bool CNubraDataMgr::createOrReset(const std::string&)
{
    return host::Fail(host::NotOffered);
}

bool CNubraDataMgr::connect(const std::string&, const std::string&, bool)
{
    return host::Fail(host::NotOffered);
}

bool CNubraDataMgr::wait(const std::string&, int)
{
    return host::Fail(host::NotOffered);
}

bool CNubraDataMgr::isStreamKeyCorrect(const std::string&)
{
    return false;
}

} // namespace Livora
