#include "popups/puzzle/HeartChance.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "app/StageContext.h"
#include "core/define/Ad.h"
#include "engine/async/Reply.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Ad::UseType;
using Define::Stage::StageType;

constexpr int32_t OfferInShop = 1050;
constexpr int32_t Watched = 1, ForAHeart = 2; // in the record

} // namespace

bool HeartChance::IsOffered() {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const StageType type = GetStageContext().mStageType;
    return items.LifeCount() < 1 && !items.IsInfinityLifeEnable() &&
           (type == StageType::Normal || type == StageType::EndContents) && UiHooks::IsOfferOnSale(OfferInShop);
}

Task<bool> HeartChance::Watch() {
    const Reply<bool> watched;
    UiHooks::PlayAdvert(UseType::FreeHeart, watched);
    if (!co_await watched.Get()) co_return false;

    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mAd->UpdateViewCountDay();
    data->mAd->GotFreeHeart();
    data->SaveViewedAdCount();
    const Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    const Ref<ActionLogManager> manager = ActionLogManager::Instance();
    const auto [chargeRank, arppuRank] = UiHooks::SpendingSegments();
    ActionLog::Send_advert_watches({.watch = Watched,
                                    .watch_count = data->mAd->GetViewCountDay_FreeHeart(),
                                    .media = UiHooks::AdvertMedia(),
                                    .play_id = manager->playid,
                                    .media_id = manager->mediaid,
                                    .stage_type = logs.mLastStageType,
                                    .ev_id = logs.mLastEventID,
                                    .stage_id = logs.GetLastStageID(),
                                    .today_ply = data->mActRecord->GetProgressPlayCnt(1),
                                    .type = ForAHeart,
                                    .kind = -1,
                                    .amount = 0,
                                    .started = logs.mTotalPlayDays,
                                    .charge_rank = chargeRank,
                                    .arppu_rank = arppuRank,
                                    .charge_value = data->mActRecord->GetPurchaseAmount(30, false)});
    co_return true;
}
