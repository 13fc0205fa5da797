/*
 * Keeps the numbers of a stage: moves, points, crushed and made pieces, jewels and materials.
 * Reset sizes the lists by the enums whose values index them, so it has to run before anything is
 * counted. Moves are kept twice: moveNum is the counter that goes up and down, while
 * GetRemainMoveNum is computed from the limit, the log and the used moves. Several counts also go
 * to missions, combos or achievements as they change.
 */
#include "puzzle/stage/StageScore.h"

#include "core/DateTimeUtil.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageRewardJemData.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/Hints.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageMissions.h"
#include "puzzle/stage/StageMoves.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "ui/missions/AchievementManager.h"

using namespace Define::Puzzle;

// Reset gives the lists their sizes; until then, no index into them is valid.
StageScore::StageScore(PuzzleGame& game) : PuzzleConcern(game) { Reset(); }

void StageScore::Reset() {
    moveNum = StageMoves::Count();
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // Replaces only the limit. moveNum keeps the count from StageMoves, and DecMoveNum doesn't
    // lower it in such a stage.
    constexpr int32_t Endless = 99;
    mMoveLimitNum = stage && stage->IsMoveLimitInfinity ? Endless : moveNum;
    mUseMoveNum = mRecoveryMoveNum = mScore = mGetJewel = mGetEventToken = mSpGeneratedNumPerTurn = mGetJewelBaseNum =
        0;
    for (Numbers* kinds : {&mCrushNums, &mCrushNums_forLog, &mMakeSPNums_forLog})
        *kinds = Numbers::OfSize(static_cast<size_t>(PO_KIND::NUM));
    mPOConditionKindDisplayAddNums = Numbers::OfSize(static_cast<size_t>(PO_CONDITION_KIND::NUM));
    ForgetGoals();
    m_GetMaterialDict = m_FoundMaterials = Dict<int32_t, int32_t>::Empty();
}

// Leaves the numbers for the display alone, because their delayed subtractions may still be due.
void StageScore::ForgetGoals() { mConditionCrushNums = Numbers::OfSize(static_cast<size_t>(PO_CONDITION_KIND::NUM)); }

void StageScore::AddMoveNum(int32_t adder) {
    mPG.Turns->BeginMove(true);
    moveNum = std::max(moveNum + adder, 0);
    // Takes arrived moves off the announced ones: with 3 announced, adding 1 leaves 2. Moves that
    // were never announced can't make the number negative.
    if (adder > 0) mRecoveryMoveNum = std::max(mRecoveryMoveNum - adder, 0);
}

void StageScore::RecoveryMoveNum(int32_t num) {
    mRecoveryMoveNum += std::max(num, 0);
    GetPuzzleLog().move_up += std::max(num, 0);
}

int32_t StageScore::GetRemainMoveNum() const {
    // With a limit of 20, 5 announced and 12 used moves, 13 remain. Announced moves count here at
    // once, even before AddMoveNum puts them on the counter.
    return mMoveLimitNum + static_cast<int32_t>(GetPuzzleLog().move_up) - mUseMoveNum;
}

void StageScore::EndTurn() {
    const StageContext& stage = GetStageContext();
    const bool isRushLesson = stage.mStageType == Define::Stage::StageType::Normal && mPG.Rush->IsIntroduced();
    constexpr auto Type =
        static_cast<int32_t>(AchievementManager::eConditionTypeInApp::SP_PIECE_NUM_GENERATED_IN_ONE_TURN);
    const Ref<AchievementManager> achievements =
        AchievementManager::IsExist() ? AchievementManager::Instance() : nullptr;
    // The achievement holds the best turn, not a sum. With a progress of 4, a turn with 6 pieces
    // sets it to 6, and one with 3 changes nothing.
    if (achievements && !isRushLesson && mSpGeneratedNumPerTurn > achievements->GetProgress(Type))
        achievements->SetProgress(Type, mSpGeneratedNumPerTurn, true);
    mSpGeneratedNumPerTurn = 0;
}

void StageScore::DecMoveNum(int32_t sub, bool naname) {
    mPG.Appeals->ResetAppealSpHint(true);
    if (mPG.Combos->IsRireRireRush()) return mPG.Rush->OnMove(naname); // moves during the rush are free
    // Used moves are counted even if the stage has no limit. The diagonal log, the counter and
    // OnMove are skipped then.
    mUseMoveNum += sub;
    mPG.Turns->BeginMove(false);
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (stage && stage->IsMoveLimitInfinity) return;
    GetPuzzleLog().diagonal_move += naname;
    moveNum = std::max(moveNum - sub, 0);
    mPG.PuzzleAdapter->OnMove();
}

void StageScore::AddScore(int32_t adder) {
    // The fraction is cut off in each call. With a factor of 1.5, 25 points become 37, so two
    // calls give 74 where one with 50 gives 75.
    mScore += static_cast<int32_t>(static_cast<float>(adder) * mPG.PreStageBoosters->mScoreUpBoosterValue);
}

