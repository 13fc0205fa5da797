#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// How the file of a bundle is enciphered.
ENUM(CipherMode, int32_t, Strong, Fast, None);
