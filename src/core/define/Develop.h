#pragma once

#include "core/Prelude.h"

// Scenes in which developers test single parts of the game.
namespace Define::Develop {

extern const List<Text> VerificationSceneName;
// True if the active scene is one of them.
bool IsVerificationSceneName();

} // namespace Define::Develop
