#pragma once

#include "engine/async/Task.h"

// Deletes the player's account, first on the server and then on this device. Afterwards nothing is saved or sent any
// more, and the player can only quit the game.
namespace AccountDeletion {

// Deletes the account on the server. If that fails, tells the player and returns false. The account then still exists,
// but may have lost its link to another service.
Task<bool> Run();
// Deletes all data on this device. Dialogs that are shown afterwards must be loaded before.
void ClearDevice();
// Returns true if an earlier run has sent the request, but was closed before the server answered.
bool IsUnanswered();
void Forget(); // call it if the account still exists

} // namespace AccountDeletion
