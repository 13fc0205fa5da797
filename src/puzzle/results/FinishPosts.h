#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace Data::User {
class EventCoopMonsterBattleESSave;
class EventRankingSave;
} // namespace Data::User

// Sends the queued records of one kind, the oldest first. What is not accepted stays for the next time. Each gives true
// when nothing waits any more; that of contests also when only older ones do, which the server may never take. None
// lasts longer than some seconds against a server that doesn't answer.
namespace FinishPosts {

enum class Contest { SpRanking, GrunbelRace, EatingContest };
Task<bool> PostContest(Contest contest, Shared<Data::User::EventRankingSave> save);
Task<bool> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save);
Task<bool> PostMasterQuest(); // those of rankings that are over are dropped

// The player's level, which friends see. What can't be told now is owed: the home sends it.
struct Level {
    int32_t Stage = 0, MasterQuest = 0;
    bool IsDue = false;
};
Level NoteLevel(); // before the save
void SendLevel(const Level& level);

} // namespace FinishPosts
