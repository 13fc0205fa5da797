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

// Updates the running events after a won stage. Events without a save are ignored. These functions don't save.
namespace EventProgress {

// Returns the save of an event with its own stages, or null.
Shared<Data::User::EventStageSave> SaveOf(Define::Stage::EventType event);
// Returns the co-op battle for which the stage counts, or null.
Shared<Data::User::EventCoopMonsterBattleESSave> Battle();

// True for event tokens, which aren't kept as items.
bool IsToken(int32_t itemid);
void AddRewardTokens(WinParamter& win, int32_t itemid, int32_t num); // adds the tokens from the stage's rewards
// Returns the tokens from the board, which count twice in the first plays of some stages.
int32_t BoardTokens(const WinParamter& win);

void RaisePowerUp();                   // raises the player's power-up level after enough wins in a row
void AddBoardPoints(WinParamter& win); // adds what the current event collects: tokens, tickets or pickaxes
void AddAgain(int32_t points);         // adds the same points again, after the player has paid for them
void CountPlay();
void AdvanceEmergencyQuest();
void AdvanceStage(); // moves on to the event's next stage, and updates the mission of a battle

} // namespace EventProgress
