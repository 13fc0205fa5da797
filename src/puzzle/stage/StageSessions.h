#pragma once

#include "engine/async/Task.h"

// Registers a play with the server before the start of a stage that counts in rankings or battles. The responses are
// stored in GetStageContext() until the stage ends.
namespace StageSessions {

// Opens the sessions for the chosen stage. Returns false if a running ranking doesn't accept this play, so that its
// points would be lost: the stage should not start then. If the server doesn't respond within a few seconds, the stage
// can be played, but doesn't count. Each play tries again.
Task<bool> Open();

// Tells the server what the player is doing, so that friends can see it.
void TellActivity();

} // namespace StageSessions
