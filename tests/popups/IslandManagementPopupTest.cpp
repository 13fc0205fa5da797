#include "popups/island/IslandManagementPopup.h"

#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSceneTest.h"
#include "island/NextProgressMarkers.h"
#include "popups/island/EpisodeClearPopup.h"
#include "popups/island/IslandMenuPages.h"
#include "popups/island/IslandMenuRow.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

struct IslandManagementPopupTest : IslandSceneTest {
    StartedTask<IslandManagementPopup::Wish> Shown{Task<IslandManagementPopup::Wish>()};

    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    void PassUntil(const char* step) {
        const int32_t last = GetTables().IslandMasterData->GetProgressIdFromObjectName(step);
        for (int32_t id = 0; id <= last; ++id) {
            Island->Progress->UpdateProgressData(id);
            Save().mIsland->SetProgress(0, id, false);
        }
        Save().SaveAll();
    }
    void Open() {
        Shown = StartProcessTask(IslandManagementPopup::Show());
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
};

TEST_F(IslandManagementPopupTest, ShowsOnlyPagesWithSomething) {
    Save().mItem->AddAcorn(20);
    Open();
    EXPECT_ANY_THROW(Press("IslandManagementPopup/Tab2")) << "nobody has been helped yet";
    Press("IslandManagementPopup/Tab1");
    Press("IslandManagementPopup/Tab0");
    Press("IslandManagementPopup/Progress");
    RunUntil([&] { return !Shown.IsRunning(); });
    EXPECT_EQ(*Shown.Result(), IslandManagementPopup::Wish::Progress);
}

TEST_F(IslandManagementPopupTest, TellsHowToFindEachMissingCat) {
    for (const Shared<IslandMenuRow>& row : IslandMenuPages::Companions())
        if (!row->IsOpen) EXPECT_FALSE(row->Detail.IsEmpty()) << row->Id;
}

TEST_F(IslandManagementPopupTest, LeadsToAStageWhenAcornsAreShort) {
    Island->Markers->UpdateProgressUI();
    Open();
    Press("IslandManagementPopup/Progress");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "AcornShortPopup" && Manager->CurrentPopup()->IsPlayable(); });
    Press("AcornShortPopup/PlayPuzzle");
    RunUntil([&] { return !Shown.IsRunning(); });
    EXPECT_EQ(*Shown.Result(), IslandManagementPopup::Wish::Play);
}

// Shards that a completed crystal doesn't need count for the next one.
TEST_F(IslandManagementPopupTest, ShardsFillOneCrystalAfterTheOther) {
    const auto table = New<MasterQuestMemoryStoryData>();
    for (const int32_t shards : {5, 5, 10}) {
        const auto crystal = New<MasterQuestMemoryStoryData::CrystalDataModel>();
        crystal->Id = table->CrystalDataList.Count() + 1;
        crystal->CompleteNum = shards;
        table->CrystalDataList.Add(crystal);
    }
    table->Initialize();
    GetTables().MasterQuestMemoryStoryMasterData = table;
    EXPECT_TRUE(IslandMenuPages::Crystals().IsEmpty()) << "before their first story";
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::PlayMemoryStoryFirstSinario);

    const struct {
        int32_t Shards;
        std::vector<std::pair<int32_t, int32_t>> Gauges; // shards and required shards of each crystal
    } cases[] = {
        {0, {{0, 5}, {0, 0}, {0, 0}}},
        {7, {{0, 0}, {2, 5}, {0, 0}}},
        {20, {{0, 0}, {0, 0}, {0, 0}}},
    };
    for (const auto& [shards, gauges] : cases) {
        Save().mItem->AddItem(20, shards - Save().mItem->GetItemNum(20), 0);
        std::vector<std::pair<int32_t, int32_t>> shown;
        for (const auto& row : IslandMenuPages::Crystals()) shown.emplace_back(row->Have, row->Need);
        EXPECT_EQ(shown, gauges) << shards;
    }
}

// A section's story may already have opened this dialog. Each player sees it exactly once.
TEST_F(IslandManagementPopupTest, CelebratesEachCatOnce) {
    PassUntil("S0000_17");
    Island->Making->MakeProgressNext = GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_17");
    for (const bool isNew : {true, false, true}) {
        Save().mPlayer->StartTime += isNew;
        const auto told = StartProcessTask(EpisodeClearPopup::ShowOnce());
        if (isNew) {
            RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
            Frames(100);
            EXPECT_TRUE(
                Manager->CurrentPopup()->GetTransform()->Find("Panel/TapEventOpenInfo")->GetSceneObject()->IsActive())
                << "the chest of the first section opens with it";
            Press("EpisodeClearPopup/Next");
        }
        RunUntil([&] { return !told.IsRunning(); });
    }
    EXPECT_EQ(Manager->GetActivePopupCount(), 0);
}

// The first stories come long before the first report. The game may have ended during one.
TEST_F(IslandManagementPopupTest, LeadsToTheStoriesBeforeTheFirstReport) {
    PassUntil("S0000_08");
    Open();
    Press("IslandManagementPopup/Tab2");
    EXPECT_NE(FindObject<Label>("IslandManagementPopup/DetailText")->GetText(), "") << "tells whom to help";
    Press("IslandManagementPopup/Stories");
    RunUntil([&] { return !Shown.IsRunning(); });
    EXPECT_EQ(*Shown.Result(), IslandManagementPopup::Wish::Stories);
}

// The heroine writes a report about each cat that was helped. It is marked as new until the player has read it.
TEST_F(IslandManagementPopupTest, ShowsTheReportOfACatOnce) {
    PassUntil("S0000_17");
    ASSERT_EQ(Save().mPlayer->IslandMenuData->UnConfirmedIdList.Count(), 1);
    Open();
    Press("IslandManagementPopup/Tab2");
    Frames(3);
    EXPECT_TRUE(Save().mPlayer->IslandMenuData->UnConfirmedIdList.IsEmpty());
    Restart();
    Save().Load(false);
    EXPECT_TRUE(Save().mPlayer->IslandMenuData->UnConfirmedIdList.IsEmpty());
}

TEST_F(IslandManagementPopupTest, GivesAPresentForTwoCatsOnce) {
    Save().mMewkin->AddPossessionMewkinIdList(1, false);
    Open();
    Press("IslandManagementPopup/Tab1");
    EXPECT_ANY_THROW(Press("IslandManagementPopup/RewardGetButton"));
    Save().mMewkin->AddPossessionMewkinIdList(3, false);
    Press("IslandManagementPopup/Tab0");
    Press("IslandManagementPopup/Tab1");
    const int32_t acorns = Save().mItem->Acorn();
    Press("IslandManagementPopup/RewardGetButton");
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "GetItemPopup" && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 50);
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "IslandManagementPopup"; });
    Frames(30);
    EXPECT_ANY_THROW(Press("IslandManagementPopup/RewardGetButton"));
}

} // namespace
