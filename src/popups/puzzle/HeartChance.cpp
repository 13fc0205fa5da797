/*
 * Decides whether a player may earn a heart by watching an advert, and waits for the outcome of
 * the advert.
 */
#include "popups/puzzle/HeartChance.h"

#include "analytics/ShopLogs.h"
#include "core/define/Ad.h"
#include "engine/async/Reply.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "session/StageContext.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Ad::UseType;
using Define::Stage::StageType;

constexpr int32_t ForAHeart = 2; // the kind of advert, for the analytics

} // namespace

bool HeartChance::IsOffered() {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const StageType type = GetStageContext().mStageType;
    // Needs an empty stock, no unlimited hearts running, and a stage that costs a heart at all;
    // otherwise the advert would bring nothing useful.
    return items.LifeCount() < 1 && !items.IsInfinityLifeEnable() && StageLaunch::CostsHeart() &&
           (type == StageType::Normal || type == StageType::EndContents || type == StageType::Event) &&
           UiHooks::IsOfferOnSale(Define::Ad::FREEHEART_SHOPID);
}

Task<bool> HeartChance::Watch() {
    const Reply<bool> watched;
    UiHooks::OfferAdvert(UseType::FreeHeart, watched);
    // Suspends until the reply has been given. An advert that wasn't completed isn't logged.
    if (!co_await watched.Get()) co_return false;
    // The day's view count is read only after the advert.
    ActionLog::SendAdvertWatch(ForAHeart, true, Data::UserData::Instance()->mAd->GetViewCountDay_FreeHeart());
    co_return true;
}
