#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The game's languages. Their numbers are used in save files, in addresses and in texts from the server.
ENUM(LANGUAGE, int32_t, JAPANESE, ENGLISH, FRENCH, ITALIAN, GERMAN, SPANISH, TRADITIONAL_CHINESE, SIMPLIFIED_CHINESE,
     KOREAN, BRAZILIAN_PORTUGUESE);
