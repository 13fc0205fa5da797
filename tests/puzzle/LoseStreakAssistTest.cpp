/*
 * Checks the help for a player who keeps losing: one colour that no goal needs gets a lower
 * weight, and shop offers decide whether this help runs. Three routes lead there. The first test
 * sets the manager's flags by hand and reads the weights; the second fills a design table and lets
 * Draw choose a row; the third loads real sale plans and asks the manager directly. They work on
 * shared singletons: the engine manager, the saved count of losses and the hook that tells which
 * offers are on sale.
 */
#include "puzzle/stage/LoseStreakAssist.h"

#include "../shop/MarketTest.h"
#include "BoardTest.h"
#include "DataFile.h"
#include "SaleCalendar.h"
#include "core/DateTimeUtil.h"
#include "core/define/PieceKind.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/player/OstrelEngineDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/OstrelEngineManager.h"
#include "puzzle/results/ClearProgress.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/player/OstrelEngineSaves.h"
#include "shop/sales/SaleOffers.h"

namespace {

using namespace Define::Puzzle;
using K = PO_KIND;

struct LoseStreakAssistTest : BoardTest {
    OstrelEngineManager& Assist = *OstrelEngineManager::Instance();
    // Returns the colour that appears less often, or NONE.
    K Rare(const List<K>& colors) {
        // ColorWeights needs this variable as an argument, but its value doesn't matter here.
        bool isReset = false;
        const List<float> weights = LoseStreakAssist::ColorWeights(*Game, colors, isReset);
        // The weights are in the order of the colours passed in, so an index in one list fits the
        // other. A reduced colour is recognised by the exact weight 40; if that value changes, the
        // tests see NONE everywhere.
        const int32_t at = weights.IndexOf(40);
        return at < 0 ? K::NONE : colors[at];
    }
    // Replaces the goals by a single phase that wants three pieces of each given colour. The goals
    // are set before Draw, so that the new board starts with them.
    void Ask(const List<K>& colors) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        for (const K color : colors) {
            const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
            // A colour has the same number as a piece kind and as a goal kind, which this cast
            // relies on.
            goal->ConditionKind = static_cast<PO_CONDITION_KIND>(color);
            goal->NeedNum = 3;
        }
        Stage->mNewClearConditions = {phase};
        Draw("..*..\n.....");
    }
};

TEST_F(LoseStreakAssistTest, SparesAColorThatNoGoalNeeds) {
    const List<K> four = {K::COLOR_W, K::COLOR_G, K::COLOR_B, K::COLOR_O};
    Ask({K::COLOR_W, K::COLOR_G, K::COLOR_O});
    EXPECT_EQ(Rare(four), K::NONE) << "nobody has lost";
    // Switches the help on without a table or an offer. The count is set to exactly the threshold,
    // which must already be enough.
    Assist.mNo1Enable = Assist.mNo1Executing = true;
    Data::UserData::Instance()->mOstrelEngineSaves->mNo1ConsecutiveLoseCount = Assist.mNo1LoseCountThr;
    // The goals want W, G and O, so B at index 2 is the one with weight 40.
    EXPECT_EQ(Rare(four), K::COLOR_B);
    EXPECT_EQ(Rare({K::COLOR_W, K::COLOR_G, K::COLOR_B}), K::NONE) << "three colours are few enough";

    Ask(four);
    EXPECT_EQ(Rare(four), K::NONE) << "all are needed";
    // Ask wanted three of each colour, so a count of 3 fulfils the green goal and makes green
    // dispensable.
    Game->Score->mConditionCrushNums[static_cast<int32_t>(K::COLOR_G)] = 3;
    EXPECT_EQ(Rare(four), K::COLOR_G) << "this one no more";
    // The same question is asked twice, since the answer must not change from one call to the
    // next.
    EXPECT_EQ(Rare(four), K::COLOR_G) << "and it stays so";
}

