#include "design/TableList.h"

#include "assets/AddressablePseudo.h"
#include "design/DesignTables.h"
#include "design/PuzzleRewardLotteryData.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"

namespace {

struct TableListTest : GameTest {};

TEST_F(TableListTest, ReadsAllThatShipWithTheGame) {
    Settings::Load(Folders::Package() + "/settings.ini");
    const Task<> loading = StartProcessTask([]() -> Task<> {
        const auto layer = AddressablePseudo::Instance();
        co_await layer->Init();
        for (const TableSource& source : AllTables()) {
            const auto asset = co_await layer->LoadAssetAsync<TextAsset>(source.BuiltIn);
            source.Take(asset->Content());
        }
    }());
    RunUntil([&] { return !loading.IsRunning(); }, 10000);
    EXPECT_EQ(GetTables().PuzzleRewardLotteryMasterData->GetItemRewardGroupList(1).Count(), 3) << "it is ready for use";
    for (const TableSource& source : AllTables()) source.Clear();
    EXPECT_FALSE(GetTables().PuzzleRewardLotteryMasterData);
    EXPECT_THROW(AllTables()[0].Take({}), Error);
}

} // namespace
