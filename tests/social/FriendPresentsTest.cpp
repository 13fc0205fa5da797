/*
 * Sends a friend a present and checks the reward and the daily limit. The fixture sets up a table
 * with a single reward of 20 acorns and a player with none, so the totals show how often it was
 * paid. Send runs the request to its end, and IsEnableSendPresent then tells whether the save has
 * noted it.
 */
#include "social/FriendPresents.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/items/Item.h"

namespace {

struct FriendPresentsTest : GameTest {
    static constexpr int64_t Noon = 1'750'075'200; // six hours before the next game day
    Shared<Data::UserData> Save = Data::UserData::Instance();

    FriendPresentsTest() {
        Device::Get().FixedReachability = Network::Local;
        Save->Load(true);
        DateTimeUtil::SetServerTime(Noon);
        const auto rewards = New<FriendPresentRewardDatas>();
        rewards->sendRewards.Add(New<FriendPresentRewardDatas::Reward>(FriendPresentRewardDatas::Reward{5, 20, 1}));
        GetTables().FriendPresentRewardData = rewards;
        Save->mItem->SetAcorn(0);
    }
    bool Send() {
        const auto sending = StartProcessTask(FriendPresents::Send("ann", FriendPresents::Place::Island));
        RunUntil([&] { return !sending.IsRunning(); });
        return sending.Result()->IsSent;
    }
};

// The player gets acorns for sending a present, once per day. This also works if another device has already sent it.
TEST_F(FriendPresentsTest, GivesSomethingBack) {
    // An ordinary refusal pays nothing and leaves the present available for another try.
    Web.On("/good/ann/send", {.Status = 400, .Body = R"({"Code":99})"});
    EXPECT_FALSE(Send());
    EXPECT_TRUE(FriendPresents::IsEnableSendPresent("ann"));
    EXPECT_EQ(Save->mItem->Acorn(), 0);

    for (int day = 0; day < 2; ++day) {
        // The second day's refusal with code 41 counts as sent, so the acorns go from 20 to 40 and
        // the present is used up for that day too.
        Web.On("/good/ann/send",
               day == 0 ? ScriptedAnswer{.Body = "{}"} : ScriptedAnswer{.Status = 400, .Body = R"({"Code":41})"});
        EXPECT_TRUE(Send());
        EXPECT_EQ(Save->mItem->Acorn(), 20 * (day + 1));
        EXPECT_FALSE(FriendPresents::IsEnableSendPresent("ann"));
        DateTimeUtil::SetServerTime(Noon + 86'400 * (day + 1));
        EXPECT_TRUE(FriendPresents::IsEnableSendPresent("ann"));
    }
}

} // namespace
