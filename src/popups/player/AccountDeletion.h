#pragma once

#include "engine/async/Task.h"

// Ends the player's account, first on the server and then on this device. From then on nothing of it is written or
// sent, and the player can only leave the game.
namespace AccountDeletion {

// False when the server has not done it, of which the player has heard. Then nothing has changed.
Task<bool> Run();
// Dialogs that are still to be shown must be loaded before it.
void ClearDevice();
// An earlier run has asked for it, but ended before it heard the answer.
bool IsUnanswered();
void Forget(); // the account still exists

} // namespace AccountDeletion
