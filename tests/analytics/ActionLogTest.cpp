#include "analytics/ActionLog.h"

#include "analytics/ItemLogs.h"
#include "analytics/MenuLogs.h"
#include "analytics/SessionLogs.h"
#include "analytics/ShopLogs.h"
#include "core/Hooks.h"
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/ActiionLogSaves.h"
#include "save/Item.h"
#include "save/UserData.h"

namespace {

struct ActionLogTest : GameTest {
    static Data::User::ActiionLogSaves& Queue() { return *Data::UserData::Instance()->mActionLogSaves; }
    static Text Last() { return Queue().mActionLogList.Last()->flag_body; }
};

TEST_F(ActionLogTest, WritesTheOwnFieldsBeforeThePlayersState) {
    Data::UserData::Instance()->mItem->AddPaidJewel(4, 2);
    ActionLog::Send_download_error({.load_id = 7, .progress_rate = 12.5, .os = "say \"hi\"\n"}, false);
    const std::string_view start = R"({"load_id":7,"type":0,"pop_seg":0,"asset_version":0,"size":0,"error_count":0,)"
                                   R"("progress_rate":12.5,"device_name":null,"os":"say \"hi\"\n",)"
                                   R"("internet_connection":0,"version":2233,"paid_ccy":4,"free_ccy":)";
    EXPECT_EQ(Last().View().substr(0, start.size()), start);
    const JsonValue record = Json::Parse(Last());
    EXPECT_EQ(record.Members().Count(), 10 + 22);
    EXPECT_EQ(record["paid_ccy_detail"].ToText(), R"([{"cost":0.500000,"value":4}])");
}

} // namespace
