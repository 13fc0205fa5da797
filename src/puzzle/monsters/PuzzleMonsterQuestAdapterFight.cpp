// The cat's attacks on the monster, up to the last blow.
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "characters/Monster.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/frame/Time.h"
#include "engine/tween/Tweens.h"
#include "engine/values/Random.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/monsters/AvatarAttacks.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageHud.h"
#include "session/StageContext.h"

using Act = Monster::Act;
using CatAct = MonsterQuestView::CatAct;
using View = Ref<MonsterQuestView>;
namespace Key = AddressableKeyEnum;

// Plays the sounds of several quick blows.
static void Hail(const View& view) {
    // Each delay counts from the call of Hail, not from the blow before, as the loop schedules all
    // the sounds at once.
    constexpr std::pair<float, int32_t> Blows[] = {{0, Key::RC_SE_051},
                                                   {0.1f, Key::RC_SE_052},
                                                   {0.2f, Key::RC_SE_054},
                                                   {0.3f, Key::RC_SE_051},
                                                   {0.5f, Key::RC_SE_053}};
    for (const auto& [after, sound] : Blows)
        CallAfter(
            view, after, [sound = sound] { SoundManager::Instance()->Play(sound, {.Priority = 1000}); }, Clock::Real);
}

namespace {

// Sets a flag when a coroutine ends or is destroyed, so that the stage continues in any case.
struct Sets {
    // A share of its own, so that the destructor can still write to it if the adapter goes before
    // the coroutine does.
    Shared<bool> Flag;
    ~Sets() { *Flag = true; }
};

} // namespace

// Reads m_HitPointsPrev, so that the share drops blow by blow as HitOneByOne counts down: 3 of 5
// left gives 0.6. While the maximum is 0, the share is 1, which also avoids a division by zero.
float PuzzleMonsterQuestAdapter::HitPoints() const {
    return m_MaxMonsterHitPoint > 0 ? static_cast<float>(m_HitPointsPrev) / static_cast<float>(m_MaxMonsterHitPoint)
                                    : 1.0f;
}

void PuzzleMonsterQuestAdapter::HitMonster(bool isKnockDown, const Callback<>& finished) {
    // With nothing to take off, or while a series of hits still runs, finished is called at once.
    // Hit points lost during a series aren't skipped, since the running loop in HitOneByOne checks
    // for them before each round.
    if (!EnableAttackToMonster() || !*m_IsAttackToMonsterFinished) return finished();
    *m_IsAttackToMonsterFinished = false;
    mPG.Clock->Run(HitOneByOne(isKnockDown, finished));
}

// Hits the monster once for each lost hit point. Each hit gives the player a special piece.
Steps<float> PuzzleMonsterQuestAdapter::HitOneByOne(bool isKnockDown, Callback<> finished) {
    const Sets end(m_IsAttackToMonsterFinished);
    // With m_HitPointsPrev at 4 and m_HitPointsNow at 2, this makes two rounds. The second
    // condition is needed because FinishAttackToMonster sets m_HitPointsNow to 0, which would
    // otherwise keep this loop hitting alongside the last blow.
    while (EnableAttackToMonster() && !m_HasFinishAttackEffect) {
        // The view is fetched anew after each wait, since it may have gone meanwhile. Without one,
        // no co_yield in this loop is reached, and all hits land in a single step.
        if (const View view = Seen()) {
            view->PlayCat(isKnockDown ? CatAct::KnockDown : CatAct::Attack);
            if (!isKnockDown) co_yield 0.6666667f;
        }
        --m_HitPointsPrev;
        Uncover();
        if (const View view = Seen()) {
            view->ShowAtMonster(isKnockDown ? Key::EfcHitNekoMuso_template : Key::EfcRepelSlashBossQuest);
            SoundManager::Instance()->Play(Random::Range(0, 2) == 0 ? Key::RC_SE_051 : Key::RC_SE_052);
            if (isKnockDown) Hail(view);
            co_yield isKnockDown ? 0.6f : 0.23f;
        }
        // The last blow may have begun during the wait. Leaving here keeps the cat from being sent
        // to Rest in the middle of its Finish act.
        if (m_HasFinishAttackEffect) break;
        m_IsStunned = isKnockDown;
        mPG.Avatar->MonsterQuestAvaterAttackCreateSP(HeadPosition(), 1);
        if (const View view = Seen()) view->Play(isKnockDown || Count.DownTurns() > 0 ? Act::Down : Act::Damage);
        while (Seen() && Seen()->IsCatActing()) co_yield 0;
        if (const View view = Seen()) view->PlayCat(CatAct::Rest);
    }
    finished();
}