TEST_F(LoseStreakAssistTest, HelpsWhileTheShopOffersIt) {
    const auto table = New<OstrelEngineDatas>();
    // Three rows whose priority and ratio rise together, so that the ratio found later tells which
    // row was chosen.
    for (const auto [shop, priority, ratio] : {std::array{7, 1, 10}, std::array{8, 2, 20}, std::array{9, 3, 30}}) {
        const auto row = table->ae1datas.Add(New<OstrelEngineDatas::OstrelEngine1Data>());
        row->kind = 1;
        row->shopid = shop;
        row->priority = priority;
        row->ratio = ratio;
        // Two losses are enough for each row, and one is not.
        row->losecountthr = 2;
    }
    table->Initialize();
    GetTables().mOstrelEngineDatas = table;
    const Shared<Data::User::OstrelEngineSaves> losses = Data::UserData::Instance()->mOstrelEngineSaves;
    losses->mNo1ConsecutiveLoseCount = 2;
    Draw("..*..\n.....");
    EXPECT_FALSE(Assist.mNo1Executing) << "no offer is on sale";
    // Shops 7 and 8 have an offer, while 9 has none. Row 9 has the highest priority but drops out,
    // so row 8 with priority 2 wins over row 7, and the ratio is 20.
    ShopHooks::SpecialOffer = [](int32_t shop) { return shop == 9 ? Nullable<int32_t>() : Nullable<int32_t>(shop); };
    Draw("..*..\n.....");
    EXPECT_TRUE(Assist.mNo1Executing);
    EXPECT_EQ(Assist.mNo1Ratio, 20);
    // One loss is below the threshold of 2, so the next Draw must switch the help off although the
    // offers are still there.
    losses->mNo1ConsecutiveLoseCount = 1;
    Draw("..*..\n.....");
    EXPECT_FALSE(Assist.mNo1Executing);
}

// The offers in the server's calendar, on days on which all of them run.
struct HelpOffersTest : MarketTest {
    // The choice is made anew before it is read, since mShopID would otherwise still show the
    // result of an earlier call.
    int32_t Running() {
        OstrelEngineManager::Instance()->UpdateEngineSetting();
        return OstrelEngineManager::Instance()->mShopID;
    }
};

// Follows the choice through a day: the permanent offer without losses, the daily one after three
// losses, the permanent one again once the daily help has led to a win, and the daily one on the
// next day.
TEST_F(HelpOffersTest, OneComesOnceADay) {
    constexpr int32_t Always = 110000604, OnceADay = 110000606;
    const Ref<ShopManager> shop = ShopManager::Instance();
    // The plans are passed on one by one between a start and an end call, as a server's answer
    // would be.
    shop->Catalog->UpdateServerSaleSettingStart();
    for (const SalePlan& plan : SalePlan::Read(DataFile::Read("sales.json")))
        if (plan.Sale->shopid == Always || plan.Sale->shopid == OnceADay)
            shop->Catalog->UpdateServerSaleSetting(plan.Sale, 1);
    shop->Catalog->UpdateServerSaleSettingEnd();
    // The lambda copies the reference to the shop, so the hook doesn't depend on the local
    // variable.
    ShopHooks::SpecialOffer = [=](int32_t product) {
        const Shared<SaleItem> sale = shop->Offers->GetSpecialOfferItemByShopId(product);
        return sale ? Nullable<int32_t>(sale->mSaleSetting->offerid) : nullptr;
    };
    const auto lose = [] {
        for (int i = 0; i < 3; ++i) Data::UserData::Instance()->mOstrelEngineSaves->No1LoseCountUp();
    };
    EXPECT_EQ(Running(), Always);
    lose();
    EXPECT_EQ(Running(), OnceADay);
    ClearProgress::EndLoseStreak(); // won with the help
    lose();
    EXPECT_EQ(Running(), Always);
    // A day has 86400 seconds, so the clock moves to the same time tomorrow. The losses from
    // before still count.
    DateTimeUtil::SetServerTime(DateTimeUtil::NowSeconds() + 86400);
    EXPECT_EQ(Running(), OnceADay);
}

} // namespace
