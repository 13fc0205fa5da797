#pragma once

#include "engine/async/Task.h"

// What the server is told before a stage that counts for others too, such as a ranking. Its answers stand in
// GetStageContext() until the stage ends.
namespace StageSessions {

// Opens those that the chosen stage needs. False when a running ranking has no place for this play, so that its points
// would get lost: then the stage should not begin. Without the server it is played all the same, after a few seconds,
// but doesn't count: so each play asks anew.
Task<bool> Open();

// Friends see what the player is doing.
void TellActivity();

} // namespace StageSessions
