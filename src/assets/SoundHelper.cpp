/*
 * Builds addresses by putting the number into the format for effects or music.
 */
#include "assets/SoundHelper.h"

#include "core/define/Sound.h"
#include "engine/text/Format.h"

Text SoundHelper::SE_IdToAddress(int32_t _id) { return Format(Define::Sound::SEADDRESS_FORMAT, _id); }
Text SoundHelper::BGM_IdToAddress(int32_t _id) { return Format(Define::Sound::BGMADDRESS_FORMAT, _id); }
