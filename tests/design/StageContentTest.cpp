#include "assets/AddressablePseudo.h"
#include "core/define/Stage.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleObjectDatas.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"

namespace {

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Puzzle::PO_KIND;

// The stages that ship with the game.
struct StageContentTest : GameTest {
    StageContentTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    template <class T>
    Shared<T> Load(const Text& address) {
        const auto load = [](Text address) -> Task<Shared<T>> {
            co_await AddressablePseudo::Instance()->Init();
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
        };
        const Task<Shared<T>> running = StartProcessTask(load(address));
        RunUntil([&] { return !running.IsRunning(); }, 10000);
        return *running.Result();
    }
};

TEST_F(StageContentTest, EveryKindOfPieceHasItsRow) {
    const auto table = Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData");
    ASSERT_EQ(table->mDatas.Count(), static_cast<int>(PO_KIND::NUM));
    for (int kind = 0; kind < table->mDatas.Count(); ++kind) {
        EXPECT_EQ(static_cast<int>(table->mDatas[kind]->Kind), kind);
        EXPECT_EQ(table->mDatas[kind]->baseSprites.Count(), 3);
    }
    EXPECT_TRUE(table->mDatas[0]->baseSprites[0]);
    EXPECT_EQ(table->mDatas[static_cast<int>(PO_KIND::CLOUD_8x6)]->Size(), Vector2Int(8, 6));
}

// What a stage asks for must lie on its board or come with the colours in play.
TEST_F(StageContentTest, EveryStageCanBeWon) {
    const auto tiles = Load<PuzzleObjectExchangeDatas>("BLTIN_PuzzleObjectExchangeData");
    tiles->Initialize();
    // The city, the sub-quests and the material tours.
    List<Shared<Stage>> stages;
    for (const auto& [city, count] : {std::pair(1, 200), {2, 6}, {3, 4}}) {
        const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, city);
        stages.AddAll(StageDatas::Deserialize(Load<TextAsset>(address)->Content())->stages.Values());
        EXPECT_GE(stages.Count(), count);
    }
    auto boards = Set<int32_t>::Empty();
    for (const Shared<Stage>& row : stages) {
        SCOPED_TRACE(row->stageid);
        const Text address = Format("StageData{0:D6}", row->puzzlestage->stagedataid);
        const auto stage = ReadStageFile<PuzzleStageData>(Load<TextAsset>(address)->Content());
        const Text boardAddress = Format("BoardParamterData{0:D6}", stage->BoardID);
        const auto board = ReadStageFile<BoardParameterData>(Load<TextAsset>(boardAddress)->Content());
        boards.Add(stage->BoardID);
        EXPECT_GE(stage->MoveLimit, 10);
        for (const auto& condition : stage->GetLastClearConditions()) {
            const auto kind = static_cast<int32_t>(condition->ConditionKind);
            if (condition->ConditionKind <= PO_CONDITION_KIND::COLOR_GRAY) {
                EXPECT_LT(kind, stage->Colornum);
                EXPECT_GT(condition->NeedNum, 0);
                continue;
            }
            const Text name = EnumName(condition->ConditionKind);
            const auto fits = [&](const auto& cell) {
                for (const int16_t index : {cell->mObjectTileExchangeIndex, cell->mOverlayExchangeIndex}) {
                    if (index >= 0 && EnumName(tiles->mDatas[index]->Kind).StartsWith(name)) return true;
                }
                return false;
            };
            EXPECT_TRUE(board->mTileObjects.Find(fits)) << name.View();
        }
    }
    EXPECT_EQ(boards.Count(), 12);
}

} // namespace
