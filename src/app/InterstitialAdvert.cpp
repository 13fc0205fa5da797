#include "app/InterstitialAdvert.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Ad.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/shop/Ad.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Ad::UseType;

constexpr int32_t AfterAStage = 4; // what the analytics call this kind of advert

void Finish(bool isWatched) {
    const Ref<SoundManager> sound = SoundManager::Instance();
    sound->UnMuteBGM();
    sound->Play(AddressableKeyEnum::RC_SE_009, {.Port = SoundManager::Port::SE3});

    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (isWatched) {
        data->mAd->UpdateViewCountDay();
        data->mAd->GotInterstitial();
        data->SaveViewedAdCount();
    }
    ActionLog::SendAdvertWatch(AfterAStage, isWatched, data->mAd->GetViewCountDay_Interstitial());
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
    SoundManager::Instance()->MuteBGM();
    UiHooks::PlayAdvert(UseType::Interstitial, {Process, &Finish});
}
