#pragma once
// Interfaces and records that all libraries of the client share.

#include "kestro/Elements.h"
#include "kestro/LocalData.h"
#include "kestro/Records.h"
