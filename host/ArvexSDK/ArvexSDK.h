#pragma once
// The device SDK: its error store, the configurations of devices,
// and its records, which go to the device as they lie in memory.

#include "ArvexSDK/Configuration.h"
#include "ArvexSDK/Records.h"
#include "ArvexSDK/Thermometry.h"
#include "ArvexSDK/VoiceCom.h"

// Of the calling thread; a call that succeeds leaves both.
unsigned ARVEX_DVR_GetLastError();
bool ARVEX_DVR_GetLastErrorModelCode(int& iModelCode, int& iDeviceError); // -1: none
