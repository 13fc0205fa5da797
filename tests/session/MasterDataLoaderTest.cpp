#include "session/MasterDataLoader.h"

#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"

namespace {

struct MasterDataLoaderTest : PopupTest {
    void Load() {
        const Task<bool> loading = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        RunUntil([&] { return !loading.IsRunning(); });
        EXPECT_TRUE(*loading.Result());
    }
};

// Some values of the save are calculated from the tables and aren't stored.
TEST_F(MasterDataLoaderTest, BringsTheSaveUpToDate) {
    constexpr int32_t Material = 503, Last = 1001005, Now = 1001003;
    Data::UserData& save = *Data::UserData::Instance();
    save.Load(true);
    save.mItem->AddItem(Material, 1, 0);
    const auto quest = save.mPlayer->MasterQuestSaveData;
    quest->MaxStageID = 5;
    quest->MasterQuestStageIdDataList = {Now};
    Load();
    EXPECT_EQ(save.mItem->GetItemIdSelectedByLotteryMaterialBag(), Material);
    EXPECT_EQ(quest->PrevMasterQuestStageID, 0);

    save.mPlayer->mLatestClearStageID = Last;
    GetTables().mCurrentCityStageDatas = nullptr; // as after a restart
    Load();
    EXPECT_EQ(quest->PrevMasterQuestStageID, Now);
}

// An update can add stages after the previously last one.
TEST_F(MasterDataLoaderTest, GoesOnWithNewStages) {
    constexpr int32_t Won = 1001005;
    Data::UserData::Instance()->Load(true);
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    for (const int32_t latest : {Won, Won - 1}) {
        player.mCurrentStageID = Won;
        player.mLatestClearStageID = latest;
        GetTables().mCurrentCityStageDatas = nullptr;
        Load();
        EXPECT_EQ(player.mCurrentStageID, latest + 1);
    }
}

} // namespace
