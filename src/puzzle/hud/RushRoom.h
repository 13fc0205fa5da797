#pragma once

#include "engine/objects/RectTransform.h"

class StageFrame;

// Moves the HUD of the rush aside and makes it smaller while a monster is shown.
namespace RushRoom {

void Make(const Ref<RectTransform>& rush, const Ref<StageFrame>& frame, const Component& monster);
void GiveBack(const Ref<RectTransform>& rush);

} // namespace RushRoom
