/*
 * Tests the dialogs that offer a film for a reward, from the offer to the counters and items in
 * the save. Offer prepares the advert units and the matching products, and scripted adverts then
 * decide whether a film loads and whether it rewards. Most tests start a dialog as a task, press
 * their way through the popups and read the task's result at the end. The last fixture replaces
 * the scripted adverts with picture adverts that are fetched from a local server.
 */
#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "design/events/AdSettingManifest.h"
#include "engine/platform/Consent.h"
#include "engine/platform/Device.h"
#include "engine/platform/ScriptedAdverts.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/items/LoseHeartPopup.h"
#include "popups/shop/AdMovieChancePopup.h"
#include "popups/shop/AdWatchPresentPopup.h"
#include "popups/shop/AdvertPicturePopup.h"
#include "save/analytics/ActRecord.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "shop/ShopManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleOffers.h"

namespace {

using Define::Ad::UseType;

// Configures adverts for these uses, and puts their rewards on sale.
void Offer(const std::vector<std::pair<UseType, Text>>& uses) {
    // The products are entered between the start and the end of a catalog update, while the advert
    // units are collected in one setting that is published afterwards. The hearts are emptied
    // last, so a test that gains one can expect a count of exactly 1.
    const auto setting = New<AdSettingManifest>();
    setting->market = "admob";
    setting->os = "android";
    SaleCatalog& catalog = *ShopManager::Instance()->Catalog;
    catalog.UpdateServerSaleSettingStart();
    for (const auto& [use, unit] : uses) {
        setting->adMobUnitInfos.Add(
            New<AdSettingManifest::AdUnitInfo>(AdSettingManifest::AdUnitInfo{.useType = use, .UnitID = {unit}}));
        const auto sale = New<SaleSettingDatas::SaleSettingData>();
        // Uses other than FreeHeart and Present get the product for ForceUnpaid. A new use with
        // its own product needs its own case here.
        sale->offerid = sale->shopid = use == UseType::FreeHeart ? Define::Ad::FREEHEART_SHOPID
                                       : use == UseType::Present ? Define::Ad::PRESENT_SHOPID
                                                                 : Define::Ad::FORCE_UNPAID_SHOPID;
        sale->specialofferid = sale->duration = sale->limit = -1;
        sale->offertype = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
        catalog.UpdateServerSaleSetting(sale, 1);
    }
    catalog.UpdateServerSaleSettingEnd();
    // This replaces the list, so a second call of Offer drops the advert units of the first.
    GetTables().mAdSettingManifestList = {setting};
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    items.SubLifeCount(items.LifeCount());
}

struct AdMovieChancePopupTest : PopupTest {
    // Installed before the constructor body runs. The tests change its Rewards and Faults while
    // dialogs are open.
    ScriptedAdverts& Market = Adverts::Use<ScriptedAdverts>();

    AdMovieChancePopupTest() { Offer({{UseType::FreeHeart, "heart"}, {UseType::ForceUnpaid, "start"}}); }

    // Hides the inherited Press and also waits for the outcome: the popup with the id in next must
    // be in front and playable. An empty next means that no popup may be left at all.
    void Press(const char* button, const char* next) {
        PopupTest::Press(button);
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return *next ? front && front->Id() == next && front->IsPlayable() : Manager->GetActivePopupCount() == 0;
        });
    }
    // The result is read only after the task has ended, so the caller must already have pressed
    // whatever closes the dialog.
    bool Answer(const Task<bool>& dialog) {
        RunUntil([&] { return !dialog.IsRunning(); });
        return *dialog.Result();
    }
    static int32_t Watched() { return Data::UserData::Instance()->mAd->GetViewCountDay_FreeHeart(); }
    static const Data::User::ActRecord& Record() { return *Data::UserData::Instance()->mActRecord; }
};

} // namespace

