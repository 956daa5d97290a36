#pragma once
// Tries keys on a stream of the consumer cloud, which it knows by the preview's session. Used on the GUI
// thread.

#include <Fundra/Singleton.h>

#include <string>

namespace Livora {

class CNubraDataMgr : public Fundra::CSingleton<CNubraDataMgr>
{
public:
    static std::string SessionOfPort(long lPort);

    bool findTackStreamNubra(const std::string& strSession); // while its preview runs
    bool createOrReset(const std::string& strSession);       // forgets the former answer
    bool connect(const std::string& strSession, const std::string& strKey, bool bReserved);
    bool wait(const std::string& strSession, int iMilliseconds); // the site's cloud answers at once
    bool isStreamKeyCorrect(const std::string& strSession);

private:
    std::string m_strAnsweredSession;
    bool m_bKeyCorrect = false;
};

} // namespace Livora
