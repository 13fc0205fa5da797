#pragma once

#include "engine/async/Task.h"
#include "social/PlayerInfoData.h"

// The players' profiles, which other players can see.
//     const Shared<PlayerInfoData> info = co_await PlayerProfiles::Fetch(id);
namespace PlayerProfiles {

constexpr int32_t FirstShownVersion = 2100; // earlier versions of the game don't send enough data

Shared<PlayerInfoData> OfPlayer();
// Returns a player's profile, or null after a failure. Each profile is requested only once, until Forget() is called.
Task<Shared<PlayerInfoData>> Fetch(Text friendId, bool isQuiet = false);
// Returns null if the profile isn't known; sends no request.
Shared<PlayerInfoData> FindKnown(const Text& friendId);
void SetState(const Text& friendId, PlayerInfoData::PlayerState state); // changes a known profile
// Forgets all profiles, so that they are requested again.
void Forget();

bool IsBot(const Text& friendId);

} // namespace PlayerProfiles
