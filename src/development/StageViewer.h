#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Opens a stage without the rest of the game, to be played with the mouse:
//     build/tavro --show=PuzzleScene --stage=12
// Stages of other cities have their numbers from 2001 or 6001 on, and those of no city their own ones. It has no
// displays: a won stage leads to the next one, and a lost one begins again.
namespace StageViewer {

inline constexpr std::string_view SceneName = "PuzzleScene";

// Gives the root of what it has made, or none when the stage can't be loaded.
Task<Ref<SceneObject>> Show(int32_t stage);
bool IsOpen(); // since then

Task<> Play(int32_t stage);

// Opens the dialog before the stage, as the home does:
//     build/tavro --show=StagePlayPopup --stage=12
Task<> Offer(int32_t stage);

} // namespace StageViewer
