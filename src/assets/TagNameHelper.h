#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The tags of scene objects, a bit for each.
ENUM(TagNameEnum, int32_t, Untagged = 1, Respawn = 2, Finish = 4, EditorOnly = 8, MainCamera = 16, Player = 32,
     GameController = 64, HiddenObject = 128, HiddenObjectController = 256, HiddenGameManager = 512,
     HiddenPosition = 1024, MapData = 2048, Path = 4096, HiddenEvent = 8192, LimitedPhotograph = 16384, CityMob = 32768,
     Landmark = 65536);

// Converts between tags and their names. An unknown tag gives an empty text, and an unknown name 0.
namespace TagNameHelper {

Text GetTagName(TagNameEnum tag);
TagNameEnum Convert(const Text& name);

} // namespace TagNameHelper
