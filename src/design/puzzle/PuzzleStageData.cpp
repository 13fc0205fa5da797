/*
 * Handles two layouts of the goals of a stage, chosen by DataVer. The old one keeps a single list
 * in mClearConditions, the new one a list per phase in mNewClearConditions. Initialize turns
 * either into dictionaries by kind, and the accessors hide the difference. UpgradeDataVersion
 * converts old to new, but neither it nor NewClearConditions refreshes what Initialize has made.
 */
#include "design/puzzle/PuzzleStageData.h"

#include "core/define/PieceKind.h"

DESCRIBE(PuzzleStageData::ClearConditionData, FIELD(ConditionKind), FIELD(NeedNum));
DESCRIBE(PuzzleStageData::ConditionListWrapper, FIELD_AS(mClearConditions, "ConditionList/mClearConditions"));
// SpawnScire is the spelling of the key in the stored data, so it has to stay as it is for
// SpawnScore to be read.
DESCRIBE(PuzzleStageData::SPSpawnData, FIELD(Kind), FIELD(SpawnKind), FIELD(ExistMaxNum), FIELD(SpawnMaxNum),
         FIELD(SpawnRatio), FIELD_AS(SpawnScore, "SpawnScire"));
DESCRIBE(PuzzleStageData::SPSpawnDataGroup, FIELD_AS(Id, "GroupId"), FIELD(IsUseGenerator), FIELD(SPSpawnDatas));
DESCRIBE(PuzzleStageData::ChangePieceData, FIELD(Kind), FIELD(SpriteName));
DESCRIBE(PuzzleStageData::PieCondition, FIELD(mIdentifer), FIELD(mColorKind));
DESCRIBE(PuzzleStageData, FIELD(StageID), FIELD(BoardID), FIELD(Colornum), FIELD(IsColorSpecified),
         FIELD(ColorSpecifiedList), FIELD(IsRandomColorChange), FIELD(IsMoveLimitInfinity), FIELD(MoveLimit),
         FIELD(mClearConditions), FIELD(m_RireRireRushComboNum), FIELD(mScoreThrStar1), FIELD(mScoreThrStar2),
         FIELD(mScoreThrStar3), FIELD(mSPSpawnDataGroups), FIELD(Difficulty), FIELD(IsUseSlot), FIELD(Comment),
         FIELD_AS(mChangePieceDataList, "ChangePieceData"), FIELD(DataVer), FIELD(mNewClearConditions),
         FIELD(mIsCommonConditions), FIELD(mBoardType), FIELD(mPieCondition), FIELD(mQuestKind), FIELD(mMonsterKind),
         FIELD(mMonsterAttackTurnRange), FIELD(mMonsterAttackInitialTurn), FIELD(mMonsterAttackPowerRange),
         FIELD(mMonsterAttackKind), FIELD(mMonsterFailterTurn), FIELD(mCustomBackgroundMusicUse),
         FIELD(mBackgroundMusicKey));

void PuzzleStageData::Initialize() {
    // Starting from a new list keeps the phases from being added twice if Initialize runs again.
    mClearConditionDataList = List<ClearConditionDictData>::Empty();
    const auto addPhase = [this](const Conditions& conditions) {
        auto& byKind = mClearConditionDataList.Add({}).mClearConditionDicts;
        // If a kind occurs twice in a phase, the later goal replaces the earlier one.
        for (const auto& condition : conditions) byKind.Put(condition->ConditionKind, condition);
    };
    if (DataVer == VER_2021_10_03) {
        addPhase(mClearConditions);
    } else {
        mClearConditionsAllList = Conditions::Empty();
        for (const auto& phase : mNewClearConditions) {
            addPhase(phase->mClearConditions);
            for (const auto& condition : phase->mClearConditions) {
                // Only the kind is compared, and amounts are not added up. If phase 0 needs 5 of
                // kind A, and phase 1 needs 3 of A and 2 of B, the list holds A with 5 and B with
                // 2.
                const auto isSame = [&](const auto& other) { return other->ConditionKind == condition->ConditionKind; };
                if (!mClearConditionsAllList.Find(isSame)) mClearConditionsAllList.Add(condition);
            }
        }
    }
    for (const auto& change : mChangePieceDataList) {
        if (change->Kind == PO_KIND::COLOR_O && change->SpriteName == "piece_color_orange_meat") IsMeatStage = true;
    }
}

const PuzzleStageData::Conditions& PuzzleStageData::GetClearConditions(int32_t index) const {
    // The index is ignored in the old version. In the new one it must be that of an existing
    // phase.
    return DataVer == VER_2021_10_03 ? mClearConditions : mNewClearConditions[index]->mClearConditions;
}

const PuzzleStageData::Conditions& PuzzleStageData::GetLastClearConditions() const {
    // The old version may have no phases, which gives -1 here, but the index is not used then. In
    // the new version at least one phase is required.
    return GetClearConditions(mNewClearConditions.Count() - 1);
}

int32_t PuzzleStageData::GetClearConditionsCount() const {
    return DataVer == VER_2021_10_03 ? mClearConditions.Count() : mNewClearConditions.Count();
}

void PuzzleStageData::UpgradeDataVersion() {
    if (DataVer != VER_2021_10_03) return;
    const auto phase = New<ConditionListWrapper>();
    // The goals go into a list of the phase's own, but the goal objects are shared with
    // mClearConditions.
    phase->mClearConditions.AddAll(mClearConditions);
    mNewClearConditions = {phase};
    // From here on the accessors read mNewClearConditions, so the phase must already be in place.
    DataVer = VER_2021_10_04;
}

void PuzzleStageData::NewClearConditions(int32_t index) {
    (DataVer == VER_2021_10_03 ? mClearConditions : mNewClearConditions[index]->mClearConditions) = Conditions::Empty();
}
