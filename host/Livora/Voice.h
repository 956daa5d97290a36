#pragma once
// Two-way audio over the Corvo platform: its stream, the microphone and the speaker. All are silent.

#include <atomic>
#include <string>
#include <thread>

namespace Livora {

// Holds one stream, which ends with it at the latest. On the GUI thread.
class CEStreamCtrl
{
public:
    using VoiceDataFun = int (*)(const unsigned char* pData, unsigned uLength, void* pUser);

    ~CEStreamCtrl();

    bool InitVoiceTalkServe();
    long StartGetVoiceTalkStream(const std::string& strDevice); // a camera's platform text; -1 on failure
    bool StartVoiceTalk(long lHandle);
    bool SetVoiceTalkCallBack(long lHandle, VoiceDataFun pFun, void* pUser); // on the stream's own thread
    long GetVoiceTalkCallBackHandle(long lHandle); // for the microphone; -1 on failure
    bool StopVoiceTalk(long lHandle);

private:
    bool IsOpen(long lHandle) const;
    bool Call(const char* szOperation, long lHandle) const;
    void Close();

    std::string m_strDeviceGuid; // empty without a stream
    int m_iTalk = -1;
    std::jthread m_thread;
};

class CVoiceCapture
{
public:
    bool startCaptureVoice(long lHandle);
    void stopCaptureVoice();
};

class CVoicePlay
{
public:
    bool initPlayHandle();
    int processVoiceData(const unsigned char* pData, unsigned uLength); // from any thread; 1: played
    void stopPlayVoice();

private:
    std::atomic<bool> m_bOpen = false;
};

} // namespace Livora
