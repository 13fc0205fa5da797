/*
 * Keeps adverts ready and shows them, with one Place for each use as the shared state. Initialize
 * hands the dearer units to m_Floors and starts the provider. Request starts a Load, which tries
 * the units in turn through LoadUnit until one yields an advert. Play takes that advert out of its
 * Place, follows it through callbacks and then requests the next. Earnings and missing fills go
 * back to m_Floors, where they steer later choices.
 */
#include "shop/adverts/AdMobController.h"

#include "design/events/AdSettingManifest.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/platform/Adverts.h"
#include "shop/adverts/VideoAdsManager.h"

#include <algorithm>

COMPONENT(AdMobController);

namespace {

using Kind = AdSettingManifest::Kind;
using Unit = AdSettingManifest::AdUnitInfo;
using Define::Ad::UseType;

constexpr const char* Market = "admob";
constexpr double LongestStart = 30, LongestLoad = 30, LongestOpening = 15; // seconds

// The member pointer selects the list, so that one search serves both the normal and the dearer
// units. The first entry for the use wins; the result is null if the settings, the list or the
// entry is missing.
template <class Info>
Shared<Info> FindFor(UseType use, Kind kind, List<Shared<Info>> AdSettingManifest::*infos) {
    const Shared<AdSettingManifest> setting = AdSettingManifest::Find(Market, kind);
    if (!setting || ((*setting).*infos).IsAbsent()) return nullptr;
    for (const Shared<Info>& info : (*setting).*infos)
        if (info && info->useType == use) return info;
    return nullptr;
}

// Reads the units each time, since the server's settings may change.
Shared<Unit> FindUnits(UseType use) {
    const Shared<Unit> units = FindFor(use, Kind::UnitInfo, &AdSettingManifest::adMobUnitInfos);
    // The list of units is present but may still be empty, so Initialize checks that before it
    // reads the first one.
    return units && !units->UnitID.IsAbsent() ? units : nullptr;
}

// What the provider has reported about the visible advert.
struct Showing {
    bool IsOpen = false, IsRewarded = false, IsClosed = false, HasFailed = false;
};

} // namespace

bool AdMobController::IsExistAdUnitInfo() { return static_cast<bool>(AdSettingManifest::Find(Market, Kind::UnitInfo)); }

Task<bool> AdMobController::Initialize() {
    if (m_IsStarted) co_return true;
    for (int32_t i = 0; i < static_cast<int32_t>(UseType::Length); ++i) {
        const auto use = static_cast<UseType>(i);
        const Shared<Unit> units = FindUnits(use);
        const auto dearer = FindFor(use, Kind::ChildInfo, &AdSettingManifest::childUnitInfos);
        if (!units || units->UnitID.IsEmpty() || !dearer) continue;
        if (dearer->cmp.IsAbsent() || dearer->UnitID.IsAbsent()) continue;
        auto candidates = List<AdMultiFloorManager::Candidate>::Empty();
        // Pairs the two lists by position and ignores the surplus of the longer one: 3 prices and
        // 2 units give 2 candidates.
        for (int32_t at = 0; at < std::min(dearer->cmp.Count(), dearer->UnitID.Count()); ++at)
            candidates.Add({dearer->cmp[at], dearer->UnitID[at]});
        if (!candidates.IsEmpty()) m_Floors.RegisterCandidates(units->UnitID[0], candidates);
    }
    const Reply<bool> started;
    Adverts::Get().Start(started.Tells<>(true));
    // After a timeout m_IsStarted stays false, so that a later call tries again.
    if (!co_await started.GetWithin(LongestStart)) co_return false;
    m_IsStarted = true;
    co_return true;
}

Task<bool> AdMobController::Request(UseType use) {
    if (CanPlay(use)) co_return true;
    Place& place = m_Places.GetOrAdd(use);
    if (place.IsShowing) co_return false;
    if (!place.Loading.IsRunning()) {
        if (!VideoAdsManager::IsGDPRAgreement() || !VideoAdsManager::IsValidSaleItem(use)) co_return false;
        place.Loading = StartTask(this, Load(use));
    }
    // Requests for other uses may add places during the wait, so nothing after this point relies
    // on the reference to this one.
    const Task<bool> loading = place.Loading;
    co_return co_await loading;
}

