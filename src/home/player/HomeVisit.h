#pragma once

#include "engine/describe/Enum.h"
#include "home/HomeGame.h"

// Visits to the islands of other players. The player's own game isn't saved during a visit:
//     if (co_await HomeVisit::Go(friendId, HomeVisit::VisitType::FriendPop)) CloseAll();
namespace HomeVisit {

// The screen from which the visit started, for the analytics.
ENUM(VisitType, int32_t, None, FriendPop, PlayerInfoPop);

// Returns false if that island can't be loaded or shown. Calls "begins" once it is loaded, before the island changes,
// so that the caller can close its screen.
Task<bool> Go(Text friendId, VisitType type, Callback<> begins = {});
void Return(HomeGame& home);
void Abort(); // for a home that is destroyed during a visit

} // namespace HomeVisit
