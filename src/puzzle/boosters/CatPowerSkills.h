#pragma once

#include "design/puzzle/RirePowerSkills.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The skills that the cats lend the player. A skill depends on its slot and on the player's rank. It is requested
// during the play, and acts once the board is at rest.
class CatPowerSkills : public PuzzleConcern {
public:
    using SkillID = Define::RirePower::RankSkillID;
    using Row = Define::RirePower::RankSkillTableData;

    using PuzzleConcern::PuzzleConcern;

    // Which boosters were chosen before the stage. By BF_BOOSTER_TYPE.
    bool mIsRirePowerSkillUseBfBoosterList[static_cast<size_t>(Define::RirePower::BF_BOOSTER_TYPE::NUM)] = {};

    void InitRirePowerSkill(); // for a new stage, and for each of its phases
    void ClearRequests() { mRirePowerSkillRequestList.Clear(); }
    bool IsOpen() const; // true if the player has unlocked cat power, and it works in this stage

    // Returns the skill, and marks it as activated. Returns null if the player's rank is too low or a condition fails.
    Shared<Row> GetActivateRirePowerSkillData(SkillID skill, bool isConditionCheck);
    // Activates a skill and returns its effects, or zeros if it isn't available. With isPuzzleLog, writes it to the log
    // of the stage.
    Define::RirePower::SkillEffectParam UseEffects(SkillID skill, bool isConditionCheck, bool isPuzzleLog = true);

    bool RequestRirePowerSkill(SkillID id, bool isCheck);
    bool IsRequestRirePowerSkill() const; // true if a skill is requested, and no rush comes first
    void RequestRirePowerPuzzleStart();
    // Called when one more goal is reached; conditionNum is the number of all goals.
    void RequestRirePowerSkillClearCondition(int32_t conditionNum);
    void RequestRirePowerSkillCombo(int32_t combo);

    // Runs the first requested skill. Calls finished with false if no skill may act.
    void RirePowerSkillActiveRoutine(const Callback<bool>& finished);
    // Places small bombs where they are most useful. Returns false if there is nothing to hit.
    bool RirePowerSkillBombS(int32_t num, float waitTime);
    bool IsPlayingRirePowerSkillEffect() const { return m_BombsLeft > 0; }
    void RirePowerSkillBoosterBoomerang(int32_t& addBoomerang); // sets how many more boomerangs the cat throws

    bool TryToStart(); // starts the skills if the board is at rest
    bool StartAfterShuffle();
    void StateCheck(); // runs the states in which skills act, together with StateActivate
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
