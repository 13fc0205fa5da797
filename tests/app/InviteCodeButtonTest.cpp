#include "TitleTest.h"
#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/AppServer.h"
#include "server/records/SessionRecords.h"

namespace {

using namespace tavro_App_API;
constexpr const char* Button = "DefaultCanvas/TitleScreen/Invitation/InviteCode";

struct InviteCodeButtonTest : TitleTest {
    Text CodeOfAnother() {
        const auto login = AppServer::Send(AppServer::API::PostLogin, {LoginDevicesRequest{.Uuid = "ann"}});
        Await([&] { return login->IsDone(); });
        return login->ResponseObject.As<LoginDevicesResponse>()->InvitationCode;
    }
};

TEST_F(InviteCodeButtonTest, GivesTheRewardOnceAndOnlyInTime) {
    const Text code = CodeOfAnother();
    Begin();
    Await(CanPlay);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto isThere = [] { return FindObject(Button)->IsActive(); };
    EXPECT_TRUE(isThere());
    const int64_t start = std::exchange(data->mPlayer->StartTime, DateTimeUtil::NowSeconds() - 8 * 86400);
    Frames(2);
    EXPECT_FALSE(isThere());
    data->mPlayer->StartTime = start;
    Frames(2);

    const int32_t jewels = data->mItem->Jewel();
    Press(Button);
    Answer("FriendCodePopup", "Close");
    Frames(50); // it closes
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
    EXPECT_FALSE(isThere());
}

TEST_F(InviteCodeButtonTest, IsThereForNewPlayersWhoseClockIsWrong) {
    Server.SetClockAhead(30 * 86400);
    Begin();
    Await(CanPlay);
    EXPECT_TRUE(FindObject(Button)->IsActive());
}

} // namespace
