#pragma once

#include "engine/async/Task.h"
#include "server/ApiCall.h"

// Asks the server for the log-in bonuses and notes in GetLoginBonus() which of them the home has to show. It grants
// nothing. What can't be fetched keeps its last state.
engine::Task<> FetchLoginBonuses();

// Its steps, for the home, which asks anew on each day.
namespace LoginBonusFetch {

using tavro_App_API::CallOptions;

engine::Task<bool> AskForDue(bool isAtTitle);              // false without an answer
engine::Task<> AskForBeginners(CallOptions options = {});  // how far the player is with the days of beginners
engine::Task<> AskForIndividual(CallOptions options = {}); // the same for the bonuses that the player has begun

} // namespace LoginBonusFetch
