/*
 * Stores a finish request with all four of its fields.
 */
#include "save/events/SavedRaidFinish.h"

namespace Data::User {

DESCRIBE(PostRaidPuzzleFinishRequest, FIELD(PuzzleSessionID), FIELD(ScheduleId), FIELD(Score), FIELD(StageID));

} // namespace Data::User
