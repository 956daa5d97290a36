#pragma once
// The plain records that the client's libraries pass about cameras, devices and tasks.

#include <cstdint>
#include <string>
#include <vector>

namespace kestro {

using StrGUID = std::string;
using UserID = int;

namespace Alarm {
enum class AlarmType : std::int32_t { Default = 3 };
}

// What is known of a device; an empty name marks a copy that has not been filled yet.
struct CameraDeviceData
{
    std::string strDeviceName;
    std::string strAddress;
    std::string strSerialNumber; // with the firmware version the key of the capability cache
    std::string strFirmwareVersion;
    std::string strUserName;
    std::string strPassword;
    // 14, 15, 16, 19, 102, 109 video intercom; 0, 182 check the stream key themselves
    int iDeviceCategory = 0;
    int iAccessMode = 1;     // 0 direct, 1 consumer cloud, 2 forward playback only, 3 platform
    int iDeviceKind = 0;     // 47 panorama and PTZ in one
    int iDeviceClass = 0;    // 6 access-control gateway
    int iDeviceTypeCode = 0; // 603, 605 doors and locks
    int iIPTwoWayAudio = 0;
    int iAudioChannelCount = 0;
    int iFirstChannelNo = 0;
    int iVoiceChannelNo = 0;
    std::string strStreamKey; // empty: the video is not encrypted
};
using ElementDeviceData = CameraDeviceData;

struct CameraChannelData
{
    int iChannelType = 0; // 0 analog, 2 zero channel, 4 not asked for recordings, else network
    bool bCloudAudio = false;
    int iSdkChannelNo = 0;
    std::string strStreamKey;
    unsigned char abyPlayback[16] = {};
};

struct CameraInfoData
{
    std::string strAreaId;
    std::string strLogText;
    std::string strGuid;
    std::string strDeviceGuid;
    std::string strAlarmChannelGuid;
    std::string strName;
    std::string strPlatform;
    std::string strReserved;
    int iElementType = 1;
    int iChannelNo = 0;
    bool bOnline = false;
    bool bDeviceOnline = false;
    int iSmartRuleShown = -1; // 0 hidden, 1 shown
    int iPatrolMode = 0;      // 4 hides the patrol frame
    int iReserved = 0;
    bool bReserved = false;
};

struct TaskInfoData
{
    std::string strAreaId;
    std::string strLogText;
    std::string strDeviceGuid;
    std::string strCameraGuid;
    std::string strGuid;
    std::string strName;
    std::string astrReserved[3];
    int iChannelNo = 0;
    int iElementType = 61;
    bool bEnabled = true;
    bool bDeviceOnline = true;
};

struct CameraStreamData
{
    int iStreamType = 0;      // in use
    int iLastStreamType = -1; // last one that played, -1 none
    int iPlaybackStream = 1;  // 1 to 3, else automatic
    int iStreamKind = 0;      // 8: narrow speed range, no clips
    bool bAutoChange = false;
};

struct CameraAbilityData
{
    bool bAlarmOutputControl = false;
    bool bLockOperations = false;
    bool bSkyglass = false;
    std::vector<std::string> vecSkyglassChannels;
};

// The door that the user has linked to a camera. The two keys say which; the rest follows from them.
struct LinkedAccessPointData
{
    std::string strLinkKey; // of its area
    std::string strGroupName;
    std::string strPointKey;
    std::string strReserved;
    std::string strTarget; // the device that moves it
    std::string strPointName;
    std::string strDoorGuid;
};

// Which items a play window's toolbar shows, in order; by default all but the first and the fourth.
struct ToolbarStruct
{
    int aiItem[26] = {0,  1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12,
                      13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25};
    bool abShow[26] = {false, true, true, false, true, true, true, true, true, true, true, true, true,
                       true,  true, true, true,  true, true, true, true, true, true, true, true, true};
};

} // namespace kestro
