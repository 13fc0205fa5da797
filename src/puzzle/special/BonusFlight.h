#pragma once

#include "engine/async/Callback.h"
#include "engine/values/Vector3.h"

class PuzzleObject;

// Gives the player a special piece, which flies to the board in a high curve and replaces a plain piece.
namespace BonusFlight {

// from is in the space of the pieces. Calls arrived at the end, also without graphics or if the piece has gone.
void Send(PuzzleObject& target, Vector3 from, const Callback<>& arrived = {});

} // namespace BonusFlight
