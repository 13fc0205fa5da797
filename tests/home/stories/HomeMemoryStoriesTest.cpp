/*
 * Checks when the home may tell the stories of the memory crystals, and that none comes twice. The
 * constructor puts a small table of three crystals in place of the real one. The test then meets
 * the conditions one by one, asks whether a story is due, and plays it to its end before asking
 * again.
 */
#include "home/stories/HomeMemoryStories.h"

#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "ui/PopupTest.h"

namespace {

struct HomeMemoryStoriesTest : PopupTest {
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();

    HomeMemoryStoriesTest() {
        const auto table = New<MasterQuestMemoryStoryData>();
        // The start also depends on this key. It has to be the same text that the test adds to the
        // KeyList of island 0.
        table->BaseData->ReleaseKey = "S0000_18";
        for (int32_t id = 1; id <= 3; ++id) {
            table->CrystalDataList.Add(New<MasterQuestMemoryStoryData::CrystalDataModel>());
            table->CrystalDataList.Last()->Id = id;
            table->CrystalDataList.Last()->CompleteNum = 5;
        }
        table->Initialize();
        GetTables().MasterQuestMemoryStoryMasterData = table;
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
};

// Several completed crystals tell their stories one after another, each of them once.
TEST_F(HomeMemoryStoriesTest, TellEachStoryOnce) {
    EXPECT_FALSE(HomeMemoryStories::IsStartDue(*Home)) << "the master quest is closed";
    Save().mPlayer->MasterQuestSaveData->Set(Data::User::Player::MasterQuestData::FlagBit::PuzzleStageSet, true);
    EXPECT_FALSE(HomeMemoryStories::IsStartDue(*Home)) << "nobody has been helped yet";
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    ASSERT_TRUE(HomeMemoryStories::IsStartDue(*Home));
    // Playing the start sets a flag in the save, which is why it isn't due a second time.
    Complete(HomeMemoryStories::OnStartMemoryStoryPlay(*Home));
    EXPECT_FALSE(HomeMemoryStories::IsStartDue(*Home));
    EXPECT_FALSE(HomeMemoryStories::IsStoryDue(*Home));
    EXPECT_TRUE(Save().mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::PlayMemoryStoryFirstSinario))
        << "without a story there are shards all the same";

    // Each crystal takes 5, so 12 complete two of them (10), and the 2 left over are too few for
    // the third.
    Save().mItem->AddItem(20, 12, 0);
    for (int32_t crystal = 1; crystal <= 2; ++crystal) {
        ASSERT_TRUE(HomeMemoryStories::IsStoryDue(*Home)) << crystal;
        Complete(HomeMemoryStories::OnMemoryStoryPlay(*Home));
        EXPECT_EQ(Save().mPlayer->IslandMenuMemoryStoryData->LastClearReportMasterId, crystal);
    }
    EXPECT_FALSE(HomeMemoryStories::IsStoryDue(*Home));
}

} // namespace
