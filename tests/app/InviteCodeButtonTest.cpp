#include "TitleTest.h"
#include "app/TitleHooks.h"
#include "core/DateTimeUtil.h"
#include "save/Item.h"
#include "save/Player.h"
#include "save/UserData.h"
#include "server/records/FriendRecords.h"

namespace {

using tavro_App_API::GetFriendInvitationResponse;
constexpr const char* Button = "DefaultCanvas/TitleScreen/Invitation/InviteCode";

struct InviteCodeButtonTest : TitleTest {};

TEST_F(InviteCodeButtonTest, GivesTheRewardOnceAndOnlyInTime) {
    Begin();
    Await(CanPlay);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto isThere = [] { return FindObject(Button)->IsActive(); };
    EXPECT_TRUE(isThere()) << "the server invites new players";

    const auto invitation = New<GetFriendInvitationResponse>();
    invitation->CodeInputReceptionSec = 3600;
    invitation->InvitedVisitorReward = {{5, 10}, {2, 20}};
    bool isAccepted = false;
    TitleHooks& hooks = GetTitleHooks();
    hooks.Invitation = [&] { return invitation; };
    hooks.EnterInviteCode = [&](const Text&, const Callback<bool>& accepted) { accepted(isAccepted); };
    data->mPlayer->StartTime = DateTimeUtil::NowSeconds() - 4000;
    Frames(2);
    EXPECT_FALSE(isThere());
    data->mPlayer->StartTime = DateTimeUtil::NowSeconds() - 60;
    Frames(2);
    const int32_t jewels = data->mItem->Jewel(), acorns = data->mItem->Acorn();
    Press(Button);
    Frames(10);
    EXPECT_EQ(data->mItem->Jewel(), jewels) << "a wrong code";
    isAccepted = true;
    Press(Button);
    Frames(10);
    EXPECT_EQ(data->mItem->Jewel(), jewels + 20);
    EXPECT_EQ(data->mItem->Acorn(), acorns + 10);
    EXPECT_FALSE(isThere());
}

} // namespace
