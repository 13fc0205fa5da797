/*
 * Decides when adverts may be loaded, and leaves loading and showing to the AdMobController that
 * it adds. Begin waits for consent and for the server's units, starts the provider and then
 * requests the first adverts. Until m_IsReady is set, requests and plays return false. After each
 * advert, the uses are requested again.
 */
#include "shop/adverts/VideoAdsManager.h"

#include "core/device/ZUNBridge.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Option.h"
#include "shop/ShopManager.h"
#include "shop/adverts/AdMobController.h"
#include "shop/sales/SaleOffers.h"

#include <limits>

COMPONENT(VideoAdsManager);

using namespace Define::Ad;

void VideoAdsManager::LateAwake() { m_Controller = AddComponent<AdMobController>(); }

Task<> VideoAdsManager::Begin() {
    if (!co_await InitGDPRAgreement() || !IsGDPRAgreement()) co_return;
    // With an infinite limit, the wait only ends when the server has named its units.
    if (co_await InitializeRoutine(std::numeric_limits<double>::infinity())) AdRequestAll();
}

Task<bool> VideoAdsManager::InitializeRoutine(double longest) {
    const double end = Time::RealSeconds() + longest;
    co_await Until([&] { return AdMobController::IsExistAdUnitInfo() || Time::RealSeconds() >= end; });
    // The order matters: the provider is started only if units are named and consent allows it.
    // UpdateConfigure then passes the consent on before any advert is requested.
    m_IsReady = AdMobController::IsExistAdUnitInfo() && IsGDPRAgreement() && co_await m_Controller->Initialize();
    if (m_IsReady) UpdateConfigure();
    co_return m_IsReady;
}

// Checks the units again, since the server's settings may have changed after the start.
bool VideoAdsManager::IsInitilized() const { return m_IsReady && AdMobController::IsExistAdUnitInfo(); }

bool VideoAdsManager::IsValidSaleItem(UseType _usetype) {
    constexpr int32_t Always = -1;
    // Indexed by the number of the use, so the order must match UseType. Always stands for a use
    // that needs no product on sale.
    constexpr int32_t Offers[] = {Always,           PRESENT_SHOPID,  BOOSTER_SHOPID,     INTERSTITIAL_SHOPID,
                                  FREEHEART_SHOPID, ADMEWKIN_SHOPID, FORCE_UNPAID_SHOPID};
    const auto use = static_cast<size_t>(_usetype);
    // The cast to size_t turns a negative value into a huge one, so this rejects it too.
    if (use >= std::size(Offers)) return false;
    if (Offers[use] == Always) return true;
    const Data::UserData& save = *Data::UserData::Instance();
    // An advert for a heart is only offered with at most one life left: 2 lives, or a running
    // period of endless lives, rule it out.
    if (_usetype == UseType::FreeHeart && (save.mItem->LifeCount() > 1 || save.mItem->GetInfinityLifeRemineSec() > 0))
        return false;
    if (_usetype == UseType::Present && !save.mIsland->IsPassedProgressKey("S0002_03")) return false;
    return ShopManager::Instance()->Offers->IsValidSpecialOfferItemByShopId(Offers[use]);
}

Task<bool> VideoAdsManager::Request(UseType _usetype) {
    const bool isOff = Data::UserData::Instance()->mOption->GetSettingFlag(Define::LocalSettingFlag::Id::UnuseAds);
    if (!m_IsReady || isOff) co_return false;
    co_return co_await m_Controller->Request(_usetype);
}

void VideoAdsManager::AdRequestAll() {
    if (!m_IsReady) return;
    for (const UseType use :
         {UseType::Present, UseType::BoosterBeforePlay, UseType::Interstitial, UseType::FreeHeart, UseType::Jewel})
        StartTask(this, m_Controller->Request(use));
}

bool VideoAdsManager::CanPlay(UseType useType) const { return m_IsReady && m_Controller->CanPlay(useType); }
bool VideoAdsManager::IsInRequest(UseType useType) const { return m_IsReady && m_Controller->IsInRequest(useType); }
bool VideoAdsManager::NowPlaying() const { return m_IsReady && m_Controller->NowPlaying(); }

Task<bool> VideoAdsManager::Play(UseType _useType) {
    if (!CanPlay(_useType)) co_return false;
    ZUNBridge::NativeGC(); // adverts need much memory
    const bool isWatched = co_await m_Controller->Play(_useType);
    ZUNBridge::NativeGC();
    // Also covers uses whose load has failed before. A use that is ready or already loading isn't
    // loaded twice.
    AdRequestAll();
    co_return isWatched;
}