TEST_F(AdMovieChancePopupTest, TellsWhetherTheFilmWasSeenToItsEnd) {
    auto watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/Close", "");
    EXPECT_FALSE(Answer(watched));
    // An offer counts even if the player declines it.
    EXPECT_EQ(Record().GetAdvertisementOfferCountWithinTimes(-1, -1), 1);

    watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/OK", "");
    EXPECT_TRUE(Answer(watched));
    EXPECT_EQ(Watched(), 1);
    EXPECT_EQ(Record().GetAdvertisementViewedCountWithinTimes(-1, 10), 1);

    // The film now ends without a reward. The player sees a message, the answer is false, and the
    // daily count stays at the 1 from the round before.
    Market.Rewards = false;
    watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/OK", "CommonPopupMini");
    Press("CommonPopupMini/Panel/Close", "");
    EXPECT_FALSE(Answer(watched));
    EXPECT_EQ(Watched(), 1);
}

// The dialog must show what the shop really gives.
TEST_F(AdMovieChancePopupTest, PromisesWhatIsGiven) {
    constexpr struct {
        UseType Use;
        const char* Popup;
        int32_t Product;
    } films[] = {{UseType::Present, "AdMoviePresentPopup", Define::Ad::PRESENT_SHOPID},
                 {UseType::FreeHeart, "AdMovieChancePopup", Define::Ad::FREEHEART_SHOPID},
                 {UseType::Jewel, "AdMovieChancePopup", Define::Ad::ADMEWKIN_SHOPID}};
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    for (const auto& film : films) {
        // Adding jewels and hearts lets one formula serve every product in the table. If a film
        // gives one heart, the sum grows by 1 and the label must read "x1".
        const int32_t before = items.Jewel() + items.LifeCount();
        ASSERT_TRUE(
            ShopManager::Instance()->BuyShopItem({.Product = ShopManager::Find(film.Product), .IsPaidFor = true}));
        const auto dialog = Ask(AdMovieChancePopup::Show(film.Use));
        const Text shown = FindObject<Label>((Text(film.Popup) + "/Reward1/Num").View())->GetText();
        EXPECT_EQ(shown, Format("x{0}", items.Jewel() + items.LifeCount() - before));
        Press("Buttons/Close", "");
    }
}

TEST_F(AdMovieChancePopupTest, LeadsOnWhenThereIsNoFilm) {
    // While the fault is in place, both OK and the first Retry end in the error dialog. Once it is
    // cleared, the second Retry shows the film and the original task still returns true.
    Market.Faults.Put("heart", 3);
    auto watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/OK", "AdMovieRequestErrorPopup");
    Press("Buttons/Retry", "AdMovieRequestErrorPopup");
    Market.Faults.Clear();
    Press("Buttons/Retry", "");
    EXPECT_TRUE(Answer(watched));

    GetTables().mAdSettingManifestList.Clear(); // the server has no adverts any more
    watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/OK", "AdMovieRequestErrorPopup");
    // Closing the error dialog ends the whole offer, without a way back to the first dialog.
    Press("AdMovieRequestErrorPopup/Panel/Close", "");
    EXPECT_FALSE(Answer(watched));
}

TEST_F(AdMovieChancePopupTest, TellsWhatKeepsThePlayerFromWatching) {
    // A missing network leads back to the offer, whose task goes on running. The failed consent
    // further down ends the offer with false instead.
    Device::Get().FixedReachability = Network::None;
    auto watched = Ask(AdMovieChancePopup::Show(UseType::FreeHeart));
    Press("Buttons/OK", "NetworkErrorPopup");
    Press("NetworkErrorPopup/Ok", "AdMovieChancePopup"); // the player can try again
    Device::Get().FixedReachability = Network::Local;
    Consent::Get().Status = ConsentStatus::Undetermined;
    Consent::Get().Fault = "busy";
    Press("Buttons/OK", "CommonPopupMini");
    Press("CommonPopupMini/Panel/Close", "");
    EXPECT_FALSE(Answer(watched));
    // Neither obstacle may let an advert start.
    EXPECT_TRUE(Market.Shown.IsEmpty());
}

