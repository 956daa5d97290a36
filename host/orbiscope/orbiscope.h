#pragma once
// The client's fisheye library: straight views of a circular picture, and the choice of their layout.

#include "orbiscope/FishEyeModeFrame.h"
#include "orbiscope/FisheyeWindow.h"
#include "orbiscope/Records.h"
