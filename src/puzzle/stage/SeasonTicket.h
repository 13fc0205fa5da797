#pragma once

#include "design/events/EventSeasonPassESData.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// The ticket of the season pass that a stage of this event belongs to, if the player has it.
Shared<EventSeasonPassESData::EventSeasonPassBaseData> GetSeasonTicket(Define::Stage::EventType event);
