#include "app/InterstitialAdvert.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Ad.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/shop/Ad.h"
#include "server/ConnectingPanel.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Ad::UseType;

constexpr int32_t AfterAStage = 4; // what the analytics call this kind of advert
constexpr int32_t Watched = 1, Aborted = 2;

void HoldScreen(bool holds) {
    if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find()) panel->ShowManual(holds, false);
    const Ref<SoundManager> sound = SoundManager::Instance();
    if (holds) sound->MuteBGM();
    else sound->UnMuteBGM();
}

void Finish(bool isWatched) {
    HoldScreen(false);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009, {.Port = SoundManager::Port::SE3});

    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (isWatched) {
        data->mAd->UpdateViewCountDay();
        data->mAd->GotInterstitial();
        data->SaveViewedAdCount();
    }
    const Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    const Ref<ActionLogManager> manager = ActionLogManager::Instance();
    const auto [chargeRank, arppuRank] = UiHooks::SpendingSegments();
    ActionLog::Send_advert_watches({.watch = isWatched ? Watched : Aborted,
                                    .watch_count = data->mAd->GetViewCountDay_Interstitial(),
                                    .media = UiHooks::AdvertMedia(),
                                    .play_id = manager->playid,
                                    .media_id = manager->mediaid,
                                    .stage_type = logs.mLastStageType,
                                    .ev_id = logs.mLastEventID,
                                    .stage_id = logs.GetLastStageID(),
                                    .today_ply = data->mActRecord->GetProgressPlayCnt(1),
                                    .type = AfterAStage,
                                    .kind = -1,
                                    .amount = 0,
                                    .started = logs.mTotalPlayDays,
                                    .charge_rank = chargeRank,
                                    .arppu_rank = arppuRank,
                                    .charge_value = data->mActRecord->GetPurchaseAmount(30, false)});
}

} // namespace

bool IsEnableInterstitial() {
    return UiHooks::CanPlayAdvert(UseType::Interstitial) && UiHooks::IsOfferOnSale(Define::Ad::INTERSTITIAL_SHOPID);
}

void PlayInterstitial() {
    if (!IsEnableInterstitial()) return;
    const Ref<ActionLogManager> manager = ActionLogManager::Instance();
    manager->UpdateAdMediaID();
    const Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
    ActionLog::Send_advert_offers({.media = UiHooks::AdvertMedia(),
                                   .play_id = manager->playid,
                                   .media_id = manager->mediaid,
                                   .ad_play = 1,
                                   .type = AfterAStage,
                                   .stage_type = logs.mLastStageType,
                                   .ev_id = logs.mLastEventID,
                                   .stage_id = logs.GetLastStageID()});
    HoldScreen(true);
    UiHooks::PlayAdvert(UseType::Interstitial, {Process, &Finish});
}
