#pragma once

#include "engine/async/Task.h"

class PopupBase;

// Animates the player's cat beside the dialogs around a stage. Without a cat, these do nothing, and waits return at
// once.
namespace StagePlayCat {

void Enter(const Ref<PopupBase>& dialog);
void Leave();
Task<> WaitUntilHere();
void Step(bool isAside); // hides the cat, or brings it back with a cheer
void Rejoice();          // the cat is happy about an extra prize
void Celebrate();        // the cat celebrates a won stage

} // namespace StagePlayCat
