#pragma once

#include "core/Prelude.h"

// Scenes in which developers try out single parts of the game.
namespace Define::Develop {

extern const List<Text> VerificationSceneName;
// Whether the active scene is one of them.
bool IsVerificationSceneName();

} // namespace Define::Develop
