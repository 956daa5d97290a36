#pragma once
// A talk over the Corvo platform: its stream, the microphone that feeds it and the speaker that plays it.

#include <memory>
#include <string>

namespace Livora {
class CEStreamCtrl;
class CVoiceCapture;
class CVoicePlay;
} // namespace Livora

namespace KestroPlayWindow {

class CCorvoVoiceTalkMgr
{
public:
    CCorvoVoiceTalkMgr();
    ~CCorvoVoiceTalkMgr();

    bool Init(); // before each start; ends a talk that still runs
    void Release();

    bool startVoiceTalk(const std::string& strDevice); // goes on without a microphone
    bool stopVoiceTalk(); // false: the platform refused; microphone and speaker are off all the same
    bool IsStarted() const { return m_bStarted; }

    bool SetVoiceTalkCallBack(long lHandle);
    // On the stream's thread.
    static int VoiceDataPlayBack(const unsigned char* pData, unsigned uLength, void* pUser);

private:
    std::unique_ptr<Livora::CVoiceCapture> m_pVoiceCapture;
    std::unique_ptr<Livora::CVoicePlay> m_pVoicePlay;
    std::unique_ptr<Livora::CEStreamCtrl> m_pEStreamCtrl; // goes first: its thread uses the speaker
    long m_lStreamHandle = -1;
    bool m_bStarted = false;
};

} // namespace KestroPlayWindow
