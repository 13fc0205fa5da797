#pragma once

#include "engine/async/Callback.h"
#include "engine/values/Vector3.h"

class PuzzleObject;

// A gift for the player: a special piece flies to the board in a high curve, and takes the place of a plain one.
namespace BonusFlight {

// From a place in the space of the pieces. The handler comes when the piece changes, with a picture or without.
void Send(PuzzleObject& target, Vector3 from, const Callback<>& arrived = {});

} // namespace BonusFlight
