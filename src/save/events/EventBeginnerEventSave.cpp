/*
 * Registers the fields that EventStageSave stores, with none added for this event.
 */
#include "save/events/EventBeginnerEventSave.h"

namespace Data::User {

DESCRIBE(EventBeginnerEventSave, BASE(EventStageSave));

} // namespace Data::User
