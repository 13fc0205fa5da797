/*
 * Hands out the reward stored for an island event and puts the next one in its place. Take() reads
 * the current reward with Offered(), gives and reports it, and then lets Rearm() replace the saved
 * entry. Offered() must come first, because afterwards it would return the next reward.
 */
#include "puzzle/results/TapEventGain.h"

#include "analytics/IslandLogs.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventRewardData.h"
#include "puzzle/results/Gains.h"
#include "save/UserData.h"
#include "save/island/Island.h"

using Event = IslandTapEventData::TapEventInfo;

namespace {

// Sets the time of the next reward. Setting back the device's clock doesn't make it available earlier.
void Rearm(const Event& event) {
    Data::User::Island& island = *Data::UserData::Instance()->mIsland;
    const int64_t now = DateTimeUtil::NowSeconds();
    const int64_t next = island.GetTapEventRecoverTime(event.id), last = island.GetTapEventTapTime(event.id);
    // Normally the wait starts now. If now is before the saved times, it starts at the later of
    // them: with next at 1000, now at 700 and a wait of 600, the new time is 1600, not 1300.
    const int64_t from = now < next || now < last ? std::max(last, next) : now;
    const auto renewed = New<Data::User::Island::TapEventData>();
    renewed->Id = event.id;
    renewed->TapTime = now;
    renewed->NextTapTime = from + event.revivalsec;
    const Shared<IslandTapEventRewardData> rewards = GetTables().IslandTapEventRewardMasterData;
    if (const auto reward = rewards ? rewards->GetRewarItem(event.id) : nullptr) {
        renewed->ItemId = reward->itemid;
        renewed->ItemNum = reward->itemnum;
        renewed->Rare = reward->itemrare;
    }
    island.ChangeTapEvent(renewed);
}

} // namespace

WinEntry TapEventGain::Offered(int32_t eventId) {
    const Data::User::Island& island = *Data::UserData::Instance()->mIsland;
    return {.ItemId = island.GetTapEventItemID(eventId),
            .Num = island.GetTapEventItemCount(eventId),
            .Rarity = island.GetTapEventItemRare(eventId)};
}

WinEntry TapEventGain::Take(const Event& event, int32_t how, bool isPlaying) {
    const WinEntry item = Offered(event.id);
    // An event without an item is still reported and rearmed below.
    if (item.ItemId > 0) Gains::Give(item.ItemId, item.Num, Gains::GET_SPOT::TAP_EVENT, event.id, isPlaying);
    ActionLog::Send_tap_event_receive({.tap_event_id = event.id, .tap_event_type = event.eventtype, .type = how});
    Rearm(event);
    return item;
}
