/*
 * Plays an advert with the background music muted, and logs both the offer and the outcome.
 * PlayInterstitial hands Finish to the player of adverts as its callback, and Finish restores the
 * sound and books the view.
 */
#include "app/InterstitialAdvert.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Ad.h"
#include "save/UserData.h"
#include "save/shop/Ad.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Ad::UseType;

constexpr int32_t AfterAStage = 4; // the analytics' number for this kind of advert

void Finish(bool isWatched) {
    const Ref<SoundManager> sound = SoundManager::Instance();
    sound->UnMuteBGM();
    sound->Play(AddressableKeyEnum::RC_SE_009, {.Port = SoundManager::Port::SE3});

    const Shared<Data::UserData> data = Data::UserData::Instance();
    // An advert that wasn't watched to the end changes no saved count, but is still logged below.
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
    ActionLogManager::Instance()->UpdateAdMediaID();
    ActionLog::SendAdvertOffer(AfterAStage, true);
    // Muted before the advert starts, because Finish unmutes: in the other order, an immediate
    // answer would leave the music silent.
    SoundManager::Instance()->MuteBGM();
    UiHooks::PlayAdvert(UseType::Interstitial, {Process, &Finish});
}
