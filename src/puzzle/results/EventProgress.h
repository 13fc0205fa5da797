#pragma once

#include "core/Prelude.h"

struct WinParamter;
namespace Data::User {
class EventCoopMonsterBattleESSave;
class EventStageSave;
} // namespace Data::User
namespace Define::Stage {
enum class EventType : int32_t;
}

// How a won stage moves the running events on. Events without a save are left alone. Nothing here saves.
namespace EventProgress {

// The event whose stages count for the player, or none.
Shared<Data::User::EventStageSave> SaveOf(Define::Stage::EventType event);
// The battle of four players that the stage counts for, or none.
Shared<Data::User::EventCoopMonsterBattleESSave> Battle();

bool IsToken(int32_t itemid);                                        // of an event, not an item to keep
void AddRewardTokens(WinParamter& win, int32_t itemid, int32_t num); // which the stage gives besides its board
int32_t BoardTokens(const WinParamter& win);                         // the first plays of a stage may count twice

void RaisePowerUp();                   // wins in a row make the player stronger
void AddBoardPoints(WinParamter& win); // tokens, tickets, pickaxes: what the event collects
void AddAgain(int32_t points);         // the same once more, for jewels
void CountPlay();
void AdvanceEmergencyQuest();
void AdvanceStage(); // to the event's next one, and the mission of a battle

} // namespace EventProgress
