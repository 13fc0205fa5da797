#include "ActionLogTest.h"

#include "analytics/EventLogs.h"
#include "analytics/MenuLogs.h"
#include "core/DateTimeUtil.h"
#include "core/hooks/StageHooks.h"
#include "save/items/Item.h"

namespace {

using Define::ActionLog::STEP;
using Define::ActionLog::TutorialPlace;

TEST_F(ActionLogTest, WritesTheOwnFieldsBeforeThePlayersState) {
    DateTimeUtil::SetServerTime(1956528000); // the first second of 2032
    Data::UserData::Instance()->mItem->AddPaidJewel(4, 2);
    ActionLog::Send_download_error({.load_id = 7, .progress_rate = 12.5, .os = "say \"hi\"\n"}, false);
    const Text json = Queue().mActionLogList.First()->flag_body;
    const std::string_view start = R"({"load_id":7,"type":0,"pop_seg":0,"asset_version":0,"size":0,"error_count":0,)"
                                   R"("progress_rate":12.5,"device_name":null,"os":"say \"hi\"\n",)"
                                   R"("internet_connection":0,"version":2233,"paid_ccy":4,"free_ccy":)";
    EXPECT_EQ(json.View().substr(0, start.size()), start);
    const JsonValue record = Json::Parse(json);
    EXPECT_EQ(record.Members().Count(), 10 + 22);
    EXPECT_EQ(record["paid_ccy_detail"].ToText(), R"([{"cost":0.500000,"value":4}])");
    EXPECT_EQ(record["date"].ToInt(), 20320101);
    EXPECT_EQ(record["store_currency_code"], JsonValue(""));
}

TEST_F(ActionLogTest, KeepsTheKeyThatTheReceiverKnows) {
    ActionLog::Send_challenge_reward({.get_key_num = 3});
    JsonValue record;
    Take(&record);
    EXPECT_EQ(record["get_key_num "].ToInt(), 3);
}

TEST_F(ActionLogTest, TellsEachStepOnceForItsPlace) {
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
    EXPECT_EQ(Json::Parse(Queue().mActionLogCertaintySendList.Last()->flag_body)["total_count"].ToInt(), 2);
}

TEST_F(ActionLogTest, KeepsQuietAboutStagesThatAreTriedOut) {
    StageHooks::IsStageEditorTestPlay = [] { return true; };
    ActionLog::Send_menu_enter({.enter = 3});
    EXPECT_EQ(Take(), "");
}

} // namespace
