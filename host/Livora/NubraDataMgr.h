#pragma once
// Streams of the consumer cloud. The site's cloud carries no keys: no session is ever found or connected.

#include <Fundra/Singleton.h>

#include <string>

namespace Livora {

class CNubraDataMgr : public Fundra::CSingleton<CNubraDataMgr>
{
public:
    bool findTackStreamNubra(const std::string& strSession);
    bool createOrReset(const std::string& strSession);
    bool connect(const std::string& strSession, const std::string& strKey, bool bReserved);
    bool wait(const std::string& strSession, int iMilliseconds);
    bool isStreamKeyCorrect(const std::string& strSession);
};

} // namespace Livora
