#pragma once
// The client's playback library: searches for recordings and tags, and plays them.

#include "Replora/Playback.h"
#include "Replora/PlaybackFile.h"
#include "Replora/Records.h"
#include "Replora/Search.h"
