#pragma once

#include "design/events/EventSeasonPassESData.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// Returns the data of the season pass to which this event belongs, or null if the player hasn't bought its ticket.
Shared<EventSeasonPassESData::EventSeasonPassBaseData> GetSeasonTicket(Define::Stage::EventType event);
