#pragma once
// The client's multimedia library: shapes over pictures, local recordings, conversion, the picture surface.

#include "Avlume/AVIConverter.h"
#include "Avlume/PlayBase.h"
#include "Avlume/PlayLocalFile.h"
#include "Avlume/Sharp.h"
#include "Avlume/VideoSurface.h"
