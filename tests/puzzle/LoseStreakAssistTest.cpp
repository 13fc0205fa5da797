#include "puzzle/stage/LoseStreakAssist.h"

#include "BoardTest.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/OstrelEngineManager.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;
using K = PO_KIND;

struct LoseStreakAssistTest : BoardTest {
    OstrelEngineManager& Assist = *OstrelEngineManager::Instance();
    // The colour that comes less often, or none.
    K Rare(const List<K>& colors) {
        bool isReset = false;
        const List<float> weights = LoseStreakAssist::ColorWeights(*Game, colors, isReset);
        const int32_t at = weights.IndexOf(40);
        return at < 0 ? K::NONE : colors[at];
    }
    void Ask(const List<K>& colors) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        for (const K color : colors) {
            const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
            goal->ConditionKind = static_cast<PO_CONDITION_KIND>(color);
            goal->NeedNum = 3;
        }
        Stage->mNewClearConditions = {phase};
        Draw("..*..\n.....");
    }
};

TEST_F(LoseStreakAssistTest, SparesAColorThatNoGoalNeeds) {
    const List<K> four = {K::COLOR_W, K::COLOR_G, K::COLOR_B, K::COLOR_O};
    Ask({K::COLOR_W, K::COLOR_G, K::COLOR_O});
    EXPECT_EQ(Rare(four), K::NONE) << "nobody has lost";
    Assist.mNo1Enable = Assist.mNo1Executing = true;
    EXPECT_EQ(Rare(four), K::COLOR_B);
    EXPECT_EQ(Rare({K::COLOR_W, K::COLOR_G, K::COLOR_B}), K::NONE) << "three colours are few enough";

    Ask(four);
    EXPECT_EQ(Rare(four), K::NONE) << "all are needed";
    Game->Score->mConditionCrushNums[static_cast<int32_t>(K::COLOR_G)] = 3;
    EXPECT_EQ(Rare(four), K::COLOR_G) << "this one no more";
    EXPECT_EQ(Rare(four), K::COLOR_G) << "and it stays so";
}

} // namespace
