#include "BoardTest.h"

#include "app/StageContext.h"
#include "assets/AddressablePseudo.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Format.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

namespace {

// The stages of the first city, played by somebody who follows the hints and never looks at the goals.
struct StagesTest : BoardTest {
    static constexpr int Endless = 150;

    Xorshift Player{1}; // not the stage's

    Bytes Read(const Text& address) {
        const auto load = [](Text address) -> Task<Shared<TextAsset>> {
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<TextAsset>(address);
        };
        const Task<Shared<TextAsset>> loading = StartProcessTask(load(address));
        RunUntil([&] { return !loading.IsRunning(); }, 10000);
        return (*loading.Result())->Content();
    }

    void Act() {
        const PieceList specials = Game->Selection->GetCanUseSPPOs();
        const PieceList pieces = Game->Cells->GetPuzzleObjectsTouchable();
        const auto& hint = Game->Appeals->mAppealInfoBackup;
        const auto dice = [&](int sides) { return static_cast<int>(Player.Next() % static_cast<uint32_t>(sides)); };
        if (!specials.IsEmpty() && dice(3) == 0) {
            const Vector2Int at = specials[dice(specials.Count())]->mBoardPos;
            if (Tap(at)) Tap(at);
        } else if (hint && hint->TriggerPO) {
            Swap(hint->TriggerPO->mBoardPos, hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos);
        } else if (!pieces.IsEmpty()) {
            Swap(pieces[dice(pieces.Count())]->mBoardPos, MoveSearch::Offsets[dice(8)]);
        }
    }

    // The moves that it takes.
    int Play(const PuzzleStage& stage, int32_t seed) {
        Stage = ReadStageFile<PuzzleStageData>(Read(Format("StageData{0:D6}", stage.stagedataid)));
        Stage->Initialize();
        Stage->MoveLimit = 1000;
        Player.SetSeed(seed);
        PuzzleUtil::SetRandomSeed(seed);
        GetStageContext().PuzzleSkip = true;
        Load(Stage->BoardID);
        Rest();
        for (int tries = 0; !Game->Goals->CheckWin(); ++tries) {
            if (tries == 500 || Game->Score->mUseMoveNum >= Endless) return Endless;
            Act();
            Rest();
        }
        return Game->Score->mUseMoveNum;
    }
};

// GAMES asks for so many of each stage, and tells how many moves they took.
TEST_F(StagesTest, CanBeWon) {
    const char* games = std::getenv("GAMES");
    const auto city = StageDatas::Deserialize(Read("BLTIN_CityStageData001"));
    auto boards = Set<int32_t>::Empty();
    for (int order = city->stages.Count(); order > 0; --order) {
        const auto row = city->stages.At(order - 1).Value;
        if (!games) {
            const auto stage =
                ReadStageFile<PuzzleStageData>(Read(Format("StageData{0:D6}", row->puzzlestage->stagedataid)));
            if (!boards.Add(stage->BoardID)) continue; // the last one of each board is the hardest
            EXPECT_LT(Play(*row->puzzlestage, order), Endless) << "stage " << order;
            continue;
        }
        std::printf("stage %d:", order);
        for (int game = 1; game <= std::atoi(games); ++game) std::printf(" %d", Play(*row->puzzlestage, game));
        std::printf("\n");
    }
}

} // namespace
