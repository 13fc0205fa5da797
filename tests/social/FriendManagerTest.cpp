/*
 * Drives FriendManager with scripted web answers and a server clock set by hand. The fixture
 * prepares the network, the save and the time before it fetches the manager. A test then scripts
 * the answers it cares about, runs a request to its end with Do, and reads the friend records or
 * the save, or counts the calls with CallsOf. Moving the clock stands in for waiting where a
 * request is limited by time.
 */
#include "social/FriendManager.h"

#include "core/DateTimeUtil.h"
#include "core/ciphers/CryptograpUtil.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/VisitorInfo.h"
#include "engine/describe/Json.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"

namespace {

using Flag = Define::OtherFlag::Id;

constexpr int64_t Noon = 1'750'075'200; // six hours before the next game day

struct FriendManagerTest : GameTest {
    Ref<FriendManager> Friends;
    Shared<Data::UserData> Save = Data::UserData::Instance();

    FriendManagerTest() {
        Device::Get().FixedReachability = Network::Local;
        Save->Load(true);
        DateTimeUtil::SetServerTime(Noon);
        Friends = FriendManager::Instance();
        // Addresses without an answer of their own get an empty object, so a test scripts just the
        // calls it is about.
        Web.On("/", {.Body = "{}"});
    }

    void Do(const Task<>& task) {
        const auto running = StartTask(Friends, task);
        RunUntil([&] { return !running.IsRunning(); });
    }
    // Counts from the start of the test or the last ClearCalls, so expected numbers are running
    // totals.
    int CallsOf(const char* part) const {
        int count = 0;
        for (const WebCall& call : Web.Calls()) count += call.Address.Contains(part);
        return count;
    }
};

TEST_F(FriendManagerTest, KeepsFriendsApartFromOthers) {
    Web.On("/users/profile", {.Body = R"({"RankingProfiles":[{"FriendID":"rival","Name":"Rival","Level":7}]})"});
    // Item 20 comes twice, with 2 and 3, and the expected 2 shows that the first entry counts, not
    // the sum. Ben's outfit is not JSON and has to end as an empty one. His name loses its markup
    // and is cut to 24 characters.
    Web.On("/friends", {.Body = R"({"Users":[
        {"FriendID":"a","Name":"Ann","Level":9,"MewkinData":"{\"HelmItemId\":5}",
         "ExtraItemList":[{"ItemID":19,"Amount":1},{"ItemID":20,"Amount":2},{"ItemID":20,"Amount":3}]},
        {"FriendID":"b","Name":"<size=900>Ben, who has far too much to say","MewkinData":"no outfit"}]})"});
    Web.On("/users/detail", {.Body = R"({"FriendStatus":1})"});
    Do(Friends->SendPostUsersProfiles({"rival"}));
    // This profile is known before the friend list arrives, so the list has to update the existing
    // entry as well.
    const auto asked = StartProcessTask(PlayerProfiles::Fetch("a"));
    RunUntil([&] { return !asked.IsRunning(); });
    Do(Friends->GetFriendList());
    EXPECT_EQ(PlayerProfiles::FindKnown("a")->m_PlayerState, PlayerInfoData::PlayerState::Friend) << "she has agreed";
    EXPECT_EQ(Friends->GetFriendInfoDataDic_FriendCount(), 2);
    EXPECT_EQ(Friends->GetFriendInfoData("a")->MemoryCrystalShard, 2);
    EXPECT_EQ(Friends->GetFriendVisitMyMewkinData("a")->HelmItemId, 5);
    EXPECT_EQ(Friends->GetFriendVisitMyMewkinData("b")->HelmItemId, 0);
    EXPECT_EQ(Friends->GetFriendInfoData("b")->Name, "Ben, who has far too muc") << "what another game sends";

    // A failed request says nothing about the friends, so both stay. An empty list that did arrive
    // is an answer: it removes the two friends and leaves the rival, who was never one.
    Web.On("/friends", {.Status = 500});
    Do(Friends->GetFriendList());
    EXPECT_FALSE(Friends->LastGetFriendsRequestSuccess);
    EXPECT_EQ(Friends->GetFriendInfoDataDic_FriendCount(), 2);

    Web.On("/friends", {.Body = R"({"Users":[]})"});
    Do(Friends->GetFriendList());
    EXPECT_EQ(Friends->FriendInfoDataDic.Keys(), List<Text>({"rival"}));
}

