#pragma once

#include "engine/describe/Enum.h"
#include "home/HomeGame.h"

// The player visits the island of somebody else. Until he is back nothing of his is saved.
//     if (co_await HomeVisit::Go(friendId, HomeVisit::VisitType::FriendPop)) CloseAll();
namespace HomeVisit {

// What led there, for the analytics.
ENUM(VisitType, int32_t, None, FriendPop, PlayerInfoPop);

// False when that island can't be had; then nothing has changed.
Task<bool> Go(Text friendId, VisitType type);
void Return(HomeGame& home);

} // namespace HomeVisit
