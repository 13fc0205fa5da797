#pragma once

#include "design/puzzle/RepelStageDatas.h"
#include "puzzle/stage/PuzzleDefaultAdapter.h"

class RepelBattleView;

// The rules of a stage in which the player drives a monster from the island, in real time. Matches in quick succession
// form a chain, which hits the monster when it ends. The monster hits the ally whenever its own timer runs out. A tonic
// stuns the monster, and special pieces from five in a row heal the ally.
class PuzzleRepelAdapter : public PuzzleDefaultAdapter {
public:
    using PuzzleDefaultAdapter::PuzzleDefaultAdapter;
    static PuzzleRepelAdapter* Of(const PuzzleGame& game); // null in other stages
    static bool IsRepelStage();

    // Questions that each kind of stage answers
    bool IsRepel() const override { return true; }
    int32_t WinTemplateKey() const override;
    Color BgGridColor() const override { return {0.86f, 0.8f, 0.92f}; } // the colour of a serious battle
    Color BgColor() const override { return DarkScenery; }
    bool CheckWin() override { return monsterHp < 1; }
    bool CheckLose() override { return tarvinHp < 1 && !m_IsMonsterActing; }
    void Match(const Shared<MatchInfo>& info, float waitTimer) override;
    void AddPlayerAttackGauge(PuzzleObject& piece) override;
    void SetQuestBoard() override;
    void UpdateTimer(float seconds) override;
    // Duration of the battle in seconds, without the time in which tonics stunned the monster.
    int32_t GetScore() const override { return static_cast<int32_t>(monsterAttackTotalTimer); }

    // For lessons
    Ref<SceneObject> GetDisplay(Display display) const override;
    void Blink(Display display, bool isOn) override;
    void MonsterStop(bool isStopped) override;
    void ForceComboAttack() override;

    // For the HUD
    const RepelStageDatas::RepelStageData& Stage() const { return *m_Data; }
    int32_t MonsterHp() const { return monsterHp; }
    int32_t MonsterMaxHp() const { return monsterMaxHp; }
    int32_t AllyHp() const { return std::max(tarvinHp, 0); }
    float MonsterShare() const { return static_cast<float>(monsterHp) / static_cast<float>(monsterMaxHp); }
    float AllyShare() const;
    float AttackShare() const { return 1 - monsterAttackTime / monsterAttackMaxTime; } // 1 when the attack is due
    float TonicShare() const { return rageTonicTimer / std::max(m_Data->rageTonicTime, 0.1f); }
    int32_t Combo() const { return combo; }
    // Colour of the energy that the chain has gathered.
    Color ChargeColor() const;
    // True if the player hasn't moved for a while.
    bool IsGuideDue() const { return m_IdleTime >= m_Data->naviOpenTime; }

private:
    Ref<RepelBattleView> Seen() const;
    void WaitForAttack();
    void AttackAlly();
    void DamageAlly();
    void HealAlly(PuzzleObject& piece);
    void HitMonster(int32_t power);
    void SetRageTonic(bool enable);
    void FollowPace();

    Shared<RepelStageDatas::RepelStageData> m_Data;
    int32_t monsterMaxHp = 1, monsterHp = 1, tarvinHp = 1, combo = 0;
    int32_t recoveryCount = 0; // healing effects that are still on their way; the ally survives until they arrive
    float monsterAttackTime = 1, monsterAttackMaxTime = 1, monsterAttackTotalTimer = 0;
    float comboTimer = 0, rageTonicTimer = 0, lastDamageActionTime = 0, m_IdleTime = 0;
    bool m_HasBegun = false, m_IsStopped = false, m_IsMonsterActing = false;
};
