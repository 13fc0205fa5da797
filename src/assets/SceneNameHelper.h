#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

ENUM(SceneNameEnum, int32_t, GameStateMain = 1, RebootScene, TitleScene, TransitionScene, PuzzleScene, CityScene,
     CollectionScene, ItemScene, FriendScene, DebugScene, DownloadScene, StageEditorScene, AnimationScene);

// Converts between scenes and their names. An unknown scene gives an empty text, and an unknown name 0.
namespace SceneNameHelper {

Text GetFullName(SceneNameEnum scene);
Text GetShortName(SceneNameEnum scene);
SceneNameEnum ConvertFromFull(const Text& name);
// "Assets/Scenes/TitleScene.scene"
SceneNameEnum ConvertFromPath(const Text& path);

} // namespace SceneNameHelper
