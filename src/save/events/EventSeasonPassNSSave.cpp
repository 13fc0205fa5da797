/*
 * Stores ScheduleId along with the season pass's fields and takes the play count from PlayedStage.
 */
#include "save/events/EventSeasonPassNSSave.h"

#include "save/puzzle/PlayedStage.h"

namespace Data::User {

DESCRIBE(EventSeasonPassNSSave, FIELD(ScheduleId), BASE(EventSeasonPassESSave));

int32_t EventSeasonPassNSSave::GetPuzzlePlayCount() const { return PlayedStage::PlayCount(); }

} // namespace Data::User
