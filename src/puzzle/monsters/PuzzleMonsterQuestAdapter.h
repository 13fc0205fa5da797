#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/monsters/MonsterCount.h"
#include "puzzle/monsters/PlayerAttack.h"
#include "puzzle/stage/PuzzleDefaultAdapter.h"

class MonsterQuestView;

// The rules of a stage against a monster, which has one hit point for each goal. When a goal is reached, the cat hits
// the monster. When the monster's countdown ends, it attacks the board. All of this works without graphics;
// MonsterQuestView shows it.
class PuzzleMonsterQuestAdapter : public PuzzleDefaultAdapter {
public:
    explicit PuzzleMonsterQuestAdapter(PuzzleGame& game) : PuzzleDefaultAdapter(game) {}
    static PuzzleMonsterQuestAdapter* Of(const PuzzleGame& game); // null in other stages
    static bool IsUnderWater();                                   // for some monsters

    MonsterCount Count;
    PlayerAttack Attack{mPG, *this};

    // Questions that each kind of stage answers
    bool IsMonsterQuest() const override { return true; }
    bool IsAttacking() const override;
    void SetQuestBoard() override;
    void OnMove() override;
    void Update(float seconds) override;
    void AddPlayerAttackGauge(PuzzleObject& piece) override { Attack.AddPlayerAttackGauge(piece); }
    Color BgColor() const override { return DarkScenery; }
    int32_t WinTemplateKey() const override;

    // For attacks on the board
    void ResetCountDownMonsterTimer() override;
    void SetCountDownCounter(int32_t moves) override { Count.SetCountDownCounter(static_cast<float>(moves)); }
    bool IsAttackFromMonsterCurrentTurn() const override { return Count.Left() <= 0; }
    void SetAttackEffectFinished(bool isFinished) override { m_IsAttackEffectFinished = isFinished; }

    // For lessons
    Ref<SceneObject> GetDisplay(Display display) const override;
    void MonsterStop(bool isStopped) override;

    // The end of a turn, in this order: first, each goal that was reached costs the monster a hit point.
    void UpdateMonsterHitPoint();
    bool EnableAttackToMonster() const { return m_HitPointsNow < m_HitPointsPrev; }
    bool IsAlive() const { return m_HitPointsNow > 0; }
    void AttackToMonsterEffect() { HitMonster(false, {}); }
    void KnockDownAttack(const Callback<>& finished) { HitMonster(true, finished); }
    bool IsAttackToMonsterFinished() const { return *m_IsAttackToMonsterFinished; }
    // Then the monster has its turn, once for each move.
    bool CanMonsterAttack() const { return !m_HasMonsterProgressed && Count.Left() <= 1 && IsAlive(); }
    bool ProgressMonsterTurn();                                            // returns true if the monster attacks
    bool IsMonsterAttacking() const { return !m_IsMonsterAttackFinished; } // true until its blow
    void SetTurnFinishProcess() { m_HasMonsterProgressed = false; }

    void FadeProgress(); // makes one kind of monster invisible for a while
    bool IsFaded() const { return m_IsFaded; }
    bool IsBeaten() const { return m_HasFinishAttackEffect; } // true from the last blow on

    void KnockDown(); // for the player's own attack
    // Called when the player continues after a loss; frees the board from the monster's pieces.
    void Continue(const Callback<>& finished);
    // Starts the last blow. Returns true once the monster has gone.
    bool FinishAttackToMonster();

    float HitPoints() const;            // the share that the HUD shows
    Vector3 HeadPosition() const;       // the position of the monster's head among the pieces
    Ref<MonsterQuestView> Seen() const; // null while the stage runs without graphics

private:
    void HitMonster(bool isKnockDown, const Callback<>& finished);
    Steps<float> HitOneByOne(bool isKnockDown, Callback<> finished);
    Steps<float> Finish();
    Steps<float> ReleaseMonsterHoldPiece(Callback<> finished);
    void OnMonsterAttackAnimationEvent();
    void Uncover() { m_IsFaded = false, m_IsUncovered = true; }

    // The HUD shows m_HitPointsPrev, which follows m_HitPointsNow.
    int32_t m_HitPointsNow = 0, m_HitPointsPrev = 0, m_MaxMonsterHitPoint = 0;
    const Shared<bool> m_IsAttackToMonsterFinished = New<bool>(true), m_IsFinishMonsterRepel = New<bool>(false);
    bool m_IsAttackEffectFinished = true, m_IsMonsterAttackFinished = true;
    bool m_HasMonsterProgressed = false, m_HasFinishAttackEffect = false;
    bool m_IsFaded = false, m_IsUncovered = false; // m_IsUncovered: the monster can't hide before its next attack
    bool m_IsStunned = false;                      // by a skill of the cats, until the player's next move
    bool m_IsStopped = false;                      // paused for a lesson
};
