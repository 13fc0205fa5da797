#pragma once

#include "core/Prelude.h"

namespace Define::IslandTutorialData {
enum class Id : int32_t;
}
namespace Define::ActionLog {
enum class STEP : int32_t;
}

// Sends an analytics record when a player meets a kind of event for the first time.
namespace FirstSight {

void Tell(Define::IslandTutorialData::Id event, Define::ActionLog::STEP step);

} // namespace FirstSight
