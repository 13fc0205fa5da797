#pragma once

#include "engine/async/Task.h"
#include "server/ApiCall.h"

// Requests the log-in bonuses from the server, and notes in GetLoginBonus() which of them the home screen has to show.
// Grants no bonus. After a failed request, the last known state remains.
engine::Task<> FetchLoginBonuses();

// The single steps, which the home screen repeats every day.
namespace LoginBonusFetch {

using tavro_App_API::CallOptions;

engine::Task<bool> AskForDue(bool isAtTitle);              // returns false without a response
engine::Task<> AskForBeginners(CallOptions options = {});  // the player's progress in the beginners' bonus
engine::Task<> AskForIndividual(CallOptions options = {}); // the progress of the individual bonuses that have started

} // namespace LoginBonusFetch
