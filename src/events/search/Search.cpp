/*
 * Connects the digging event to the general event schedule. When an event begins, the player
 * receives the first pickaxes; the other methods report them, decide whether anything is left to
 * do, and exchange the remaining ones through the rules in Ruins. The number of pickaxes belongs
 * to the player's items, not to the event's save, so an old event and a new one share it.
 */
#include "analytics/EventLogs.h"
#include "events/EventPoints.h"
#include "events/frame/ScreenEvent.h"
#include "events/search/Ruins.h"
#include "save/events/EventSaves.h"

// Players dig up sleeping stone cats together with their friends. The city's stages give the pickaxes.

namespace {

struct Search
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SearchEventData, &ScheduleManager::mCurrentSave_SearchEvent> {
    Search() : ScreenEvent(Type::SEARCHEVENT, "SearchEvent", Define::Stage::EventType::SearchEvent) {}

    void Begin() const override {
        Data::User::Item& items = *Data::UserData::Instance()->mItem;
        const bool isOwed = Data::UserData::Instance()->mEventSaves->IsOwed(Kind);
        // If IsOwed() is true, leftover pickaxes are added: 5 to start with and 3 left give 8.
        // Otherwise the old number is replaced.
        const int32_t pickaxes = Design()->BaseData->PickaxeStartCount + (isOwed ? items.SearchEventFreePickaxe() : 0);
        items.SetSearchEventFreePickaxe(pickaxes);
        Reached()->TotalGetPickaxeCount = pickaxes;
    }
    void Welcome() const override {
        if (Data::UserData::Instance()->mItem->SearchEventFreePickaxe() < 1) return;
        ActionLog::Send_event_point_search(EventPoints::DescribeStart<ActionLog::ActionLog_event_point_search>(
                                               *Reached(), Define::Item::Id::SearchEventFreePickaxe),
                                           false);
        ActionLog::SendStack();
    }
    bool IsDone(const Reach& reached) const override {
        return reached.GotHonorItem || Data::UserData::Instance()->mItem->SearchEventFreePickaxe() < 1;
    }
    // If the next event has begun, the pickaxes are used there.
    List<WinEntry> GiveRest(const Shared<Plan>& design, const Shared<Reach>& reached) const override {
        // An event whose exchange has been made gives nothing again.
        if (reached->IsEventEnd || (Reached() && Reached()->Has(Reach::FlagBit::WatchedStartPopup))) return {};
        const Ruins::Swap swap = Ruins(design, reached).End();
        return swap.Num > 0 ? List<WinEntry>{{.ItemId = swap.Id, .Num = swap.Num}} : List<WinEntry>();
    }
};

const Search s_Event;

} // namespace
