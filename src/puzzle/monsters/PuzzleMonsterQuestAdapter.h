#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/monsters/MonsterCount.h"
#include "puzzle/monsters/PlayerAttack.h"
#include "puzzle/stage/PuzzleDefaultAdapter.h"

class MonsterQuestView;

// A stage against a monster, which has a hit point for each goal. Whenever one is reached the cat hits it, and whenever
// its count has run out it attacks the board. All of that is decided here, and the same without a picture; the
// MonsterQuestView shows it.
class PuzzleMonsterQuestAdapter : public PuzzleDefaultAdapter {
public:
    explicit PuzzleMonsterQuestAdapter(PuzzleGame& game) : PuzzleDefaultAdapter(game) {}
    static PuzzleMonsterQuestAdapter* Of(const PuzzleGame& game); // none in other stages
    static bool IsUnderWater();                                   // where some monsters are met

    MonsterCount Count;
    PlayerAttack Attack{mPG, *this};

    // What a stage asks of its kind
    bool IsMonsterQuest() const override { return true; }
    bool IsAttacking() const override;
    void SetQuestBoard() override;
    void OnMove() override;
    void Update(float seconds) override;
    void AddPlayerAttackGauge(PuzzleObject& piece) override { Attack.AddPlayerAttackGauge(piece); }
    Color BgColor() const override { return DarkScenery; }
    int32_t WinTemplateKey() const override;

    // What strikes on the board need
    void ResetCountDownMonsterTimer() override;
    void SetCountDownCounter(int32_t moves) override { Count.SetCountDownCounter(static_cast<float>(moves)); }
    bool IsAttackFromMonsterCurrentTurn() const override { return Count.Left() <= 0; }
    void SetAttackEffectFinished(bool isFinished) override { m_IsAttackEffectFinished = isFinished; }

    // What lessons need
    Ref<SceneObject> GetDisplay(Display display) const override;
    void MonsterStop(bool isStopped) override;

    // The end of a turn, in this order. A goal that was reached costs the monster a hit point...
    void UpdateMonsterHitPoint();
    bool EnableAttackToMonster() const { return m_HitPointsNow < m_HitPointsPrev; }
    bool IsAlive() const { return m_HitPointsNow > 0; }
    void AttackToMonsterEffect() { HitMonster(false, {}); }
    void KnockDownAttack(const Callback<>& finished) { HitMonster(true, finished); }
    bool IsAttackToMonsterFinished() const { return *m_IsAttackToMonsterFinished; }
    // ...and then it is the monster's turn, once for each move.
    bool CanMonsterAttack() const { return !m_HasMonsterProgressed && Count.Left() <= 1 && IsAlive(); }
    bool ProgressMonsterTurn();                                            // true when it strikes
    bool IsMonsterAttacking() const { return !m_IsMonsterAttackFinished; } // until the blow
    void SetTurnFinishProcess() { m_HasMonsterProgressed = false; }

    void FadeProgress(); // one monster can't be seen for a while
    bool IsFaded() const { return m_IsFaded; }
    bool IsBeaten() const { return m_HasFinishAttackEffect; } // from the last blow on

    void KnockDown();                          // by the player's own attack
    void Continue(const Callback<>& finished); // the player goes on, and the board is freed
    // The last blow; true once the monster has gone.
    bool FinishAttackToMonster();

    float HitPoints() const;            // the share that shows
    Vector3 HeadPosition() const;       // of the monster, among the pieces
    Ref<MonsterQuestView> Seen() const; // none while nobody sees it

private:
    void HitMonster(bool isKnockDown, const Callback<>& finished);
    Steps<float> HitOneByOne(bool isKnockDown, Callback<> finished);
    Steps<float> Finish();
    Steps<float> ReleaseMonsterHoldPiece(Callback<> finished);
    void OnMonsterAttackAnimationEvent();
    void Uncover() { m_IsFaded = false, m_IsUncovered = true; }

    int32_t m_HitPointsNow = 0, m_HitPointsPrev = 0, m_MaxMonsterHitPoint = 0; // Prev as it shows
    const Shared<bool> m_IsAttackToMonsterFinished = New<bool>(true), m_IsFinishMonsterRepel = New<bool>(false);
    bool m_IsAttackEffectFinished = true, m_IsMonsterAttackFinished = true;
    bool m_HasMonsterProgressed = false, m_HasFinishAttackEffect = false;
    bool m_IsFaded = false, m_IsUncovered = false; // it hides again only after its next attack
    bool m_IsStunned = false;                      // by the cats' skill, until the player's next move
    bool m_IsStopped = false;                      // for a lesson
};
