#include "popups/island/IslandManagementPopup.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSceneTest.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

struct IslandManagementPopupTest : IslandSceneTest {
    StartedTask<bool> Shown{Task<bool>()};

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
    Open();
    EXPECT_ANY_THROW(Press("IslandManagementPopup/Tab2")) << "nobody has been helped yet";
    Press("IslandManagementPopup/Tab1");
    Press("IslandManagementPopup/Tab0");
    Press("IslandManagementPopup/Progress");
    RunUntil([&] { return !Shown.IsRunning(); });
    EXPECT_TRUE(*Shown.Result());
}

// The heroine writes of each cat that has been helped. Its report is new until it has been read.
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
