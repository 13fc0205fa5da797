#include "core/define/Item.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/frame/EventItems.h"
#include "events/frame/ScreenEvent.h"
#include "events/seasonpass/PassLevels.h"
#include "save/events/EventSeasonPassNSSave.h"

// Tokens from stages raise a level, and each level has presents. The first kind of season has its own stages, the
// second counts the city's.

namespace {

using Stages = Define::Stage::EventType;

void AskForIcons(const EventSeasonPassESData& design) {
    for (const auto& table : design.SeasonPassRewardTableDataList)
        EventItems::AskForIcons(EventItems::Of(table->EventSeasonPassItemDataList));
}

// Gives the presents of all levels. If another season is running, tokens from elsewhere are kept for it.
List<WinEntry> GivePresents(PassLevels levels, Define::Item::Id token, bool hasNext) {
    if (!hasNext) levels.TakeTokens(token);
    levels.Reach();
    return levels.TakeAll();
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
    List<WinEntry> GiveRest(const Shared<Plan>& design, const Shared<Reach>& reached) const override {
        return GivePresents({design, reached}, Define::Item::Id::SeasonPassESEventToken, Reached() != nullptr);
    }
};

struct SeasonPassNS
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SeasonPassNSData, &ScheduleManager::mCurrentSave_SeasonPassNS> {
    SeasonPassNS() : ScreenEvent(Type::SEASONPASS_NS, "SeasonPassNS", Stages::SeasonPassNS) {}
    Task<> LoadIcons() const override {
        AskForIcons(*Design());
        co_return;
    }
    List<WinEntry> GiveRest(const Shared<Plan>& design, const Shared<Reach>& reached) const override {
        return GivePresents({design, reached}, Define::Item::Id::SeasonPassNSEventToken, Reached() != nullptr);
    }
};

const SeasonPassES s_First;
const SeasonPassNS s_Second;

} // namespace
