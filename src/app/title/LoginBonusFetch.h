#pragma once

#include "engine/async/Task.h"

// Asks the server for the log-in bonuses and notes in GetLoginBonus() which of them the home has to show. It grants
// nothing. What can't be fetched keeps its last state.
engine::Task<> FetchLoginBonuses();
