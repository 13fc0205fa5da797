/*
 * Checks how analytics records become JSON and how they enter the queues kept in the player's
 * save. One test hands records straight to ToJson and compares the text, one sends steps and
 * watches the certainty queue along with the count of passed steps, and one expects silence during
 * a test play. The last two look at what waits in the save, not at what reaches a server.
 */
#include "ActionLogTest.h"

#include "analytics/EventLogs.h"
#include "analytics/FriendLogs.h"
#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "analytics/SessionLogs.h"
#include "analytics/ShopLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/hooks/StageHooks.h"
#include "engine/platform/Device.h"
#include "save/items/Item.h"

namespace {

using Define::ActionLog::STEP;
using Define::ActionLog::TutorialPlace;

// Compares the complete text of the records.
TEST_F(ActionLogTest, WritesTheOwnFieldsBeforeThePlayersState) {
    // Midnight UTC on 1 January 2032. The expected state shows it twice, as date 20320101 and as
    // local_ts 1956528000.
    constexpr int64_t FirstOf2032 = 1956528000;
    DateTimeUtil::SetServerTime(FirstOf2032);
    Device::Get().Country = "FR";
    Device::Get().Language = "de";
    const Shared<Data::UserData> save = Data::UserData::Instance();
    // The second argument is the price of the whole lot: 4 jewels for 2 are logged at a cost of
    // 0.5 apiece, 1 jewel for 3 at 3.0. paid_ccy is the sum 4 + 1 = 5.
    save->mItem->AddPaidJewel(4, 2);
    save->mItem->AddPaidJewel(1, 3);
    Queue().m_Store_CurrencyCode_Google = Text(); // absent in saves from before this field existed
    Queue().mLastSection = -1;
    // Ends with the closing brace, while the own fields of a record end with a comma or are empty,
    // so "{" + own + state makes a whole object.
    const Text state = R"("version":)" + Define::Common::VersionStr() +
                       R"(,"paid_ccy":5,"free_ccy":0,)"
                       R"("paid_ccy_detail":"[{\"cost\":0.500000,\"value\":4},{\"cost\":3.000000,\"value\":1}]",)"
                       R"("device_cc":"FR","store_currency_code":"","language":"JP","device_language":"de",)"
                       R"("store_name":"Google Play","app_name":"zizeze","ts":0,"date":20320101,"play_days":1,)"
                       R"("continuous_days":1,"interval_days":0,"local_ts":1956528000,"total_time":0,"section":-1,)"
                       R"("progress":0,"area_id":0,"level":0,"vip":0})";

    const ActionLog::ActionLog_friend_app friendApp{.type = 0, .friends = 3};
    const ActionLog::ActionLog_island_section section;
    const ActionLog::ActionLog_challenge_reward reward{.challenge_id = -33, .get_key_num = 3};
    // An empty title is written as "", while a text left unset, such as _friend_id, gives null.
    // \x1B and the letters outside ASCII are expected unescaped.
    const ActionLog::ActionLog_error_research error{.title = "", .body = "\"Grün\"\\\t\r\n\b\f\x1B 猫"};
    const ActionLog::ActionLog_offer_charges offer{
        .offer_id = INT64_MAX, .product_id = "a", .cost_doll = 0.99f, .cost = 1e15, .unlock_num = true};
    const ActionLog::ActionLog_island_task task{.section_progress_rate = 0.00001};
    const std::pair<ActionLog::RecordView, const char*> records[] = {
        {View(friendApp), R"("type":0,"friends":3,"_friend_id":null,)"},
        {View(section), ""},
        // The server expects this key with a trailing space.
        {View(reward), R"("challenge_id":-33,"item_id":0,"get_num":0,"get_key_num ":3,"start_time":0,"end_time":0,)"},
        {View(error), "\"title\":\"\",\"body\":\"\\\"Grün\\\"\\\\\\t\\r\\n\\b\\f\x1B 猫\","},
        {View(offer), R"("offer_id":9223372036854775807,"purchase_seg":0,"product_id":"a",)"
                      R"("cost_doll":0.990000009536743,"cost":1E+15,"currency_code":null,"charge_free_ccy":0,)"
                      R"("charge_paid_ccy":0,"unlock_num":1,)"},
        {View(task), R"("task_id":0,"task_name":null,"section_progress":0,"section_progress_rate":1E-05,)"
                     R"("acorn_use":0,"acorn_num":0,)"},
    };
    for (const auto& [record, own] : records) EXPECT_EQ(ActionLog::ToJson(record), "{" + Text(own) + state);
}

TEST_F(ActionLogTest, TellsEachStepOnceForItsPlace) {
    // The rows build on each other: Told and Counted are totals after the row. The second row
    // repeats the first and changes nothing. The third has the same step at another place, so it
    // is queued, but with Counts false the count stays at 1.
    constexpr struct {
        STEP Step;
        TutorialPlace Place;
        bool Counts;
        int Told, Counted;
    } Cases[] = {
        {STEP::SYSTEM_WAKEUP, TutorialPlace::First, true, 1, 1},
        {STEP::SYSTEM_WAKEUP, TutorialPlace::First, true, 1, 1},
        {STEP::SYSTEM_WAKEUP, TutorialPlace::Island, false, 2, 1},
        {STEP::SYSTEM_POLICY, TutorialPlace::Island, true, 3, 2},
    };
    for (const auto& [step, place, counts, told, counted] : Cases) {
        ActionLog::Send_step({.step = step, .place = place}, counts);
        EXPECT_EQ(Queue().mActionLogCertaintySendList.Count(), told);
        EXPECT_EQ(Queue().mStepPassedCount, counted);
    }
    // The record carries a total that already includes its own step.
    EXPECT_EQ(Json::Parse(Queue().mActionLogCertaintySendList.Last()->flag_body)["total_count"].ToInt(), 2);
}

TEST_F(ActionLogTest, KeepsQuietAboutStagesThatAreTriedOut) {
    StageHooks::IsTestPlay = [] { return true; };
    ActionLog::Send_menu_enter({.enter = 3});
    EXPECT_EQ(Take(), "");
}

} // namespace
