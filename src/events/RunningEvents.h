#pragma once

#include "core/Prelude.h"

namespace Define::Stage {
enum class EventType : int32_t;
enum class StageType : int32_t;
} // namespace Define::Stage

// The running events, seen from the stages that are played for them.
namespace RunningEvents {

// The id under which the event's data stand; none when there is no such event now.
Nullable<int32_t> DataIdOf(Define::Stage::EventType event);
// The player has all that the event gives for its tokens.
bool IsCompleted(Define::Stage::EventType event);
// How often its stages were played since its statistics were last reset; -1 without one.
int32_t PlayCountOf(Define::Stage::EventType event);
// Counts a play for the events that rank players by them. EndContents is the master quest; types other than that and
// Normal count as one.
void CountPlay(Define::Stage::StageType type);

} // namespace RunningEvents
