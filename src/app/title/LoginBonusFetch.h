#pragma once

#include "engine/async/Task.h"

// Asks the server for the log-in bonuses and notes in GetLoginBonus() which of them the home has to show. It grants
// nothing. What can't be fetched keeps its last state.
engine::Task<> FetchLoginBonuses();

// Its steps, for the home, which asks anew on each day.
namespace LoginBonusFetch {

engine::Task<> AskForDue(bool isAtTitle);
engine::Task<> AskForBeginners();  // how far the player is with the days of beginners
engine::Task<> AskForIndividual(); // the same for the bonuses that the player has begun

} // namespace LoginBonusFetch
