/*
 * Builds an island of twenty steps in three sections and checks how steps are found, ordered,
 * priced and released. Init sorts the steps and prepares the lookups, so it has to follow the
 * filling of the list. Some answers also depend on state outside the table: the saved progress of
 * the player, the friend being visited, the server settings and the release version kept with the
 * player. Tests that change this state rely on the order of their calls.
 */
#include "design/island/IslandData.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace {

using Step = IslandData::ProgressData;
using Kind = IslandData::eProgressType;

struct IslandDataTest : GameTest {
    // Creates the steps of three sections. Steps with odd ids build something, and the last step of each section
    // completes it.
    IslandDataTest() {
        // Adds the steps backwards, so that lookups by index work just when Init has sorted them.
        for (int32_t id = 19; id >= 0; --id) {
            const auto step = m_Island.progressList.Add(New<Step>());
            step->id = id;
            step->objectname = "S" + ToText(id);
            // Ids 0 to 7 are Section0, 8 to 15 Section1 and 16 to 19 Section2, which is shorter.
            step->missionkeyword = "Section" + ToText(id / 8);
            step->price = id;
            if (id > 0) step->unlockconditions = {"S" + ToText(id - 1)};
            if (id % 2) step->eventlist.Add({Kind::UnderConstructionToCompletion, id * 10});
            // This holds for ids 7 and 15, so Section2 has no completing event.
            if (id % 8 == 7) step->eventlist.Add({Kind::CompleteSection, 5});
        }
        m_Island.Init(false);
    }

    IslandData m_Island;
};

TEST_F(IslandDataTest, FindsSteps) {
    EXPECT_EQ(m_Island.GetProgressIndexFromId(7), 7) << "they are in the order of their ids";
    EXPECT_EQ(m_Island.GetProgressIndexFromId(20), -1);
    // Looks for the first id above the given one, so -1 finds the first step and 19 finds none.
    EXPECT_EQ(m_Island.GetGreaderProgressIndexFromId(-1), 0);
    EXPECT_EQ(m_Island.GetGreaderProgressIndexFromId(19), -1);
    EXPECT_EQ(m_Island.GetProgressDataFromObjectName("S12")->id, 12);
    EXPECT_FALSE(m_Island.GetProgressDataFromObjectName("S20"));
    EXPECT_EQ(m_Island.GetProgressPrice(20), -1);
    EXPECT_TRUE(m_Island.GetProgressEventList(-1).IsAbsent());
    EXPECT_EQ(IslandData().GetProgressIndexFromId(0), -1);
    // The price of S4 itself isn't part of the sum.
    EXPECT_EQ(m_Island.GetTotalCostAcorn("S4"), 3 + 2 + 1 + 0);
}

TEST_F(IslandDataTest, IsNotBuiltWithAStepApartFromItsSection) {
    const auto add = [&](const char* keyword) { m_Island.progressList.Add(New<Step>())->missionkeyword = keyword; };
    // The steps of a section must stand together, but "NextSection" may come back after another
    // keyword. Section0 already stands at the start of the list, so adding it once more at the end
    // must fail.
    for (const char* keyword : {"Well", "NextSection", "Harbour", "NextSection"}) add(keyword);
    EXPECT_NO_THROW(IslandData::Serialize(m_Island));
    add("Section0");
    EXPECT_THROW(IslandData::Serialize(m_Island), Error);
}

TEST_F(IslandDataTest, KeepsStepsWithTheSameIdInTheirOrder) {
    IslandData island;
    // Neither step gets an id, so both have 0. Sorting must keep B before A, since a lookup by id
    // returns the first one.
    for (const char* name : {"B", "A"}) island.progressList.Add(New<Step>())->objectname = name;
    island.Init(false);
    EXPECT_EQ(island.GetProgressDataFromId(0)->objectname, "B");
    EXPECT_EQ(island.GetProgressObjectNameFromId(0), "B");
    EXPECT_EQ(island.GetProgressIdFromObjectName("A"), 0);
}

TEST_F(IslandDataTest, FindsStepsByWhatHappens) {
    constexpr Kind Built = Kind::UnderConstructionToCompletion;
    // Gives step 7 a second event of the same kind, with 71 beside the 70 it has.
    m_Island.progressList[7]->eventlist.Add({Built, 71});
    EXPECT_EQ(m_Island.GetFirstEventProgress(Built), 1);
    EXPECT_EQ(m_Island.GetFirstEventProgress(Kind::BossQuest), -1);
    EXPECT_EQ(m_Island.GetNextEventProgress(Built, 1), 3);
    // The search begins behind step 5 and finds step 7, whose first matching event gives 70.
    EXPECT_EQ(m_Island.GetNextEventProgressParam(Built, 5), 70);
    EXPECT_EQ(m_Island.GetNextEventProgress(Built, 19), -1);
    // Unlike the search forwards, the search backwards includes the step it starts from.
    EXPECT_EQ(m_Island.GetPreviousEventProgress(Built, 7), 7);
    EXPECT_EQ(m_Island.GetPreviousEventProgress(Built, 8), 7);
    EXPECT_EQ(m_Island.GetPreviousEventProgress(Built, 19), -1) << "there is nothing behind the last step";
    // Both ends are left out, and step 7 comes twice because it has two such events.
    EXPECT_EQ(m_Island.GetEventProgressList(Built, 5, 9), List({7, 7})) << "between the two, once for each event";
    // An end past the list is allowed. Step 19 has the event too but is left out as the last step.
    EXPECT_EQ(m_Island.GetEventProgressList(Built, 15, 50), List({17})) << "without the last step";
    EXPECT_EQ(m_Island.GetEventProgressDataList(Kind::CompleteSection).Count(), 2);
}

