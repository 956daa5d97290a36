#pragma once
// Configurations of devices: blocks of bytes, each with a command that reads it and one that writes it. A
// device refuses commands that it does not know, and blocks of another size than the command's.

#include "ArvexSDK/Records.h"

enum ARVEX_DVR_COMMAND : unsigned {
    ARVEX_DVR_GET_TIME = 118, // of the whole device: any channel will do
    ARVEX_DVR_SET_HEAD_POSITION = 292,
    ARVEX_DVR_GET_HEAD_POSITION = 293,
    ARVEX_DVR_SET_ZERO_ZOOM = 1106,
    ARVEX_DVR_GET_ZERO_ZOOM = 1107,
    ARVEX_DVR_GET_FISHEYE_MOUNT = 3211,
    ARVEX_DVR_SET_FISHEYE_MOUNT = 3212,
    ARVEX_DVR_GET_TRACK = 3228,
    ARVEX_DVR_SET_TRACK = 3229,
    ARVEX_DVR_GET_ALARM_OUTPUT = 6771,
    ARVEX_DVR_SET_ALARM_OUTPUT = 6772,
};

bool ARVEX_DVR_GetDVRConfig(int iLogin, unsigned uCommand, int iChannel, void* pBuffer, unsigned uSize,
                            unsigned& uReturned);
bool ARVEX_DVR_SetDVRConfig(int iLogin, unsigned uCommand, int iChannel, const void* pBuffer, unsigned uSize);

// What a standard configuration is exchanged in. The condition names the channel.
struct ARVEX_DVR_STD_CONFIG
{
    const std::int32_t* pChannel = nullptr;
    const void* pInput = nullptr; // written
    unsigned uInputSize = 0;
    void* pOutput = nullptr; // read
    unsigned uOutputSize = 0;
};

bool ARVEX_DVR_GetSTDConfig(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONFIG& config);
bool ARVEX_DVR_SetSTDConfig(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONFIG& config);

// The number that the device's HTTP API gives to a channel of the SDK.
// Negative when there is no such channel.
int ARVEX_DVR_SDKChannelToKaplet(int iLogin, int iChannel, int iChannelKind);
