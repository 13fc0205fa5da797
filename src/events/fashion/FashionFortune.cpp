#include "analytics/EventLogs.h"
#include "design/events/EventFashionFortuneData.h"
#include "events/EventPoints.h"
#include "events/fashion/FashionChests.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSaves.h"

// Players open boxes in grandmother's attic, some of which contain clothes. The boxes cost buttons, which the city's
// stages give.

namespace {

struct FashionFortune : ScreenEvent<&ScheduleManager::mCurrentSchedule_FashionFortuneData,
                                    &ScheduleManager::mCurrentSave_FashionFortune> {
    FashionFortune() : ScreenEvent(Type::FASHIONFORTUNE, "FashionFortune", Define::Stage::EventType::FashionFortune) {}

    void Begin() const override {
        Data::User::Item& items = *Data::UserData::Instance()->mItem;
        const bool isOwed = Data::UserData::Instance()->mEventSaves->IsOwed(Kind);
        const int32_t points = Design()->BaseData->FortunePointStartNum + (isOwed ? items.FashionFortunePoint() : 0);
        items.SetFashionFortunePoint(points);
        items.SetFashionFortuneKey(0);
        items.SetFashionFortuneLoupe(0);
        Reached()->TotalGetFortunePointCount = points;
    }
    void Welcome() const override {
        if (Data::UserData::Instance()->mItem->FashionFortunePoint() < 1) return;
        ActionLog::Send_event_point_fashion(EventPoints::DescribeStart<ActionLog::ActionLog_event_point_fashion>(
                                                *Reached(), Define::Item::Id::FashionFortunePoint),
                                            false);
        ActionLog::SendStack();
    }
    // Opens the boxes that the player can pay for. If the next event has begun, the buttons are used there.
    List<WinEntry> GiveRest(const Shared<Plan>& design, const Shared<Reach>& reached) const override {
        if (Reached() && Reached()->Has(Reach::FlagBit::WatchedStartPopup)) return {};
        const FashionChests chests(design, reached);
        List<WinEntry> won = chests.CanOpenRest() ? chests.OpenRest() : List<WinEntry>();
        if (chests.IsHonorDue()) won.AddAll(chests.TakeHonor());
        return won;
    }
};

const FashionFortune s_Event;

} // namespace
