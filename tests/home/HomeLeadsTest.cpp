/*
 * Checks when a visit home may prompt the player to invite friends, link an account or request new
 * friends. The fixture starts from a fixed server time and friend data that counts as loaded, so a
 * test changes just the dates, counts or replies it is about. The invitation and friend request
 * checks answer at once, while the one for the backup needs a web request and gives its answer on
 * a later call.
 */
#include "home/HomeLeads.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/text/Format.h"
#include "home/HomeEntry.h"
#include "home/HomeRequests.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "server/records/FriendRecords.h"
#include "social/FriendManager.h"
#include "ui/PopupTest.h"

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;
constexpr int64_t Noon = 1'750'075'200; // six hours before the next game day

struct HomeLeadsTest : PopupTest {
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    const Ref<FriendManager> Friends = FriendManager::Instance();
    Data::User::Player& Player = *Data::UserData::Instance()->mPlayer;

    HomeLeadsTest() {
        MasterDataLoader::IsRemoteDataLoaded = true;
        DateTimeUtil::SetServerTime(Noon);
        for (const char* step : {"S0002_03", "S0002_06"})
            Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add(step);
        Friends->mGetFriendInvitationResponse = New<tavro_App_API::GetFriendInvitationResponse>();
        Friends->mGetFriendInvitationResponse->InviteSelfRewardLimit = 10;
        Friends->m_FriendRequestsFromMeList = New<tavro_App_API::ReqUserListResponse>();
        Friends->LastGetFriendsRequestSuccess = Friends->LastSendFriendRequestsFromMeRequestSuccess = true;
    }
};

TEST_F(HomeLeadsTest, SpeakOfInvitationsNowAndThen) {
    // The wait since the last invitation is longer for an older player: three days after the first
    // start 19 hours are enough and 17 aren't, while after ten days it takes the full 90 hours.
    // With 30 friends even that isn't enough.
    const struct {
        int64_t Age, Last; // seconds since the player's first start, and since the last invitation
        int32_t Friends;
        bool IsDue;
    } cases[] = {
        {23 * Hour, 23 * Hour, 0, false},    {3 * Day, 19 * Hour, 0, true},  {3 * Day, 17 * Hour, 0, false},
        {10 * Day, 90 * Hour - 1, 0, false}, {10 * Day, 90 * Hour, 0, true}, {10 * Day, 90 * Hour, 29, true},
        {10 * Day, 90 * Hour, 30, false},
    };
    for (const auto& each : cases) {
        Player.StartTime = Noon - each.Age;
        Player.LeadInviteFriendsPrevTime = Noon - each.Last;
        Friends->mGetFriendInvitationResponse->FriendCount = each.Friends;
        EXPECT_EQ(HomeLeads::IsInvitationDue(*Home), each.IsDue) << each.Age << " " << each.Last << " " << each.Friends;
    }
    Home->Entry->mOnEnterCnt = 2;
    EXPECT_FALSE(HomeLeads::IsInvitationDue(*Home)) << "only when he comes home";
}

// The home asks the server whether the save is linked to an account, but doesn't wait for the response.
TEST_F(HomeLeadsTest, SpeakOfABackupOnceTheServerKnowsThatThereIsNone) {
    const struct {
        const char* Links;
        bool IsLacking;
    } cases[] = {{R"({"OrvaneID": "pip"})", false}, {"{}", true}};
    GetTables().mSettingManifest = New<SettingManifest>();
    GetTables().mSettingManifest->enableOrvaneId = 1;
    for (const auto& each : cases) {
        Web.On("migrate/linked-id", {.Body = each.Links});
        // This call sends the request and returns false, as no reply is there yet. The frames
        // after it let the reply arrive and set the flag in Requests.
        EXPECT_FALSE(HomeLeads::LacksBackup(*Home));
        Frames(30);
        EXPECT_EQ(Home->Requests->LacksBackup, each.IsLacking);
    }
    // Returns the flag that the last round left set, and clears it in doing so.
    EXPECT_TRUE(HomeLeads::LacksBackup(*Home));
    EXPECT_FALSE(Home->Requests->LacksBackup);
}

TEST_F(HomeLeadsTest, SuggestFriendsWhileThereIsRoom) {
    Friends->m_FriendRequestsFromMeList->Users = List<tavro_App_API::FriendRequestUserInfo>::OfSize(5);
    // Friends and open requests share the room: 24 friends and 5 requests make 29 and leave a
    // place, 25 friends make 30 and leave none. Old friends are cleared first, or those of the
    // previous call would count as well.
    const auto isDue = [&](int friends, int64_t days) {
        Friends->ClearFriendInfoDatas();
        for (int i = 0; i < friends; ++i) Friends->SetFriendInfoData(ToText(i), New<FriendInfoData>(), true);
        Player.AutoFriendRequestPrevTime = Noon - days * Day;
        return HomeLeads::AreRequestsDue(*Home);
    };
    EXPECT_TRUE(isDue(24, 30));
    EXPECT_FALSE(isDue(25, 30));
    EXPECT_FALSE(isDue(24, 29));
}

} // namespace
