#pragma once
// Listens to a microphone of the site. Nothing is heard: its level is reported, and it can be recorded.

#include "kestro/Elements.h"

#include <Fundra/Observers.h>

#include <memory>
#include <string>

namespace Livora {

class CAudioPreviewObserver : public kestro::IBaseObserver
{
public:
    enum Kind {
        STARTED = 0,
        STOPPED = 1,
        RECORD_STARTED = 2,
        RECORD_FILE_FINISHED = 3, // the text is the file's path
        DISK_FULL = 5,
        STREAM_LOST = 7,
        CONNECT_FAILED = 8, // no start follows
        PLAYING = 9,        // also when a lost stream is back
        PLAY_ERROR = 10,
        SOUND_OPENED = 11, // these two are left to the library's users
        SOUND_CLOSED = 12
    };

    struct Param
    {
        int iKind = STOPPED;
        std::string strGuid = {};
        std::string strText = {};
        int iErrorModule = 4;
        int iErrorCode = 0;
    };

    virtual void UpdatePreviewStat(const Param& param) = 0; // on the preview's thread
};

// Used on the GUI thread. When the stop returns, all has been told and no callback runs.
class CAudioPreview : public Fundra::CObserverableWrap<CAudioPreview, CAudioPreviewObserver>
{
public:
    using DBCallback = void (*)(float* pfLevel, void* pUser); // 0 to 100, 25 times a second

    virtual ~CAudioPreview();

    void RegistDBCallback(DBCallback pfnLevel, void* pUser); // for the next start
    bool StartAudioPreview();
    void StopAudioPreview();
    bool IsAudioPreview() const { return m_pSession != nullptr; }

    bool StartAudioRecord();
    void StopAudioRecord(); // the file is complete on return
    bool IsAudioRecord() const;

    float GetVolume() const { return m_fVolume; } // 0 to 1
    bool SetVolume(float fVolume);

protected:
    CAudioPreview();

    kestro::IAudioInput* m_pInput = nullptr;

private:
    class Session;

    bool Call(const char* szOperation) const;

    std::unique_ptr<Session> m_pSession;
    DBCallback m_pfnLevel = nullptr;
    void* m_pUser = nullptr;
    float m_fVolume = 0.5F;
};

class PreviewIAudio : public CAudioPreview
{
public:
    // The input must live until another one, or none, is set.
    void SetParam(kestro::IAudioInput* pInput) { m_pInput = pInput; }
    kestro::IAudioInput* GetIAudioInput() const { return m_pInput; }
};

} // namespace Livora

using Livora::CAudioPreviewObserver; // signals carry CAudioPreviewObserver::Param under this name
