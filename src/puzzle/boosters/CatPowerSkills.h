#pragma once

#include "design/puzzle/RirePowerSkills.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The skills that the cats lend the player. Each is found by its slot and by the player's rank; it is asked for during
// the play, and acts once the board rests.
class CatPowerSkills : public PuzzleConcern {
public:
    using SkillID = Define::RirePower::RankSkillID;
    using Row = Define::RirePower::RankSkillTableData;

    using PuzzleConcern::PuzzleConcern;

    // By BF_BOOSTER_TYPE: boosters that were chosen before the stage.
    bool mIsRirePowerSkillUseBfBoosterList[static_cast<size_t>(Define::RirePower::BF_BOOSTER_TYPE::NUM)] = {};

    void InitRirePowerSkill(); // for a new stage, and for each phase
    void ClearRequests() { mRirePowerSkillRequestList.Clear(); }
    bool IsOpen() const; // the player has cat power, and it helps in this stage

    // None while the rank is too low, or a condition fails. Whatever is found counts as having acted.
    Shared<Row> GetActivateRirePowerSkillData(SkillID skill, bool isConditionCheck);
    // The same with its effects, noted in the log of the stage. All are 0 without it.
    Define::RirePower::SkillEffectParam UseEffects(SkillID skill, bool isConditionCheck, bool isPuzzleLog = true);

    bool RequestRirePowerSkill(SkillID id, bool isCheck);
    bool IsRequestRirePowerSkill() const; // one may act now
    void RequestRirePowerPuzzleStart();
    void RequestRirePowerSkillClearCondition(int32_t conditionNum); // a goal of so many is reached
    void RequestRirePowerSkillCombo(int32_t combo);

    // Lets the first one act, and tells whether it is done with.
    void RirePowerSkillActiveRoutine(const Callback<bool>& finished);
    // Small bombs where they do the most good.
    bool RirePowerSkillBombS(int32_t num, float waitTime);
    bool IsPlayingRirePowerSkillEffect() const { return m_BombsLeft > 0; }
    void RirePowerSkillBoosterBoomerang(int32_t& addBoomerang); // more boomerangs for the cat that throws them

    bool TryToStart(); // from a board at rest
    bool StartAfterShuffle();
    void StateCheck(); // the states of the stage in which skills act
    void StateActivate();

private:
    struct Placed;

    bool CheckRirePowerSkillCondition(int32_t id, int32_t param, int32_t masterId) const;
    bool HoldConditions(SkillID skill, const Row& row) const;
    bool IsQuestType(int32_t type) const;
    Steps<float> Run(Callback<bool> finished);
    List<Placed> ChoosePieces(Define::RirePower::SkillEffectParam effects) const;
    void Place(const Placed& placed) const;
    bool IsBoardAtRest() const;

    List<Define::RirePower::RequestData> mRirePowerSkillRequestList;
    int32_t mRirePowerSkillClearConditionCount = 0;
    int32_t m_BombsLeft = 0;
    bool m_IsLabelReady = false;
};