Task<bool> AdMobController::Load(UseType use) {
    const Shared<Unit> units = FindUnits(use);
    if (!units) co_return false;
    // An advert that is still here was turned down by CanPlay. It must not stay behind if all
    // units fail.
    m_Places[use].Loaded = nullptr;
    // Loops over a copy, because the loop is suspended at each unit. The waits add up: three units
    // that never answer take 3 * 30 = 90 seconds.
    for (const Text& unit : List<Text>(units->UnitID)) {
        const Shared<Advert> advert = co_await LoadUnit(static_cast<int32_t>(units->adtype), unit);
        if (!advert) continue;
        m_Places[use].Loaded = advert;
        co_return true;
    }
    co_return false;
}

// Loads an advert from this unit, or from a better paid alternative. If it arrives after the timeout, it is dropped.
Task<Shared<Advert>> AdMobController::LoadUnit(int32_t format, Text parentAdUnitId) {
    const Nullable<AdMultiFloorManager::Candidate> dearer = m_Floors.GetCandidate(parentAdUnitId);
    const Reply<std::pair<Shared<Advert>, int>> reply;
    const Callback<std::pair<Shared<Advert>, int>> tell = reply;
    Adverts::Get().Load(format == static_cast<int32_t>(Unit::ADTYPE::Interstitial) ? AdvertFormat::Interstitial
                                                                                   : AdvertFormat::Rewarded,
                        dearer.HasValue() ? dearer.Value().adUnitId : parentAdUnitId,
                        {this, [tell](const Shared<Advert>& advert, int fault) {
                             tell({advert, fault});
                         }});
    const auto [advert, fault] = co_await reply.GetWithin(LongestLoad);
    constexpr int NoFill = 3, NoFillByOthers = 9;
    // Counted for the parent unit even if a dearer one was asked, since GetCandidate judges by the
    // parent's average. Other faults say nothing about the price and are not counted.
    if (!advert && (fault == NoFill || fault == NoFillByOthers)) m_Floors.RecordNoFill(parentAdUnitId);
    if (advert)
        advert->OnPaid.Set(
            this, [this, parentAdUnitId](const AdvertValue& value) { m_Floors.RecordAdPaid(parentAdUnitId, value); });
    co_return advert;
}

Task<bool> AdMobController::Play(UseType use) {
    const Shared<Unit> units = FindUnits(use);
    if (!units || !CanPlay(use)) co_return false;
    // An advert is shown only once, even if that fails.
    const Shared<Advert> advert = std::exchange(m_Places[use].Loaded, nullptr);
    m_Places[use].IsShowing = true;
    // Shared with the callbacks, since the advert may still call them after this task has ended.
    const auto showing = std::make_shared<Showing>();
    // The callbacks must be set before Show, which may already report something.
    advert->OnOpened.Set(this, [showing] { showing->IsOpen = true; });
    advert->OnRewarded.Set(this, [showing] { showing->IsRewarded = true; });
    advert->OnClosed.Set(this, [showing] { showing->IsClosed = true; });
    advert->OnFailed.Set(this, [showing] { showing->HasFailed = true; });
    try {
        advert->Show();
    } catch (...) { // otherwise this place would never show one again
        Log::Error("An advert: " + DescribeError(std::current_exception()));
        showing->HasFailed = true;
    }
    const double latest = Time::RealSeconds() + LongestOpening;
    // The limit of 15 seconds only applies until the advert opens. After that, only closing or a
    // failure ends the wait, however long the player watches.
    co_await Until(
        [&] { return showing->IsClosed || showing->HasFailed || (!showing->IsOpen && Time::RealSeconds() >= latest); });
    constexpr double Rest = 0.1; // some providers report the reward after the advert was closed
    co_await RealSeconds(Rest);
    // Must come before the next Request, which refuses while this is set.
    m_Places[use].IsShowing = false;
    if (!showing->IsClosed) co_return false;
    // Runs as a task of its own, so that the caller gets the result without waiting for the next
    // load.
    StartTask(this, Request(use));
    co_return units->adtype == Unit::ADTYPE::Interstitial || showing->IsRewarded;
}

bool AdMobController::CanPlay(UseType use) const {
    const Place* place = m_Places.Find(use);
    // Looks up the units again, so a loaded advert can't be played once the settings no longer
    // name units for its use.
    return place && !place->IsShowing && place->Loaded && place->Loaded->CanShow() && FindUnits(use);
}

bool AdMobController::IsInRequest(UseType use) const {
    const Place* place = m_Places.Find(use);
    return place && place->Loading.IsRunning();
}

bool AdMobController::NowPlaying() const {
    for (const auto& [use, place] : m_Places)
        if (place.IsShowing || place.Loading.IsRunning()) return true;
    return false;
}
