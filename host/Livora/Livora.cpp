/*
 * Connects the library to the client's local data manager and makes key digests.
 */
#include "Livora/Livora.h"

#include "Avlume/Files.h"

#include "ArvexSDK/DeviceCall.h"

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
    // Other modes and an empty text give 0 and leave target untouched.
    if (iMode != 1 || source.strText.empty())
        return 0;
    target.strText = host::DigestKey(source.strText);
    return 1;
}

} // namespace Livora
