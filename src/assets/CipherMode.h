#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The encryption of a bundle's file.
ENUM(CipherMode, int32_t, Strong, Fast, None);
