/*
 * Stores the stage progress of an event together with the basic fields of IEventSave.
 */
#include "save/events/EventStageSave.h"

namespace Data::User {

DESCRIBE(EventStageSave, BASE(IEventSave), FIELD(CurrentStageDispID), FIELD(LastStageDispID), FIELD(CurrentStageIndex),
         FIELD(TotalPlayNum), FIELD(StatsPlayCount), FIELD(LosePlayCount), FIELD(PlayCount));

} // namespace Data::User
