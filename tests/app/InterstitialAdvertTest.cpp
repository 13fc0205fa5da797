#include "app/InterstitialAdvert.h"

#include "../analytics/ActionLogTest.h"
#include "assets/SoundManager.h"
#include "core/define/Ad.h"
#include "save/UserData.h"
#include "save/shop/Ad.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Groups = SoundManager::MixerGroups;

struct InterstitialAdvertTest : ActionLogTest {
    Callback<bool> Watched;
    bool IsOnSale = true;

    InterstitialAdvertTest() {
        Frames(2);
        UiHooks::CanPlayAdvert = [](Define::Ad::UseType) { return true; };
        UiHooks::IsOfferOnSale = [this](int32_t shopId) { return IsOnSale && shopId == 1530; };
        UiHooks::PlayAdvert = [this](Define::Ad::UseType, const Callback<bool>& watched) { Watched = watched; };
    }
    static float Music() { return SoundManager::Instance()->GetMixerGroupVolume(Groups::BGM); }
};

TEST_F(InterstitialAdvertTest, CountsOnlyWhatWasWatchedToItsEnd) {
    const float usual = Music();
    const auto& ad = Data::UserData::Instance()->mAd;
    for (const auto& [isWatched, watch, count] : {std::tuple(false, 2, 0), {true, 1, 1}, {true, 1, 2}}) {
        PlayInterstitial();
        JsonValue offer, watches;
        EXPECT_EQ(Take(&offer), "advert_offers");
        EXPECT_LT(Music(), usual);
        Watched(isWatched);
        EXPECT_EQ(Music(), usual);
        EXPECT_EQ(Take(&watches), "advert_watches");
        EXPECT_EQ(watches["watch"].ToInt(), watch);
        EXPECT_EQ(watches["watch_count"].ToInt(), count);
        EXPECT_EQ(watches["media_id"].ToText(), offer["media_id"].ToText());
        EXPECT_EQ(ad->GetViewCountDay_Interstitial(), count);
    }
    PlayInterstitial();
    PlayInterstitial(); // ignored while the first one runs
    Watched(false);
    EXPECT_EQ(Music(), usual);
    Queue().mActionLogList.Clear();
    IsOnSale = false;
    PlayInterstitial();
    EXPECT_EQ(Take(), "");
}

} // namespace
