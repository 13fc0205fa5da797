#include "design/events/EventBingoData.h"
#include "events/bingo/BingoRoll.h"
#include "events/frame/EventItems.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/EventBingoSave.h"

// Won stages give tickets, and each ticket opens a space of a sheet.

namespace {

struct Bingo : ScreenEvent<&ScheduleManager::mCurrentSchedule_BingoData, &ScheduleManager::mCurrentSave_Bingo> {
    Bingo() : ScreenEvent(Type::BINGO, "Bingo", Define::Stage::EventType::Bingo) {}
    Task<> LoadIcons() const override {
        for (const auto& table : Design()->RewardTableDataList)
            EventItems::AskForIcons(EventItems::Of(table->EventBingoItemDataList));
        co_return;
    }

    // A player with tickets left isn't done.
    bool IsDone(const Reach& reached) const override { return reached.TicketNum == 0; }
    List<WinEntry> GiveRest(const Shared<Plan>& design, const Shared<Reach>& reached) const override {
        return BingoRoll::Play(*design, *reached).Won;
    }
};

const Bingo s_Event;

} // namespace
