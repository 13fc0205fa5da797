/*
 * Checks which other players' companions visit the island, in which order they are chosen, and how
 * one of them behaves. The fixture fixes the server time, completes the steps of the island and
 * offers helpers that enter strangers in the save and friends in the friend manager. The tests
 * then load the visitors anew and read their ids, or follow the first of them on its walk and
 * through a tap.
 */
#include "IslandSceneTest.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/IslandData.h"
#include "engine/text/Format.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "island/companions/IslandVisitors.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace {

struct VisitorsTest : IslandSceneTest {
    // Both are in seconds, so the last login of a friend who was away for 4 days is Now minus
    // 345,600.
    static constexpr int64_t Now = 1'750'075'200, Day = 86'400;

    VisitorsTest() {
        DateTimeUtil::SetServerTime(Now);
        for (const auto& step : GetTables().IslandMasterData->progressList)
            Save().mIsland->SetProgress(0, step->id, false);
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    // A stranger is known only from the visitor list in the island's save, while AddFriend enters
    // its players in the friend manager.
    static void AddStranger(const Text& id) {
        Save().mIsland->FriendVisitorInfoDic.Put(
            id, New<VisitorInfo>(VisitorInfo{.FriendID = id, .MewkinData = New<VisitMyMewkinData>()}));
    }
    static void AddFriend(const Text& id, int64_t daysAway) {
        const auto info = New<FriendInfoData>();
        info->AppVersion = 2233;
        info->LastLogin = static_cast<int32_t>(Now - daysAway * Day);
        FriendManager::Instance()->SetFriendInfoData(id, info, true);
        FriendManager::Instance()->SetFriendMyMewkinData(id, R"({"WearItemId":130003})");
    }
    // Loads the visitors again on each call and returns their ids in the order of the list, which
    // the tests rely on.
    List<Text> Guests() {
        Island->Visitors->LoadAvatarFriendIsland();
        Frames(20);
        List<Text> ids = List<Text>::Empty();
        for (const auto& cat : Island->Visitors->AvatarFriendIslandList) ids.Add(cat->Visitor().FriendID);
        return ids;
    }
};

TEST_F(VisitorsTest, FriendsComeFirstAndStrangersFillTheIsland) {
    const int32_t room = FriendManager::GetRandomVisitorLimitNum();
    // With 4 places, two friends still leave two for strangers.
    ASSERT_GE(room, 4);
    EXPECT_TRUE(Guests().IsEmpty()); // no other players are known yet
    // There are enough strangers to fill the island without any friends, so the friends must push
    // some of them out.
    for (int i = 0; i < room; ++i) AddStranger(Format("stranger{0}", i));
    // This player is a stranger and a friend at once, but may appear only once: from the third
    // place on, only ids that begin with "stranger" are accepted.
    AddStranger("ben");
    AddFriend("ann", 1);
    AddFriend("ben", 1);
    AddFriend("away", 4);
    // Ann got a present a day ago, so she comes after a friend who never got one.
    Save().mPlayer->mSendPresentLastTimeDict.Put("ann", Now - Day);

    const List<Text> guests = Guests();
    ASSERT_EQ(guests.Count(), room);
    EXPECT_EQ(guests[0], "ben"); // has never received a present
    EXPECT_EQ(guests[1], "ann");
    EXPECT_FALSE(guests.Contains("away"));
    for (int i = 2; i < room; ++i) EXPECT_TRUE(guests[i].Str().starts_with("stranger"));

    FriendManager::Instance()->IsFriendMode = true; // during a visit to another island
    EXPECT_TRUE(Guests().IsEmpty());
}

// Visitors walk around, and continue after a tap.
TEST_F(VisitorsTest, LookAround) {
    using States = AvatarFriendIslandController::States;
    for (const char* id : {"a", "b", "c", "d"}) AddStranger(id);
    ASSERT_FALSE(Guests().IsEmpty());
    const Ref<AvatarFriendIslandController> cat = Island->Visitors->AvatarFriendIslandList[0];
    const Vector3 from = cat->GetTransform()->Position();
    // Measures the straight distance from the start, not the length of the walk, so a visitor who
    // returns counts as near again.
    const auto way = [&] { return (cat->GetTransform()->Position() - from).Length(); };
    for (int i = 0; i < 60 && way() < 2; ++i) Frames(60); // some walks are short
    EXPECT_GE(way(), 2);
    const auto isWalking = [&] { return cat->Doing() == States::FREE_MOVE || cat->Doing() == States::BRIDGE_MOVE; };
    // The tap has to interrupt a walk, because the state noted here is the one that must return.
    RunUntil(isWalking);
    const States before = cat->Doing();
    cat->CallFriendTapReaction();
    // The reaction does not end by itself, even after 200 frames; it lasts until
    // EndFriendTapReaction is called.
    Frames(200);
    EXPECT_EQ(cat->Doing(), States::FRIEND_TAP_REACTION);
    cat->EndFriendTapReaction();
    RunUntil([&] { return cat->Doing() != States::FRIEND_TAP_REACTION; });
    EXPECT_EQ(cat->Doing(), before) << "it goes on with its walk";
}

} // namespace