void StageScore::AddCrushNum(PO_KIND kind, PO_FORM, int32_t adder, bool isConditionCount) {
    // These counts include the bonus after a win, unlike those for the log. The combo below grows
    // by 1 per call, whatever adder is.
    mCrushNums[static_cast<int32_t>(kind)] += adder;
    if (!mPG.Flow->mClearBonusDoing) mCrushNums_forLog[static_cast<int32_t>(kind)] += adder;
    StageMissions::OnCrush(kind, adder);
    ++mPG.Combos->mComboCrushNum;
    mPG.Assist->OnCrush();
    PO_CONDITION_KIND goal{};
    if (isConditionCount && PuzzleUtil::GetPointablePOConditionKind(kind, goal))
        mConditionCrushNums[static_cast<int32_t>(goal)] += adder;
}

void StageScore::AddMakeSPNum(PO_KIND kind, PO_FORM, int32_t adder, bool organic) {
    if (organic && !mPG.Flow->mClearBonusDoing) mMakeSPNums_forLog[static_cast<int32_t>(kind)] += adder;
    StageMissions::OnMakeSpecial(adder);
}

void StageScore::SetProgressCrushPiece(bool isSave) {
    constexpr auto Type = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::CRUSH_PIECE);
    constexpr PO_KIND Counted[] = {PO_KIND::COLOR_W,   PO_KIND::COLOR_G,  PO_KIND::COLOR_B,  PO_KIND::COLOR_O,
                                   PO_KIND::COLOR_P,   PO_KIND::ROCKET_H, PO_KIND::ROCKET_V, PO_KIND::BOMB,
                                   PO_KIND::BOOMERANG, PO_KIND::HORN_W,   PO_KIND::HORN_G,   PO_KIND::HORN_B,
                                   PO_KIND::HORN_O,    PO_KIND::HORN_P};
    int32_t crushed = 0;
    for (const PO_KIND kind : Counted) crushed += mCrushNums[static_cast<int32_t>(kind)];
    // Cleared so that a second call doesn't add the same pieces again. Kinds that aren't in the
    // list above are dropped too.
    mCrushNums = Numbers::OfSize(static_cast<size_t>(PO_KIND::NUM));
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    if (crushed > 0) achievements->SetProgress(Type, achievements->GetProgress(Type) + crushed, isSave);
}

void StageScore::AddConditionKindDisplayAddNums(PO_KIND kind, int32_t adder, float returntimer) {
    const auto goal = static_cast<int32_t>(PuzzleUtil::GetPOConditionKind(kind));
    // Raised now and lowered by the same amount when the timer ends. IsCounting is true in
    // between.
    mPOConditionKindDisplayAddNums[goal] += adder;
    mPG.Clock->AddPuzzleInvoke(returntimer,
                               {&mPG, [this, goal, adder] { mPOConditionKindDisplayAddNums[goal] -= adder; }});
}

int32_t StageScore::GetCampaignAddMaterialNum(int32_t materialId, int32_t num) {
    const StageContext& stage = GetStageContext();
    const float more = stage.PuzzleCampaignValidStage ? stage.PuzzleCampaignMaterialUpRatio : -1;
    const auto worth = [more](int32_t found) {
        return more > 0 ? static_cast<int32_t>(static_cast<float>(found) * more) : found;
    };
    // Rounds the total instead of each find. With a factor of 1.5 and one piece at a time, the
    // totals are worth 1, 3 and 4, so the calls return 1, 2 and 1. Without a campaign, num comes
    // back unchanged.
    int32_t& found = m_FoundMaterials.GetOrAdd(materialId);
    const int32_t before = worth(found);
    return worth(found += num) - before;
}

void StageScore::GainMaterial(int32_t materialId, int32_t num) {
    if (const Shared<Data::UserData> data = Data::UserData::Instance(); data && data->mItem) {
        data->mItem->AddItem(materialId, num, DateTimeUtil::NowSeconds());
        data->SaveItemData(); // the player keeps the material even if the stage is lost
    }
    m_GetMaterialDict.GetOrAdd(materialId) += num;
}

int32_t StageScore::GetJewelsLeft() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    const Shared<StageRewardJemData> rewards = GetTables().StageRewardJemData;
    if (!stage || !rewards) return 0;
    const auto type = GetStageContext().mStageType;
    // With a maximum of 10, a base of 3 and 4 found, 3 are left. The result can be negative, so
    // AddGetJewel limits it to 0.
    return rewards->GetQuestRewardMaxJem(stage->Difficulty, type) -
           rewards->GetQuestRewardBaseJem(stage->Difficulty, type) - mGetJewel;
}

bool StageScore::IsCounting() const {
    return mPOConditionKindDisplayAddNums.Find([](int32_t number) { return number != 0; });
}
