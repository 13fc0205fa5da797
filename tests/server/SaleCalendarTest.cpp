#include "SaleCalendar.h"

#include "DataFile.h"
#include "core/DateTimeUtil.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Set.h"
#include "events/StageEvent.h"

namespace {

constexpr int64_t Day = 86400, Change = 18 * 3600, Noon = 20000 * Day + 12 * 3600;

struct SaleCalendarTest : GameTest {
    using Setting = SaleSettingDatas::SaleSettingData;
    static SalePlan Make(int32_t every, int32_t on, int32_t days) {
        SalePlan plan{.Every = every, .On = on, .Days = days, .Clothes = List<int32_t>::Empty()};
        plan.Sale = New<Setting>();
        plan.Sale->offerid = 7;
        return plan;
    }
    // Returns the sales that run at "now" according to the schedules fetched at "asked".
    static List<Shared<Setting>> At(const SalePlan& plan, int64_t asked, int64_t now) {
        auto sales = List<Shared<Setting>>::Empty();
        for (const auto& schedule : plan.SchedulesAt(asked))
            if (schedule.ValidAt <= now && now <= schedule.InvalidAt)
                sales.Add(Json::Read<Shared<Setting>>(schedule.Manifest.View()));
        return sales;
    }
};

TEST_F(SaleCalendarTest, SellsOtherClothesFromSixInTheEveningOn) {
    SalePlan plan = Make(1, 0, 1);
    plan.Clothes = {11, 12, 13};
    const int64_t change = 20000 * Day + Change;
    const auto before = At(plan, Noon, change - 1), after = At(plan, Noon, change);
    ASSERT_EQ(before.Count(), 1);
    ASSERT_EQ(after.Count(), 1) << "known before it begins";
    EXPECT_NE(before[0]->equipid, after[0]->equipid);
    EXPECT_NE(before[0]->resaleid, after[0]->resaleid) << "it can be bought anew";
    EXPECT_EQ(before[0]->endtime, change - 1);
    EXPECT_EQ(At(plan, Noon + 3 * Day, change + 3 * Day - 1)[0]->equipid, before[0]->equipid);
    plan.Clothes.Add(14);
    plan.Together = 2; // sets alternate as well
    const auto set = At(plan, Noon, change - 1)[0]->equipid, next = At(plan, Noon, change)[0]->equipid;
    EXPECT_EQ(set.Count() + next.Count(), 4);
    EXPECT_FALSE(next.Contains(set[0]) || next.Contains(set[1]));
}

TEST_F(SaleCalendarTest, ComesRoundOnItsDaysAlone) {
    const SalePlan plan = Make(7, 1, 2); // from Friday evening to Sunday evening
    int32_t days = 0;
    for (int day = 0; day < 14; ++day) days += At(plan, Noon + day * Day, Noon + day * Day).Count();
    EXPECT_EQ(days, 4);
}

// Players who keep losing are only helped while the matching offer runs, so each help needs an offer.
TEST_F(SaleCalendarTest, SwitchesOnEachHelp) {
    const auto plans = SalePlan::Read(DataFile::Read("sales.json"));
    const Text table = Folders::Package() + "/../../content/bundles/tables/BLTIN_OstrelEngineData.table";
    const JsonValue help = Json::Parse(Files::ReadText(table).View());
    const auto special = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
    for (const JsonValue& row : help["ae1datas"].Items()) {
        const auto isIts = [&](const SalePlan& plan) {
            return plan.Sale && plan.Sale->shopid == row["shopid"].ToInt() && plan.Sale->offertype == special;
        };
        EXPECT_TRUE(plans.Find(isIts)) << row["shopid"].ToInt();
    }
}

// Points of an event that a stage has given can be bought a second time, so each event needs an offer.
TEST_F(SaleCalendarTest, SellsThePointsOfEachEventAgain) {
    const auto plans = SalePlan::Read(DataFile::Read("sales.json"));
    const auto special = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
    for (const StageEvent& event : StageEvent::All()) {
        const auto isIts = [&](const SalePlan& plan) {
            return plan.Sale && plan.Sale->shopid == event.Product && plan.Sale->offertype == special;
        };
        EXPECT_TRUE(event.Product == 0 || plans.Find(isIts)) << event.Product;
    }
}

TEST_F(SaleCalendarTest, NoOfferHasTheNumberOfAnother) {
    auto known = Set<int32_t>::Empty();
    for (const SalePlan& plan : SalePlan::Read(DataFile::Read("sales.json")))
        EXPECT_TRUE(known.Add(plan.Sale->offerid)) << plan.Sale->offerid;
}

// Operators write the file by hand. One mistake must not cost the players all schedules.
TEST_F(SaleCalendarTest, LeavesOutWhatCannotBeRead) {
    const auto plans = SalePlan::Read(Json::Parse(R"([
        {"Sale": {"offerid": 1, "conditions": [{"type":"StageClear", "params": [15, -1]}]}},
        {"Sale": {"offerid": 2, "conditions": [{"type": "StageClaer", "params": [15, -1]}]}},
        {"Sale": {"offerid": 3, "condition": []}},
        {"Every": 7},
        null,
        {"Sale": {"offerid": 5}}])"));
    ASSERT_EQ(plans.Count(), 2);
    EXPECT_EQ(plans[0].Sale->conditions[0]->type, static_cast<int32_t>(SaleSettingDatas::ConditionType::StageClear));
    EXPECT_EQ(plans[1].Sale->offerid, 5);
    for (const char* left : {"entry 2", "entry 3", "entry 4", "entry 5"}) ExpectError(left);
}

} // namespace
