#include "design/TableList.h"

#include "FilledRecord.h"
#include "assets/AddressablePseudo.h"
#include "design/DesignTables.h"
#include "design/island/ReleaseFunctionData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/shop/ShopItemDatas.h"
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
            if (!*source.BuiltIn) continue;
            const auto asset = co_await layer->LoadAssetAsync<TextAsset>(source.BuiltIn);
            source.Take(asset->Content());
        }
    }());
    RunUntil([&] { return !loading.IsRunning(); }, 10000);
    EXPECT_FALSE(GetTables().PuzzleRewardLotteryMasterData->GetItemRewardGroupList(1).IsEmpty()) << "it is ready";
    for (const int32_t id :
         {3, 7, 8, 9, 13, 14, 900, 909, 920, 1000, 5000, 6000, 6100, 7004, 7200, 110000405, 110000603})
        EXPECT_TRUE(GetTables().mShopItemDatas->datas.Contains(id)) << "the game asks for product " << id;
    for (int32_t feature = 1; feature <= 16; ++feature)
        EXPECT_TRUE(GetTables().ReleaseFunctionMasterData->GetFunctionData_Id(feature)) << feature << " never opens";
    for (const TableSource& source : AllTables()) source.Clear();
    EXPECT_FALSE(GetTables().PuzzleRewardLotteryMasterData);
    EXPECT_THROW(AllTables()[0].Take({}), Error);
}

TEST_F(TableListTest, TablesComeThroughWhole) {
    for (const TableSource& source : AllTables()) {
        SCOPED_TRACE(source.Type->Record->Name);
        RandomSource random(1);
        const std::shared_ptr<void> table = source.Type->Record->Make(), back = source.Type->Record->Make();
        FillRecord(*source.Type, table.get(), random);
        const Bytes bytes = MessagePack::Write(*source.Type, table.get());
        MessagePack::Read(*source.Type, back.get(), bytes, PackRules::Lenient);
        EXPECT_EQ(MessagePack::Write(*source.Type, back.get()), bytes);
    }
}

} // namespace
