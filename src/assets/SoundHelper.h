#pragma once

#include "core/Prelude.h"

// The addresses of sounds that stories name by number.
namespace SoundHelper {

Text SE_IdToAddress(int32_t _id);
Text BGM_IdToAddress(int32_t _id);

} // namespace SoundHelper
