/*
 * Keeps the running talks and the listening channels in one process-wide State, and turns them
 * into captions for a camera. The public calls take the State's mutex before they touch either
 * container. BeginTalk hands out the handle that EndTalk and DeviceOfTalk look up later, and the
 * site's emptied signal clears talks and listening alike.
 */
#include "site/Voices.h"

#include <map>
#include <mutex>
#include <set>

namespace host {

namespace {

// Marks a talk with the whole device, which Captions shows on each of its cameras.
constexpr int EveryCamera = 0;

struct Talk
{
    std::string strDeviceGuid;
    int iVoiceChannel = 0;
    int iCameraChannel = EveryCamera;
};

struct State
{
    std::mutex mutex;
    std::map<int, Talk> talks;                       // by handle
    std::set<std::pair<std::string, int>> listening; // device and channel
    // Not reset when the site is emptied, so a handle from before cannot hit a talk begun
    // afterwards.
    int iNextHandle = 0;

    State()
    {
        // With no receiver given, the lambda runs in the thread that emits the signal, hence the
        // lock. The captured pointer stays good because the one State is static.
        QObject::connect(&Site::Instance(), &Site::emptied, [this] {
            const std::lock_guard lock(mutex);
            talks.clear();
            listening.clear();
        });
    }
};

State& TheState()
{
    static State state;
    return state;
}

} // namespace

int Voices::BeginTalk(const std::string& strDeviceGuid, int iVoiceChannel)
{
    Device device;
    Site::Instance().GetDevice(strDeviceGuid, device);
    const int first = device.data.iVoiceChannelNo;
    // Maps a voice channel to a camera channel. With voice channels from 30 and cameras from 1,
    // voice channel 31 gives 31 - 30 + 1 = 2. A lower channel, or a device whose first voice
    // channel is 0, means every camera.
    const int camera = first != 0 && iVoiceChannel >= first
                           ? iVoiceChannel - first + device.data.iFirstChannelNo
                           : EveryCamera;
    // Locked only after the site has answered, so the mutex is not held during a call into Site,
    // whose emptied handler takes it too.
    State& state = TheState();
    const std::lock_guard lock(state.mutex);
    state.talks[state.iNextHandle] = {strDeviceGuid, iVoiceChannel, camera};
    return state.iNextHandle++;
}

void Voices::EndTalk(int iHandle)
{
    const std::lock_guard lock(TheState().mutex);
    // An unknown handle, or one ended before, changes nothing.
    TheState().talks.erase(iHandle);
}

std::string Voices::DeviceOfTalk(int iHandle)
{
    const std::lock_guard lock(TheState().mutex);
    const auto talk = TheState().talks.find(iHandle);
    return talk == TheState().talks.end() ? std::string() : talk->second.strDeviceGuid;
}

int Voices::CountTalks()
{
    const std::lock_guard lock(TheState().mutex);
    return static_cast<int>(TheState().talks.size());
}

void Voices::SetListening(const std::string& strDeviceGuid, int iChannel, bool bListening)
{
    // Requests are not counted: after switching on twice, switching off once ends the listening.
    const std::lock_guard lock(TheState().mutex);
    if (bListening)
        TheState().listening.emplace(strDeviceGuid, iChannel);
    else
        TheState().listening.erase({strDeviceGuid, iChannel});
}

bool Voices::IsListening(const std::string& strDeviceGuid, int iChannel)
{
    const std::lock_guard lock(TheState().mutex);
    return TheState().listening.contains({strDeviceGuid, iChannel});
}

QStringList Voices::Captions(const Camera& camera)
{
    State& state = TheState();
    const std::lock_guard lock(state.mutex);
    QStringList captions;
    // Talks appear in the order they began, since handles only grow; listening comes last.
    for (const auto& [handle, talk] : state.talks)
        if (talk.strDeviceGuid == camera.strDeviceGuid &&
            (talk.iCameraChannel == EveryCamera || talk.iCameraChannel == camera.iChannel))
            captions << QString("Talk, channel %1").arg(talk.iVoiceChannel);
    if (state.listening.contains({camera.strDeviceGuid, camera.iChannel}))
        captions << "Listening";
    return captions;
}

} // namespace host
