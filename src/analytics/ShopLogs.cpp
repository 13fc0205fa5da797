/*
 * Sends the records about adverts and sale offers. An advert gives two: SendAdvertOffer when it
 * starts or is refused, then SendAdvertEnd by way of SendAdvertWatch or SendAdvertRefused. The
 * stage and event come from the save's log fields, play_id and media_id from ActionLogManager, and
 * the media and spending segments from UiHooks, which ConnectAdverts and ConnectShop must have
 * filled in before.
 */
#include "analytics/ShopLogs.h"

#include "analytics/ActionLogManager.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "ui/dialogs/UiHooks.h"

namespace ActionLog {

// plays is used twice: as the field ad_play and as the flag that sends the record at once. With
// false it waits for the record made by SendAdvertRefused.
void SendAdvertOffer(int32_t type, bool plays) {
    const Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
    const Ref<ActionLogManager> manager = ActionLogManager::Instance();
    // Only queued after a refusal, since the record about the end follows at once and sends both.
    Send_advert_offers({.media = UiHooks::AdvertMedia(),
                        .play_id = manager->playid,
                        .media_id = manager->mediaid,
                        .ad_play = plays,
                        .type = type,
                        .stage_type = logs.mLastStageType,
                        .ev_id = logs.mLastEventID,
                        .stage_id = logs.GetLastStageID()},
                       plays);
}

// All ends of an advert meet here, so that their records have the same fields. end is 0 for
// refused, 1 for watched and 2 for aborted.
static void SendAdvertEnd(int32_t end, int32_t type, int32_t count, int32_t jewels) {
    // 5 jewels give kind 2 and amount 5; none give kind -1 and amount 0.
    constexpr int32_t Nothing = -1, Jewels = 2;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    const Ref<ActionLogManager> manager = ActionLogManager::Instance();
    // The names are bound by position, so they must keep the order of the pair made in
    // ConnectShop.
    const auto [chargeRank, arppuRank] = UiHooks::SpendingSegments();
    Send_advert_watches({.watch = end,
                         .watch_count = count,
                         .media = UiHooks::AdvertMedia(),
                         .play_id = manager->playid,
                         .media_id = manager->mediaid,
                         .stage_type = logs.mLastStageType,
                         .ev_id = logs.mLastEventID,
                         .stage_id = logs.GetLastStageID(),
                         .today_ply = data->mActRecord->GetProgressPlayCnt(1),
                         .type = type,
                         .kind = jewels > 0 ? Jewels : Nothing,
                         .amount = jewels,
                         .started = logs.mTotalPlayDays,
                         .charge_rank = chargeRank,
                         .arppu_rank = arppuRank,
                         .charge_value = data->mActRecord->GetPurchaseAmount(30, false)});
}

void SendAdvertWatch(int32_t type, bool isWatched, int32_t count, int32_t jewels) {
    constexpr int32_t Watched = 1, Aborted = 2;
    SendAdvertEnd(isWatched ? Watched : Aborted, type, count, jewels);
}

// A refused advert gives no jewels, so kind is Nothing.
void SendAdvertRefused(int32_t type, int32_t count) {
    constexpr int32_t Refused = 0;
    SendAdvertEnd(Refused, type, count, 0);
}

// Has neither play_id nor media_id, so ActionLogManager isn't needed here.
void SendSaleDialog(int32_t offerId, bool isBought, int32_t place) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    const auto [chargeRank, arppuRank] = UiHooks::SpendingSegments();
    Send_sale_dialog({.sale_id = offerId,
                      .result = isBought,
                      .place = place,
                      .stage_type = logs.mLastStageType,
                      .ev_id = logs.mLastEventID,
                      .stage_id = logs.GetLastStageID(),
                      .started = logs.mTotalPlayDays,
                      .charge_rank = chargeRank,
                      .charge_value = data->mActRecord->GetPurchaseAmount(30, false),
                      .arppu_rank = arppuRank});
}

} // namespace ActionLog
