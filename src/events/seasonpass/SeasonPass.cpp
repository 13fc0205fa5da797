#include "core/define/Item.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/frame/EventItems.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/EventSeasonPassNSSave.h"

// Tokens from stages raise a level, and each level has presents. The first kind of season has its own stages, the
// second counts the city's.

namespace {

using Stages = Define::Stage::EventType;

void AskForIcons(const EventSeasonPassESData& design) {
    for (const auto& table : design.SeasonPassRewardTableDataList)
        EventItems::AskForIcons(EventItems::Of(table->EventSeasonPassItemDataList));
}

struct SeasonPassES
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SeasonPassESData, &ScheduleManager::mCurrentSave_SeasonPassES> {
    SeasonPassES() : ScreenEvent(Type::SEASONPASS_ES, "SeasonPass", Stages::SeasonPassES) {}
    Task<> LoadIcons() const override {
        AskForIcons(*Design());
        co_return;
    }
    // A player who is waiting for a ticket isn't done.
    bool IsDone(const Reach& reached) const override { return !reached.CheckTransaction(); }
};

struct SeasonPassNS
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SeasonPassNSData, &ScheduleManager::mCurrentSave_SeasonPassNS> {
    SeasonPassNS() : ScreenEvent(Type::SEASONPASS_NS, "SeasonPassNS", Stages::SeasonPassNS) {}
    Task<> LoadIcons() const override {
        AskForIcons(*Design());
        co_return;
    }
};

const SeasonPassES s_First;
const SeasonPassNS s_Second;

} // namespace
