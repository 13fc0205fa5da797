#pragma once

#include "engine/objects/RectTransform.h"

class StageFrame;

// Where a monster stands, the displays of the rush lie smaller beside it, until it has left.
namespace RushRoom {

void Make(const Ref<RectTransform>& rush, const Ref<StageFrame>& frame, const Component& monster);
void GiveBack(const Ref<RectTransform>& rush);

} // namespace RushRoom
