#pragma once

#include "engine/async/Task.h"
#include "social/PlayerInfoData.h"

// What players see of each other.
//     const Shared<PlayerInfoData> info = co_await PlayerProfiles::Fetch(id);
namespace PlayerProfiles {

constexpr int32_t FirstShownVersion = 2100; // older games don't tell enough

Shared<PlayerInfoData> OfPlayer();
// None without an answer. Whoever is known already is not asked for again.
Task<Shared<PlayerInfoData>> Fetch(Text friendId, bool isQuiet = false);
Shared<PlayerInfoData> FindKnown(const Text& friendId);                 // or none; the server is not asked
void SetState(const Text& friendId, PlayerInfoData::PlayerState state); // of one who is known
void Forget();                                                          // all of them, so that they are asked for anew

bool IsBot(const Text& friendId);

} // namespace PlayerProfiles
