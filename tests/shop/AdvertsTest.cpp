#include "core/DateTimeUtil.h"
#include "core/define/Ad.h"
#include "design/DesignTables.h"
#include "design/events/AdSettingManifest.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/files/Preferences.h"
#include "engine/frame/Time.h"
#include "engine/platform/Consent.h"
#include "engine/platform/ScriptedAdverts.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "shop/adverts/AdMultiFloorManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "shop/sales/SaleCatalog.h"

namespace {

using Define::Ad::UseType;
using Unit = AdSettingManifest::AdUnitInfo;

// A player without hearts, with an advert available for each use and all rewards on sale.
struct AdvertsTest : GameTest {
    ScriptedAdverts& Market = Adverts::Use<ScriptedAdverts>();
    Ref<VideoAdsManager> Manager = VideoAdsManager::Instance();

    AdvertsTest() {
        DateTimeUtil::SetServerTime(1'800'014'400);
        Save().Load(true);
        Save().mItem->NormalLifeCount = 0;
        GetTables().mShopItemDatas = New<ShopItemDatas>();
        Sell({1050, 1500, 1510, 1520, 1530, 1540});
        Name({{UseType::FreeHeart, {"heart1", "heart2"}}, {UseType::Jewel, {"jewel"}}});
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void Sell(const List<int32_t>& products) {
        SaleCatalog& catalog = *ShopManager::Instance()->Catalog;
        catalog.UpdateServerSaleSettingStart();
        for (const int32_t id : products) {
            const auto product = GetTables().mShopItemDatas->datas.Put(id, New<ShopItemDatas::ShopItemData>());
            product->id = id;
            product->tab = -1;
            const auto setting = New<SaleSettingDatas::SaleSettingData>();
            setting->offerid = setting->shopid = id;
            setting->specialofferid = setting->duration = setting->limit = -1;
            setting->offertype = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
            catalog.UpdateServerSaleSetting(setting, 1);
        }
        catalog.UpdateServerSaleSettingEnd();
    }
    static void Name(const std::vector<std::pair<UseType, List<Text>>>& uses) {
        const auto setting = New<AdSettingManifest>();
        setting->market = "admob";
        setting->os = "android";
        for (const auto& [use, units] : uses)
            setting->adMobUnitInfos.Add(New<Unit>(Unit{.useType = use, .UnitID = units}));
        GetTables().mAdSettingManifestList = {setting};
    }
    void Begin() { ASSERT_TRUE(Complete(Manager->InitializeRoutine(0))); }
};

} // namespace

TEST_F(AdvertsTest, TryOneUnitAfterTheOtherAndShowWhatTheyHave) {
    EXPECT_FALSE(Complete(Manager->Request(UseType::FreeHeart))) << "nothing has started";
    Begin();
    Market.Faults.Put("heart1", 3);
    EXPECT_TRUE(Complete(Manager->Request(UseType::FreeHeart)));
    ASSERT_TRUE(Manager->CanPlay(UseType::FreeHeart));
    EXPECT_TRUE(Complete(Manager->Play(UseType::FreeHeart)));
    EXPECT_EQ(Market.Shown, List<Text>({"heart2"}));
    Frames(5);
    EXPECT_TRUE(Manager->CanPlay(UseType::FreeHeart) && Manager->CanPlay(UseType::Jewel)) << "the next ones";

    Market.Rewards = false;
    EXPECT_FALSE(Complete(Manager->Play(UseType::FreeHeart))) << "the player has left it";
    EXPECT_FALSE(Complete(Manager->Play(UseType::Present))) << "none is there";
}

TEST_F(AdvertsTest, EndEveryWaitWhenTheMarketIsSilent) {
    GetTables().mAdSettingManifestList.Clear();
    EXPECT_FALSE(Complete(Manager->InitializeRoutine(3))) << "the server names no units";
    Name({{UseType::FreeHeart, {"heart1"}}});
    Begin();
    Market.Holds = true;
    const auto first = StartProcessTask(Manager->Request(UseType::FreeHeart));
    const auto second = StartProcessTask(Manager->Request(UseType::FreeHeart)); // waits for the same advert
    Time::PassRealSeconds(29);
    Frames(2);
    EXPECT_TRUE(first.IsRunning() && second.IsRunning() && Manager->IsInRequest(UseType::FreeHeart));
    Time::PassRealSeconds(2);
    Frames(3);
    ASSERT_FALSE(first.IsRunning() || second.IsRunning());
    EXPECT_FALSE(*first.Result() || *second.Result());
    Market.Release();
    Frames(3);
    EXPECT_FALSE(Manager->CanPlay(UseType::FreeHeart)) << "it has come too late";
}

TEST_F(AdvertsTest, LoadOnlyWhatIsOnSale) {
    const auto isValid = &VideoAdsManager::IsValidSaleItem;
    EXPECT_TRUE(isValid(UseType::FreeHeart) && isValid(UseType::Test));
    EXPECT_FALSE(isValid(UseType::Length) || isValid(UseType::CheckAllZone));
    EXPECT_FALSE(isValid(UseType::Present)) << "the player has not come to the market";
    Save().mIsland->GetInfoPerIsland(0)->AddProgressKey("S0002_03");
    EXPECT_TRUE(isValid(UseType::Present));
    Save().mItem->NormalLifeCount = 1;
    EXPECT_TRUE(isValid(UseType::FreeHeart));
    Save().mItem->NormalLifeCount = 2;
    EXPECT_FALSE(isValid(UseType::FreeHeart));
    Save().mItem->NormalLifeCount = 0;
    Sell({1520});
    EXPECT_FALSE(isValid(UseType::FreeHeart));
    EXPECT_TRUE(isValid(UseType::Jewel));
    Begin();
    EXPECT_FALSE(Complete(Manager->Request(UseType::FreeHeart)));
    EXPECT_TRUE(Complete(Manager->Request(UseType::Jewel)));
    Adverts::Reset(); // no provider of adverts
    EXPECT_FALSE(isValid(UseType::Jewel));
}

TEST_F(AdvertsTest, WaitForTheConsentOfThePlayer) {
    Consent& consent = Consent::Get();
    consent.Status = ConsentStatus::Undetermined;
    consent.StatusOfRegion = ConsentStatus::Required;
    consent.Fault = "offline";
    EXPECT_FALSE(Complete(VideoAdsManager::CheckGDPRAgreement(false)).IsKnown);
    EXPECT_FALSE(VideoAdsManager::IsGDPRAgreement() || Complete(Manager->InitializeRoutine(0)));

    consent.Fault = "";
    auto agreement = Complete(VideoAdsManager::CheckGDPRAgreement(false));
    EXPECT_TRUE(agreement.IsKnown && !agreement.WasShown && !agreement.HasFailed) << "there is no form";
    EXPECT_FALSE(VideoAdsManager::IsGDPRAgreement());
    consent.HasForm = true;
    EXPECT_TRUE(Complete(VideoAdsManager::CheckGDPRAgreement(false)).WasShown);
    EXPECT_TRUE(VideoAdsManager::IsGDPRAgreement());
    EXPECT_TRUE(Market.Consents["metadata/gdpr.consent"]);
    EXPECT_FALSE(Market.Consents["metadata/privacy.consent"]);
    EXPECT_FALSE(Complete(VideoAdsManager::CheckGDPRAgreement(false)).WasShown);
    EXPECT_TRUE(Complete(VideoAdsManager::ShowGDPRAgreement()).WasShown) << "the player wants to see it again";
    Begin();
}

TEST_F(AdvertsTest, TryDearerUnitsThatTheLastDaysCanPay) {
    const auto yesterday = [](int days) {
        const DateTime day = DateTime::LocalNow().AddDays(-days);
        return ToText((day.Year() * 100 + day.Month()) * 100 + day.Day());
    };
    const auto store = [&](const Text& day, const Text& entry) {
        Preferences::SetText("AdMultiFloorManager.performanceByAdUnitId",
                             R"({"unit":{"_entryByDate":{")" + day + R"(":)" + entry + "}}}");
    };
    const List<AdMultiFloorManager::Candidate> units = {{1, "one"}, {5, "five"}, {2.5, "fair"}, {3, "three"}};
    const auto choose = [&] {
        AdMultiFloorManager floors;
        floors.RegisterCandidates("unit", units);
        const auto chosen = floors.GetCandidate("unit");
        return chosen.HasValue() ? chosen.Value().adUnitId : Text("");
    };
    EXPECT_EQ(choose(), "");
    const Text paid = R"({"count":4,"usdValue":12000})";
    for (const auto& [days, chosen] : {std::pair(0, ""), {1, "fair"}, {7, "fair"}, {8, ""}}) {
        store(yesterday(days), paid);
        EXPECT_EQ(choose(), chosen) << days;
    }
    store(yesterday(1), "damaged");
    EXPECT_EQ(choose(), "");

    AdMultiFloorManager floors;
    floors.ClearStorage();
    floors.RecordAdPaid("unit", {.Precision = 1, .Micros = 5000, .Currency = "USD"});
    floors.RecordAdPaid("unit", {.Precision = 3, .Micros = 5000, .Currency = "USD"});
    floors.RecordAdPaid("unit", {.Precision = 1, .Micros = 5000, .Currency = "EUR"});
    floors.RecordNoFill("unit");
    EXPECT_EQ(Preferences::GetText("AdMultiFloorManager.performanceByAdUnitId"),
              R"({"unit":{"_entryByDate":{")" + yesterday(0) + R"(":{"count":2,"usdValue":5000}}}})");
}
