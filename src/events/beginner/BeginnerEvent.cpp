#include "design/events/EventBeginnerEventData.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/EventBeginnerEventSave.h"

// A series of easy stages for new players, each with a gift.

namespace {

struct BeginnerEvent
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_BeginnerEventData, &ScheduleManager::mCurrentSave_BeginnerEvent> {
    BeginnerEvent() : ScreenEvent(Type::BEGINNEREVENT, "BeginnerEvent", Define::Stage::EventType::BeginnerEvent) {}
};

const BeginnerEvent s_Event;

} // namespace