TEST_F(FriendManagerTest, LearnsFromLaterAnswersWithoutForgetting) {
    const auto tell = [&](FriendInfoData info, bool isFriend) {
        Friends->SetFriendInfoData("a", New<FriendInfoData>(info), isFriend);
    };
    tell({.Name = "Ann", .StageID = 9, .MasterRankingRibbonID = 3, .HonerRewardList = {{1, 200}}}, true);
    const Shared<FriendInfoData> ann = Friends->GetFriendInfoData("a");
    // Fields missing here, such as the name, the ribbon and the rewards, must not erase what is
    // known, and the lower stage 8 does not replace 9. The record is changed in place, since ann
    // was fetched before this call. IsFriend does follow the latest answer.
    tell({.StageID = 8, .RirePower = 50}, false); // the shorter record of a profile
    EXPECT_EQ(ann->Name, "Ann");
    EXPECT_EQ(ann->StageID, 9);
    EXPECT_EQ(ann->RirePower, 50);
    EXPECT_EQ(ann->MasterRankingRibbonID, 3);
    EXPECT_EQ(ann->HonerRewardList.Count(), 1);
    EXPECT_FALSE(ann->IsFriend);
}

TEST_F(FriendManagerTest, AsksNoMoreOftenThanNeeded) {
    Web.On("/to-me", {.Body = R"({"Users":[{"FriendID":"a"}]})"});
    Web.On("/friend-invitation", {.Body = R"({"FriendCount":1})"});
    struct Step {
        int Seconds; // seconds since the first step
        int Receptions, Invitations;
    };
    // Receptions are asked for again after more than 600 seconds: not at 600, but at 601, and
    // again at 21599. At 21600 just one second has passed since then, so their count stays 3.
    // Invitations wait for the next game day, which begins at 21600.
    for (const Step& step : {Step{0, 1, 1}, {600, 1, 1}, {601, 2, 1}, {6 * 3600 - 1, 3, 1}, {6 * 3600, 3, 2}}) {
        DateTimeUtil::SetServerTime(Noon + step.Seconds);
        Do(Friends->GetReceptionList());
        Do(Friends->GetFriendInvitation());
        EXPECT_EQ(CallsOf("/to-me"), step.Receptions) << step.Seconds;
        EXPECT_EQ(CallsOf("/friend-invitation"), step.Invitations) << step.Seconds;
    }
    EXPECT_TRUE(Friends->IsNoticeFriendReception);

    Do(Friends->GetFriendList()); // the list is empty
    // The clock has not moved, so the third invitation request is owed to the friend list, which
    // came back empty although the invitation answer spoke of one friend.
    Do(Friends->GetFriendInvitation());
    EXPECT_EQ(CallsOf("/friend-invitation"), 3);
}

// The title waits for this task.
TEST_F(FriendManagerTest, StartsWhateverTheServerDoes) {
    Do(Friends->InitFriend());
    EXPECT_EQ(CallsOf("/me/mewkin"), 1);
    EXPECT_EQ(CallsOf("/me/island"), 0) << "the player has not logged in yet";
    // A server error, unreadable JSON and a lost connection. The test is that Do returns, which
    // needs the task to end in each case.
    for (const ScriptedAnswer& answer : {ScriptedAnswer{.Status = 500}, {.Body = "["}, {.Dropped = true}}) {
        Web.On("/", answer);
        Do(Friends->InitFriend());
    }
    Web.ClearCalls();
    GetService().OfflineMode = true;
    Do(Friends->InitFriend());
    EXPECT_TRUE(Web.Calls().IsEmpty());
}

TEST_F(FriendManagerTest, TellsTheIslandOnceADay) {
    Save->mPlayer->OtherFlag.On(Flag::FirstLogined);
    Save->mIsland->LastPutMeIsland = DateTimeUtil::Now();
    // One second short of a day sends nothing, and a full day sends once. At 86500 the total is
    // still 1, because the sending at 86400 renewed the time stamp.
    for (const auto& [seconds, calls] : {std::pair(86399, 0), {86400, 1}, {86500, 1}}) {
        DateTimeUtil::SetServerTime(Noon + seconds);
        Do(Friends->InitFriend());
        EXPECT_EQ(CallsOf("/me/island"), calls) << seconds;
    }
}

