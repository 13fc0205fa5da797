/*
 * Each notice puts its question through MarketQuestion and passes the player's answer on; the one
 * about the end also updates the subscription's data.
 */
#include "popups/shop/SubscriptionNotices.h"

#include "analytics/MenuLogs.h"
#include "core/DateTimeUtil.h"
#include "popups/shop/MarketQuestion.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"

Task<bool> SubscriptionNotices::TellTicketsShort() {
    using namespace Define::ActionLog;
    ActionLog::Send_step({.step = STEP::ISLAND_VIP, .place = TutorialPlace::Island});
    return MarketQuestion::Ask("VipShortPopup");
}

void SubscriptionNotices::NoteExpired() {
    const auto vip = Data::UserData::Instance()->mShop->VIP();
    vip->showexpiretime = DateTimeUtil::NowSeconds();
    vip->showoffertime = 0; // so that it may be offered again
}

Task<bool> SubscriptionNotices::TellExpired() {
    // Comes before the question, so the end is noted whatever the player answers.
    NoteExpired();
    return MarketQuestion::Ask("VipExpiredPopup");
}

Task<bool> SubscriptionNotices::TellUpdateFailed() { return MarketQuestion::Ask("VipUpdateFailPopup"); }
