#pragma once
// Two-way audio with a device. The site's devices are silent: the callback never gets anything.

using ARVEX_DVR_VoiceDataCallback = void (*)(int iHandle, const unsigned char* pData, unsigned uLength,
                                             void* pUser);

// The talk's handle, -1 on failure.
int ARVEX_DVR_StartVoiceCom_V30(int iLogin, int iVoiceChannel, int iUnencoded,
                                ARVEX_DVR_VoiceDataCallback pCallback, void* pUser);
bool ARVEX_DVR_StopVoiceCom(int iHandle);
