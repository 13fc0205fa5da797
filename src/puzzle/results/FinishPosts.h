#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace Data::User {
class EventCoopMonsterBattleESSave;
class EventRankingSave;
} // namespace Data::User

// Sends the queued records of one kind to the server, the oldest first. Records that aren't accepted stay in the queue.
// If the server doesn't respond, this gives up after a few seconds.
namespace FinishPosts {

// What is left in the queue. None: nothing, or in contests only older records. Refused: records that the server may
// never accept. Unheard: records that haven't reached the server; they will still count, so nothing may be settled
// without them.
enum class Rest : uint8_t { None, Refused, Unheard };

enum class Contest { SpRanking, GrunbelRace, EatingContest };
Task<Rest> PostContest(Contest contest, Shared<Data::User::EventRankingSave> save);
Task<Rest> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save);
Task<Rest> PostMasterQuest(); // drops the records of rankings that have ended

// The player's level, which friends can see. If it can't be sent now, the home screen sends it later.
struct Level {
    int32_t Stage = 0, MasterQuest = 0;
    bool IsDue = false;
};
Level NoteLevel(); // call it before saving
void SendLevel(const Level& level);

} // namespace FinishPosts
