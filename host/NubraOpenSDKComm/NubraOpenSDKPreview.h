#pragma once
// Two-way audio over the consumer cloud, within the session of a live picture. On the GUI thread.

#include <map>
#include <string>

namespace NubraOpenSDKComm {

class CNubraOpenSDKPreview
{
public:
    bool StartVoiceTalk(const std::string& strSession, const std::string& strSerialNumber, int iChannel);
    // The camera's previews then report that the voice stream has ended.
    bool StopVoiceTalk(const std::string& strSession);

private:
    struct Talk
    {
        int iHandle = -1;
        std::string strCameraGuid;
    };

    std::map<std::string, Talk> m_mapTalks; // by session
};

} // namespace NubraOpenSDKComm
