#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Opens a stage without the rest of the game, so that it can be played with the mouse:
//     build/tavro --show=PuzzleScene --stage=12
// The stages of other cities are numbered from 2001 or 6001 on. Stages without a city have the number of their
// definition. There is no dialog at the end: after a win the next stage follows, and after a defeat the same stage
// starts again.
namespace StageViewer {

inline constexpr std::string_view SceneName = "PuzzleScene";

// Returns the root of the created objects, or null if the stage can't be loaded.
Task<Ref<SceneObject>> Show(int32_t stage);
bool IsOpen(); // true after Show() was called

Task<> Play(int32_t stage);

// Opens the dialog that offers a stage, as the home screen does:
//     build/tavro --show=StagePlayPopup --stage=12
Task<> Offer(int32_t stage);

} // namespace StageViewer