TEST_F(FriendManagerTest, NotesAnIslandThatCouldNotBeTold) {
    const auto isNoted = [&] { return Save->mPlayer->OtherFlag.IsOn(Flag::OfflineAPIRequest); };
    Web.On("/me/island", {.Status = 500});
    FriendManager::SendPutMeIsland();
    // The time is noted as soon as the request goes out, before any frame has run. The flag
    // follows once the failure has arrived, hence the RunUntil.
    EXPECT_EQ(Save->mIsland->LastPutMeIsland, DateTimeUtil::Now());
    RunUntil(isNoted);

    // Both traces of the first half are wiped, so the flag below can come only from the offline
    // call. Offline, the flag is set at once and the time stays unset, as nothing was sent.
    Save->mPlayer->OtherFlag.Off(Flag::OfflineAPIRequest);
    Save->mIsland->LastPutMeIsland = DateTime();
    GetService().OfflineMode = true;
    FriendManager::SendPutMeIsland();
    EXPECT_TRUE(isNoted());
    EXPECT_EQ(Save->mIsland->LastPutMeIsland, DateTime());
}

TEST_F(FriendManagerTest, ListsFriendsWithWhatTheyHaveDone) {
    Friends->SetFriendMyMewkinData("a", R"({"WearItemId":4})");
    tavro_App_API::UserInfoResponse user;
    user.FriendID = "a";
    user.ActivityData = R"({"questtime":5})";
    EXPECT_EQ(Friends->GetFriendListViewData(user)->UserActivity.questtime, 5);
    EXPECT_EQ(Friends->GetFriendListViewData(user)->UserMewkinData->WearItemId, 4);
    // Unreadable activity gives an empty record, not the 5 read before.
    user.ActivityData = "{";
    EXPECT_EQ(Friends->GetFriendListViewData(user)->UserActivity.questtime, 0);
}

// The stored copy is used if the server has nothing newer, or if its response can't be read.
TEST_F(FriendManagerTest, KeepsTheIslandsOfOthers) {
    const VisitIslandData island{.Progress = 3};
    const Text json = Json::Write(island);
    // The client sends the checksum of its stored copy within the address, and this server leaves
    // the island out if it matches. The island travels as text inside JSON, so it is written
    // twice.
    Web.On("/users/island", [&](const WebCall& call) {
        const bool isKnown = call.Address.Contains(CryptograpUtil::GetStringCRC(json).View());
        return ScriptedAnswer{.Body = "{\"IslandData\":" + Json::Write(isKnown ? Text("") : json).Str() + "}"};
    });
    Do(Friends->SendGetUserIsland("a"));
    const Shared<VisitIslandData> known = Friends->GetFriendVisitIslandData("a");
    EXPECT_EQ(known->Progress, 3);
    Do(Friends->SendGetUserIsland("a"));
    EXPECT_EQ(Friends->GetFriendVisitIslandData("a"), known);
    Web.On("/users/island", {.Body = R"({"IslandData":"{\"Progress\":"})"});
    Do(Friends->SendGetUserIsland("a"));
    EXPECT_EQ(Friends->GetFriendVisitIslandData("a"), known);
    // Nothing is stored for this player, so the same unreadable answer leaves no island at all.
    Do(Friends->SendGetUserIsland("b"));
    EXPECT_FALSE(Friends->GetFriendVisitIslandData("b"));
}

TEST_F(FriendManagerTest, ReplacesTheVisitors) {
    Save->mIsland->FriendVisitorInfoDic.Add("old", New<VisitorInfo>());
    Web.On("/visitor", {.Body = R"({"VisitorProfiles":[{"FriendID":"a","Level":4},{"FriendID":"b"}]})"});
    Do(Friends->SendGetVisitor(20));
    EXPECT_EQ(Save->mIsland->FriendVisitorInfoDic.Keys(), List<Text>({"a", "b"}));
    EXPECT_EQ(Save->mIsland->FriendVisitorInfoDic["a"]->Level, 4);
    // The answer has no outfit for this visitor, yet the record must hold one that can be used.
    EXPECT_TRUE(Save->mIsland->FriendVisitorInfoDic["b"]->MewkinData);
    EXPECT_EQ(Save->mPlayer->LastGetVisitor, DateTimeUtil::Now());
}

} // namespace