TEST_F(IslandDataTest, KnowsTheOrderOfSections) {
    EXPECT_EQ(m_Island.MissionKeywordList, List<Text>({"Section0", "Section1", "Section2"}));
    EXPECT_EQ(m_Island.ProgressGroupDic["Section2"].Count(), 4);
    EXPECT_EQ(m_Island.GetStringNextMissionKeyword("Section0"), "Section1");
    // No section follows the last one, which is -1 as an index and an empty text as a keyword.
    EXPECT_EQ(m_Island.GetIndexNextMissionKeyword("Section2"), -1);
    EXPECT_EQ(m_Island.GetStringNextMissionKeyword("Section2"), "");
}

TEST_F(IslandDataTest, HasRoomForCompanionsOfRestoredSections) {
    const auto info = Data::UserData::Instance()->mIsland->GetInfoPerIsland(0);
    EXPECT_EQ(m_Island.GetProgressPurrletCap(), 0);
    // Step 7 completes Section0, and its event grants room for 5. Step 8 just begins the next
    // section and adds nothing.
    info->ProgressList = {0, 7, 8};
    info->Progress = 8;
    EXPECT_EQ(m_Island.GetProgressPurrletCap(), 5);
    // The next step after 8 is 9, and the price of a step equals its id here.
    EXPECT_EQ(m_Island.GetProgressPriceNext(), 9);
    FriendManager& friends = *FriendManager::Instance();
    friends.IsFriendMode = true;
    friends.FriendIdVisiting = "mirel";
    const auto island = friends.FriendVisitIslandDataDic.Put("mirel", New<VisitIslandData>());
    // Steps 0 to 15 include both completing ones, 7 and 15, so the room is 5 + 5. The player's own
    // list would still give 5.
    for (int32_t step = 0; step <= 15; ++step) island->ProgressList.Add(step);
    EXPECT_EQ(m_Island.GetProgressPurrletCap(), 10) << "on the friend's island";
}

TEST_F(IslandDataTest, KnowsTheStepOfAnObjectInTheScene) {
    Ref<SceneObject> object;
    // Each object becomes the child of the one before, and the loop ends with the innermost, Root.
    for (const char* name : {"Island", "Progress", "S3", "Root"}) {
        const Ref<SceneObject> inner = SceneObject::Create(name);
        if (object) inner->GetTransform()->SetParent(object->GetTransform());
        object = inner;
    }
    // The step is read from the path above Root, where S3 lies below Progress. Asking for S3
    // itself finds no name.
    EXPECT_EQ(m_Island.GetProgressIdFromHierarchePath(object), 3);
    EXPECT_EQ(m_Island.GetProgressObjectNameFromHierarchePath(object->GetTransform()->Parent()->GetSceneObject()), "");
}

TEST_F(IslandDataTest, OffersWhatIsReleased) {
    const Shared<Data::User::Player> player = Data::UserData::Instance()->mPlayer;
    const auto settings = GetTables().mSettingManifest = New<SettingManifest>();
    // Loads a fresh island under the given settings. Init can change the release version saved
    // with the player, so each call starts from what the one before left.
    const auto stepsAt = [&](int64_t releaseTime, int32_t release) {
        settings->island_release_ver = release;
        settings->island_release_ver_time = releaseTime;
        IslandData island;
        for (const int32_t version : {0, 1000, 1001, 2000})
            island.progressList.Add(New<Step>())->releaseversion = version;
        island.Init(true);
        return island.progressList.Count();
    };
    const int64_t now = DateTimeUtil::NowSeconds();
    // The release lies in the future, so just versions 0 and 1000 are offered. When its time has
    // come, all four are.
    EXPECT_EQ(stepsAt(now + 1000, 2000), 2) << "a new player begins with the first release";
    EXPECT_EQ(stepsAt(now, 2000), 4);
    EXPECT_EQ(stepsAt(now + 1000, 3000), 4) << "what has been released stays";
    // Going back to 1001 drops the step of version 2000 and also lowers the version saved with the
    // player.
    EXPECT_EQ(stepsAt(now, 1001), 3) << "the server can take a release back";
    EXPECT_EQ(player->mIslandReleaseVer, 1001);

    IslandData island;
    for (const int32_t version : {0, 1001, 2000}) island.progressList.Add(New<Step>())->releaseversion = version;
    island.Init(true);
    EXPECT_EQ(island.progressList.Count(), 2);
    settings->island_release_ver = 2000;
    // The same island is prepared again. The step of version 2000 that the first Init left out
    // must come back, so Init can't discard it for good.
    island.Init(true);
    EXPECT_EQ(island.progressList.Count(), 3) << "the player comes home after the release";
}

} // namespace
