#include "app/title/InviteCodeButton.h"

#include "HomeTest.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "home/HomeReports.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/FriendRecords.h"
#include "server/records/GoodsRecords.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"

namespace {

using namespace tavro_App_API;
constexpr const char* Button = "DefaultCanvas/TitleScreen/Invitation/InviteCode";

struct InviteCodeButtonTest : HomeTest {
    static bool IsThere() { return FindObject(Button)->IsActive(); }
    void BeginWithButton() {
        Begin();
        Await([] { return CanPlay() && IsThere(); });
    }
    Text CodeOfAnother() {
        const auto login = AppServer::Send(AppServer::API::PostLogin, {LoginDevicesRequest{.Uuid = "ann"}});
        Await([&] { return login->IsDone(); });
        const auto answer = login->ResponseObject.As<LoginDevicesResponse>();
        LoginDevicesResponse::SetSessionId(answer->SessionID);
        return answer->InvitationCode;
    }
};

TEST_F(InviteCodeButtonTest, GivesTheRewardOnceAndOnlyInTime) {
    const Text code = CodeOfAnother();
    BeginWithButton();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const int64_t start = std::exchange(data->mPlayer->StartTime, DateTimeUtil::NowSeconds() - 8 * 86400);
    Frames(2);
    EXPECT_FALSE(IsThere());
    data->mPlayer->StartTime = start;
    Frames(2);

    const int32_t jewels = data->mItem->Jewel();
    Press(Button);
    Answer("FriendCodePopup", "Close");
    Frames(50); // waits until the dialog is closed
    EXPECT_EQ(data->mItem->Jewel(), jewels);
    Press(Button);
    Await([] {
        return PopupManager::Instance()->CurrentPopup() && PopupManager::Instance()->CurrentPopup()->IsPlayable();
    });
    Type("FriendCodePopup/Code", code);
    Answer("FriendCodePopup", "InputCode");
    Answer("CommonPopupMini", "OK");
    EXPECT_EQ(data->mItem->Jewel(), jewels + 20);
    EXPECT_FALSE(data->mPlayer->InviteFriendCode.IsEmpty());
    Frames(2);
    EXPECT_FALSE(IsThere());
}

// The player who has sent the invitation is rewarded when the invited one has reached a certain step of the island.
TEST_F(InviteCodeButtonTest, PaysTheOneWhoHasInvited) {
    const Text code = CodeOfAnother();
    BeginWithButton();
    Press(Button);
    Await([] { return IsFront("FriendCodePopup"); });
    Type("FriendCodePopup/Code", code);
    Answer("FriendCodePopup", "InputCode");
    Answer("CommonPopupMini", "OK");
    KnowIsland();
    Frames(30);
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
    GoBackHome();
    const auto report = [&] {
        const auto sent = StartProcessTask(HomeReports::Send(*HomeGame::Instance()));
        Await([&] { return !sent.IsRunning(); });
        return Heard("/friend-invitation/complete");
    };
    for (const auto& step : GetTables().IslandMasterData->progressList) {
        if (step->objectname == "S0002_03") EXPECT_EQ(report(), 0) << "too early";
        Save().mIsland->SetProgress(0, step->id, false);
        if (step->objectname == "S0002_03") break;
    }
    EXPECT_EQ(report(), 1);
    EXPECT_EQ(report(), 1) << "once";

    CodeOfAnother(); // logs in as the first player again
    const auto box = AppServer::Send(AppServer::API::GetPresents, {});
    Await([&] { return box->IsDone(); });
    const auto presents = box->ResponseObject.As<GetPresentsResponse>()->Presents;
    ASSERT_EQ(presents.Count(), 1);
    EXPECT_EQ(presents[0].Type, int32_t(Data::User::Present::ENUM_TYPE::FRIEND_INVITE));
    EXPECT_EQ(presents[0].Items[0].Num, 20);
}

// A friend's link opens the dialog as well, even if the title couldn't get the invitation's data. If the player is no
// longer new, a message tells that it's too late.
TEST_F(InviteCodeButtonTest, TakesCodesOfLinksInTimeOnly) {
    Server.Add({.Path = "/friend-invitation", .Count = 100, .Status = 500, .Body = "{}"});
    Begin();
    Await(CanPlay);
    ASSERT_FALSE(FriendManager::Instance()->mGetFriendInvitationResponse);
    Server.EndFaults();
    const auto button = FindObject<InviteCodeButton>("DefaultCanvas/TitleScreen/Invitation");
    const auto follow = [&] { StartTask(button, button->InputInviteCode("ABCDE23456", true)); };
    follow();
    Answer("FriendCodePopup", "Close");
    Frames(50);
    Data::UserData::Instance()->mPlayer->StartTime -= 400 * 86400;
    follow();
    Answer("CommonPopupMini", "OK");
}

TEST_F(InviteCodeButtonTest, IsThereForNewPlayersWhoseClockIsWrong) {
    Server.SetClockAhead(30 * 86400);
    BeginWithButton();
}

} // namespace
