/*
 * Sends medals to a scripted server and compares the request bodies with the expected order. The
 * fixture records each body in Sent and answers with an error for medal 201 as long as IsShaky is
 * set. The flag in the player's save tells whether medals are still on their way, and it has to
 * outlast a failed request.
 */
#include "design/DesignTables.h"
#include "design/player/NetworkErrorDatas.h"
#include "engine/platform/Device.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "ui/PopupTest.h"

namespace {

struct HonorRewardsTest : PopupTest {
    std::string Sent;
    bool IsShaky = true; // the server refuses the second medal once

    HonorRewardsTest() {
        Device::Get().FixedReachability = Network::Local;
        tavro_App_API::ApiRequest::RebootFinished();
        // The table gets a single row with the dialog type None, and the test goes through the
        // failed request without pressing any button.
        const auto errors = New<NetworkErrorDatas>();
        errors->datas.Add(
            New<NetworkErrorDatas::NetworkErrorData>(NetworkErrorDatas::NetworkErrorData{.ApiName = "-1",
                                                                                         .CallOption = "-1",
                                                                                         .SceneName = "-1",
                                                                                         .NetworkErrorCode = -1,
                                                                                         .ServerErrorCode = -1,
                                                                                         .DialogType = "None"}));
        GetTables().mNetworkErrorDatas = errors;
        Web.On("/me/honor-reward", [this](const WebCall& call) {
            const std::string body(reinterpret_cast<const char*>(call.Body.Data()), size_t(call.Body.Count()));
            Sent += body + " ";
            const bool fails = IsShaky && body.find("201") != std::string::npos;
            // An answer takes 5 frames, so both calls at the start of the test are made before the
            // first one arrives.
            return ScriptedAnswer{.Status = fails ? 500 : 200, .Body = "{}", .Frames = 5};
        });
    }
    static bool IsUnfinished() { return Data::UserData::Instance()->mPlayer->HonorRewardApiRequestFlg; }
};

// No medal may be lost if the player gets more while others are being sent, or if the server fails once.
TEST_F(HonorRewardsTest, AreSentOneByOneUntilAllHaveArrived) {
    const auto items = Data::UserData::Instance()->mItem;
    // The amounts are the ids less 199, so 200 to 202 get 1 to 3. Medal 203 gets no item and
    // therefore must not show up in Sent.
    for (const int32_t id : {200, 201, 202}) items->AddItem(id, id - 199, 0);
    Manager->SendHonorRewards({200, 201});
    Manager->SendHonorRewards({202, 203});
    EXPECT_TRUE(IsUnfinished());
    Frames(200);
    EXPECT_EQ(Sent, R"({"Amount":1,"HonorID":200} {"Amount":2,"HonorID":201} {"Amount":3,"HonorID":202} )");
    EXPECT_TRUE(IsUnfinished()) << "one has not arrived";
    IsShaky = false;
    Sent = "";
    // Medal 202 arrived although 201 failed before it. So 201 alone is left over, and it goes out
    // ahead of the newly added 200.
    Manager->SendHonorRewards({200});
    RunUntil([] { return !IsUnfinished(); });
    EXPECT_EQ(Sent, R"({"Amount":2,"HonorID":201} {"Amount":1,"HonorID":200} )");
}

} // namespace
