#include "design/events/EventPopularityVoteData.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/PopularityVoteEventSave.h"

// Players vote for companions, with tickets from the day's missions.

namespace {

struct Vote : ScreenEvent<&ScheduleManager::mCurrentSchedule_PopularityVoteData,
                          &ScheduleManager::mCurrentSave_PopularityVote> {
    Vote() : ScreenEvent(Type::POPULARITY_VOTE, "PomvelRanking") {}

    // All designs use the same dialogs.
    Text AddressOf(const char* dialog) const override { return Text(Name) + dialog; }
};

const Vote s_Event;

} // namespace
