#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace Data::User {
class EventCoopMonsterBattleESSave;
class EventRankingSave;
} // namespace Data::User

// Sends the queued records of one kind, the oldest first. What is not accepted stays for the next time. None lasts
// longer than some seconds against a server that doesn't answer.
namespace FinishPosts {

// What waits afterwards: nothing, or in contests only older ones; what the server may never take; or what it hasn't
// heard of. That will still count, so nothing is settled without it.
enum class Rest : uint8_t { None, Refused, Unheard };

enum class Contest { SpRanking, GrunbelRace, EatingContest };
Task<Rest> PostContest(Contest contest, Shared<Data::User::EventRankingSave> save);
Task<Rest> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save);
Task<Rest> PostMasterQuest(); // those of rankings that are over are dropped

// The player's level, which friends see. What can't be told now is owed: the home sends it.
struct Level {
    int32_t Stage = 0, MasterQuest = 0;
    bool IsDue = false;
};
Level NoteLevel(); // before the save
void SendLevel(const Level& level);

} // namespace FinishPosts
