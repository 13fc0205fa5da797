/*
 * Collects the player's current state from the save, the device and the language settings into one
 * flat structure. ActionLog::ToJson calls it for each record, so it runs often, and it also brings
 * the play time in the save up to date as a side effect.
 */
#include "analytics/ActionLogBase_full.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/shop/ShopVip.h"

namespace ActionLog {

// Lists all members of the structure in the order of their declaration. Keep the two in step when
// a field is added.
DESCRIBE(ActionLogBase_full, FIELD(version), FIELD(paid_ccy), FIELD(free_ccy), FIELD(paid_ccy_detail), FIELD(device_cc),
         FIELD(store_currency_code), FIELD(language), FIELD(device_language), FIELD(store_name), FIELD(app_name),
         FIELD(ts), FIELD(date), FIELD(play_days), FIELD(continuous_days), FIELD(interval_days), FIELD(local_ts),
         FIELD(total_time), FIELD(section), FIELD(progress), FIELD(area_id), FIELD(level), FIELD(vip));

ActionLogBase_full BaseSet_full() {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    Data::User::ActiionLogSaves& logs = *save->mActionLogSaves;
    // Comes before the play time is read below, so that the record includes the time up to now.
    // The save must have its analytics part here; SendLog checks that before it gets this far.
    logs.UpdatePlayTime(false);
    // Taken once, so that year, month and day belong to the same moment. They form a decimal
    // number: 31 December 2030 gives 20300000 + 1200 + 31 = 20301231.
    const DateTime now = DateTimeUtil::Now();
    ActionLogBase_full base{
        .version = Define::Common::Ver,
        .paid_ccy = save->mItem->PaidJewel(),
        .free_ccy = save->mItem->FreeJewel(),
        .paid_ccy_detail = save->mItem->GetPaidJewelDetail(),
        .device_cc = ZUNBridge::getCountryCode(),
        .store_currency_code = StringUtils::NullTest(logs.m_Store_CurrencyCode_Google),
        .language = LocalizeManager::GetLanguageSettingString(),
        .device_language = ZUNBridge::getLanguageCode(),
        .store_name = "Google Play",
        .app_name = "zizeze",
        .date = now.Year() * 10000 + now.Month() * 100 + now.Day(),
        .play_days = logs.mTotalPlayDays,
        .continuous_days = logs.mContinuousDays,
        .interval_days = logs.mIntervalDays,
        .local_ts = DateTimeUtil::NowSeconds(),
        .total_time = static_cast<int32_t>(logs.mTotalPlayTime),
        .section = logs.mLastSection,
        .progress = logs.mLastProgress,
        .area_id = logs.mLastArea,
        .level = save->mPlayer->CurrentStageDisplayID(),
    };
    // The count stays 0 if there is no subscription or it has no purchase.
    if (const auto vip = save->mShop->VIP(); vip && vip->purchase) base.vip = vip->purchase->count;
    return base;
}

} // namespace ActionLog
