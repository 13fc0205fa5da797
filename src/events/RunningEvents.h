#pragma once

#include "core/Prelude.h"

namespace Define::Stage {
enum class EventType : int32_t;
enum class StageType : int32_t;
} // namespace Define::Stage

// Information about running events for the stages that count for them.
namespace RunningEvents {

// Returns the id of the event's data, or null if no such event is running.
Nullable<int32_t> DataIdOf(Define::Stage::EventType event);
// True if the player has got everything that the event gives for its tokens.
bool IsCompleted(Define::Stage::EventType event);
// How often its stages were played since its statistics were last reset; -1 if there is no such event, or if it has no
// stages of its own.
int32_t PlayCountOf(Define::Stage::EventType event);
// Counts a play for the star ranking and the eating contest. They have a counter each for Normal, for EndContents,
// which is the master quest, and for all other types.
void CountPlay(Define::Stage::StageType type);

} // namespace RunningEvents