void PuzzleMonsterQuestAdapter::KnockDown() {
    if (const View view = Seen()) view->Play(Act::Down);
    Count.KnockDown();
    Uncover();
    if (!Count.IsTimer()) return;
    mPG.Attacks->mNeedleMode = MonsterAttacks::NeedleMode::Idle;
    mPG.Debuffs->MonsterAttackPieceAllDelete();
}

bool PuzzleMonsterQuestAdapter::FinishAttackToMonster() {
    // This can be called again and again until it returns true: exchange lets just the first call
    // start the coroutine. IsAlive turns false at once, while the share from HitPoints falls to 0
    // only when the blow lands in Finish.
    if (!std::exchange(m_HasFinishAttackEffect, true)) {
        m_HitPointsNow = 0;
        Count.CloseCountDown();
        mPG.Clock->Run(Finish());
    }
    return *m_IsFinishMonsterRepel;
}

Steps<float> PuzzleMonsterQuestAdapter::Finish() {
    constexpr float Slow = 0.1f;
    const Sets end(m_IsFinishMonsterRepel);
    if (const View view = Seen()) {
        view->PlayCat(CatAct::Finish);
        co_yield 1.3f;
    }
    m_HitPointsPrev = 0;
    if (const View view = Seen()) {
        view->ShowLastBlow();
        SoundManager::Instance()->Play(Key::RC_SE_065, {.Priority = 1000});
        co_yield 0.23f;
    }
    if (const View view = Seen()) {
        view->ShowLastHit();
        // Shared with the callback, which may run after this coroutine has ended. The loop below
        // also stops when the view goes, so that it can't wait forever for a callback.
        const Shared<bool> isGone = New<bool>(false);
        view->Play(Act::Repel, {&mPG, [isGone] { *isGone = true; }});
        Time::SetScale(Slow);
        co_yield 0.25f; // in slow motion
        mPG.Hud->ResumeGameSpeed();
        while (!*isGone && Seen()) co_yield 0;
    }
}

Ref<SceneObject> PuzzleMonsterQuestAdapter::GetDisplay(Display display) const {
    const View view = Seen();
    return view ? view->GetDisplay(display) : nullptr;
}

void PuzzleMonsterQuestAdapter::MonsterStop(bool isStopped) {
    m_IsStopped = isStopped;
    if (const View view = Seen()) view->SetPace(isStopped ? 0.0f : 1.0f);
}

void PuzzleMonsterQuestAdapter::Continue(const Callback<>& finished) {
    ResetCountDownMonsterTimer();
    if (Count.IsTimer()) mPG.Attacks->mNeedleMode = MonsterAttacks::NeedleMode::Targeting;
    // Read before Uncover clears m_IsFaded; otherwise the monster's return would never be played.
    const bool wasFaded = m_IsFaded;
    Uncover();
    if (const View view = Seen()) {
        view->PlayCat(CatAct::Cheer);
        if (wasFaded) view->Play(Act::Return);
    }
    mPG.Clock->Run(ReleaseMonsterHoldPiece(finished));
}

// The monster's pieces go one second after the burst is reported, and finished runs half a second
// later. Without graphics, both of these waits are left out.
Steps<float> PuzzleMonsterQuestAdapter::ReleaseMonsterHoldPiece(Callback<> finished) {
    const Shared<bool> hasBurst = New<bool>(false);
    mPG.Hud->PlayDestroyGimmickEffect({}, {&mPG, [hasBurst] { *hasBurst = true; }});
    while (!*hasBurst) co_yield 0;
    if (Seen()) co_yield 1;
    mPG.Debuffs->MonsterAttackPieceAllDelete();
    if (Seen()) co_yield 0.5f;
    finished();
}

// Hides the monster. It reappears when it attacks or is hit.
void PuzzleMonsterQuestAdapter::FadeProgress() {
    constexpr int32_t Fading = 30; // id of the monster that hides
    if (GetStageContext().mPuzzleStageParData->mMonsterKind != Fading || m_IsFaded || m_IsUncovered ||
        Count.MonsterTurnCount() <= 1 || Count.Left() < 1)
        return;
    m_IsFaded = true;
    if (const View view = Seen()) view->Play(Act::Fade);
}
