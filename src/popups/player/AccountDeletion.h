#pragma once

#include "engine/async/Task.h"

// Ends the player's account, on the server and on this device. From then on nothing of it is written or sent, and the
// player can only leave the game.
namespace AccountDeletion {

// False when the server has not done it, of which the player has heard. Then nothing has changed.
Task<bool> Run();
// An earlier run has asked for it, but ended before it heard the answer.
bool IsUnanswered();
void Forget(); // the account still exists

} // namespace AccountDeletion