// Here the answer tells whether the player may start the stage, not whether a reward was earned.
// Closing the offer gives false, but a film that fails to reward gives true, since the player was
// willing.
TEST_F(AdMovieChancePopupTest, StopsBeforeAStageOnlyThoseWhoRefuse) {
    auto mayGo = Ask(AdMovieChancePopup::Show(UseType::ForceUnpaid));
    Press("Buttons/Close", "");
    EXPECT_FALSE(Answer(mayGo));
    Market.Rewards = false;
    mayGo = Ask(AdMovieChancePopup::Show(UseType::ForceUnpaid));
    Press("Buttons/OK", "CommonPopupMini");
    Press("CommonPopupMini/Panel/Close", "");
    EXPECT_TRUE(Answer(mayGo));
}

TEST_F(AdMovieChancePopupTest, GivesAHeartToWhoHasNone) {
    UserDataManager::Instance()->mGainHeartRemain = 0;
    const auto plays = Ask(LoseHeartPopup::Show());
    Press("LoseHeartPopup/Film", "AdMovieChancePopup");
    // The inherited Press is needed, because LoseHeartPopup stays open below the film and the test
    // waits for the heart rather than for a popup.
    PopupTest::Press("Buttons/OK");
    RunUntil([&] { return Data::UserData::Instance()->mItem->LifeCount() == 1; });
    Frames(10);
    EXPECT_TRUE(plays.IsRunning());
    EXPECT_EQ(FindObject<Label>("LoseHeartPopup/Num")->GetText(), "1") << "the dialog shows the new heart";
    // No button is pressed any more: the dialog ends by itself, and with false although a heart
    // was gained.
    EXPECT_FALSE(Answer(plays));
}

TEST_F(AdMovieChancePopupTest, HasASurpriseAFewTimesADay) {
    Data::UserData& save = *Data::UserData::Instance();
    save.mIsland->GetInfoPerIsland(0)->AddProgressKey("S0002_03");
    // Replaces the units from the constructor, which had none for Present.
    Offer({{UseType::Present, "present"}});
    const auto sale = ShopManager::Instance()->Offers->GetSpecialOfferItemByShopId(Define::Ad::PRESENT_SHOPID);
    auto got = Ask(AdWatchPresentPopup::Show(sale));
    Press("Buttons/Apply", "CommonPopupMini"); // no advert has been loaded
    Press("CommonPopupMini/Panel/Buttons/OK", "");
    EXPECT_FALSE(Answer(got));

    // The adverts must have finished loading before the same offer can succeed.
    const auto started = StartProcessTask(VideoAdsManager::Instance()->InitializeRoutine(1));
    RunUntil([&] { return !started.IsRunning(); });
    got = Ask(AdWatchPresentPopup::Show(sale));
    Press("Buttons/Apply", "GetItemPopup");
    Press("GetItemPopup/Close", "");
    EXPECT_TRUE(Answer(got));
    // The first attempt showed no film, so it isn't counted.
    EXPECT_EQ(save.mAd->GetViewCountDay_Present(), 1);
}

// Tests the picture adverts, from the local server to the reward.
struct PictureAdvertsTest : WithPopups<ServerTest> {
    // Returns while the picture is in front and the task is still running. The caller then chooses
    // between waiting for the end and closing it early.
    StartedTask<bool> Offered() {
        Adverts::Use<PictureAdverts>(&AdvertPicturePopup::Show);
        // For picture adverts the unit id is an address, here one on the local server.
        Offer({{UseType::FreeHeart, Server.Address() + "/adverts/heart"}});
        const auto watched = StartProcessTask(AdMovieChancePopup::Show(UseType::FreeHeart));
        Reach("AdMovieChancePopup");
        Press("Buttons/OK");
        Reach("AdvertPicturePopup");
        return watched;
    }
    void Reach(const char* popup) {
        Await([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == popup && front->IsPlayable();
        });
    }
};

// The first picture is left alone until the task ends by itself and gives the reward. The second
// is closed early, which brings a message and the answer false.
TEST_F(PictureAdvertsTest, GiveForTheirWholeTimeOnly) {
    auto watched = Offered();
    Await([&] { return !watched.IsRunning(); });
    EXPECT_TRUE(*watched.Result());

    watched = Offered();
    Press("AdvertPicturePopup/Close");
    Reach("CommonPopupMini");
    Press("CommonPopupMini/Panel/Close");
    Await([&] { return !watched.IsRunning(); });
    EXPECT_FALSE(*watched.Result());
}
