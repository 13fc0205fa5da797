#pragma once

#include "engine/async/Task.h"

class PopupBase;

// The player's cat beside the dialogs around a stage. Where there is none, it has always just done what it should.
namespace StagePlayCat {

void Enter(const Ref<PopupBase>& dialog);
void Leave();
Task<> WaitUntilHere();
void Step(bool isAside); // out of the light, and back with a cheer
void Rejoice();          // at what chance has brought
void Celebrate();        // a won stage

} // namespace StagePlayCat
