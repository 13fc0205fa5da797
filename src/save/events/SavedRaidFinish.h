#pragma once

#include "core/Prelude.h"

namespace Data::User {

// A stage won for a monster battle or the search event, which the server has not accepted yet.
struct PostRaidPuzzleFinishRequest {
    Text PuzzleSessionID;
    Text ScheduleId;
    int32_t Score = 0;
    int32_t StageID = 0;
    DESCRIBED(PostRaidPuzzleFinishRequest);
};

} // namespace Data::User
