/*
 * Queues the lessons of a stage, plays them one at a time and records what the player has learned.
 * StateSequenceTutorial takes the next id from the queue and starts Play, which runs the lesson's
 * routine and then calls back. For queued lessons this leads to Finish, which saves the flags and
 * decides where the stage goes next; with an empty queue, End returns it to normal play.
 * ExplainSkills uses the same Play without the queue and without touching the stage's state.
 */
#include "puzzle/lessons/SequenceTutorials.h"

#include "analytics/MenuLogs.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "core/define/ActionLog.h"
#include "core/define/TutorialFlag.h"
#include "core/device/ScreenUtil.h"
#include "engine/async/Wait.h"
#include "events/ABTests.h"
#include "popups/puzzle/PuzzleTutorialSkipPopup.h"
#include "puzzle/board/GravityLines.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Id = SequenceTutorials::Id;
using STATE = StageFlow::STATE;

namespace {

void ShowSlider(PuzzleGame& game, bool isShown) {
    const Ref<GameStateManager> manager = GameStateManager::HasInstance() ? GameStateManager::Instance() : nullptr;
    if (manager && manager->mUIRoot) manager->mUIRoot->ChangeDispSlider(Ref<PuzzleGame>(&game), isShown);
}

// Returns the lessons that count as done when this one ends. Some lessons belong together.
List<Id> LearnedWith(Id id) {
    // A series is saved as a whole. PUZZLE_ATTACK_TO_MONSTER1 and 2 return nothing, and 3 returns
    // all three ids, so a series that breaks off after the second lesson leaves no flag behind.
    switch (id) {
        case Id::PUZZLE_RIRERIRE_RUSH_GAUGE:
        case Id::PUZZLE_ATTACK_TO_MONSTER1:
        case Id::PUZZLE_ATTACK_TO_MONSTER2: return List<Id>::Empty();
        case Id::PUZZLE_RIRERIRE_RUSH: return {Id::PUZZLE_RIRERIRE_RUSH_GAUGE, id};
        case Id::PUZZLE_ATTACK_TO_MONSTER3: return {Id::PUZZLE_ATTACK_TO_MONSTER1, Id::PUZZLE_ATTACK_TO_MONSTER2, id};
        default: return {id};
    }
}

} // namespace

SequenceTutorials::SequenceTutorials(PuzzleGame& game) : PuzzleConcern(game) {}
SequenceTutorials::~SequenceTutorials() = default;

void SequenceTutorials::Reset() {
    // Play uses m_Lesson whenever it resumes, so it is stopped before the lesson is destroyed.
    m_Play.Stop();
    m_Lesson = nullptr;
    // The member is emptied before the loop, so the loop doesn't depend on m_Waiting while
    // routines are stopped.
    for (const Routine& waiting : std::exchange(m_Waiting, List<Routine>::Empty())) waiting.Stop();
    mSequenceTutorialRequests.Clear();
    IsPlayedTutorial = false;
    mPG.Lessons->InitSequenceTutorial();
}

bool SequenceTutorials::IsDone(Id id) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    return data && data->mPlayer->TutorialFlag.IsOn(static_cast<int32_t>(id));
}

bool SequenceTutorials::RequestSequenceTutorial(Id id) {
    // Refuses only ids that still wait. A lesson that is playing has already left the queue and
    // can be requested again.
    if (mSequenceTutorialRequests.Contains(id)) return false;
    mSequenceTutorialRequests.Add(id);
    return true;
}

void SequenceTutorials::StateSequenceTutorial() {
    if (!IsPlaying()) {
        m_Lesson = nullptr; // the lesson has ended with an error
        mPG.Lessons->mSTutorialKind = {};
        if (mSequenceTutorialRequests.IsEmpty()) return End();
        const Id id = mSequenceTutorialRequests[0];
        mSequenceTutorialRequests.RemoveAt(0);
        if (id != Id::PUZZLE_BEFORE_BOOSTER_BOOMERANG && id != Id::PUZZLE_BEGINNER_EVENT_BOOMERANG)
            ShowSlider(mPG, false);
        // The gauge would block the moves that the lesson asks for.
        if (id != Id::PUZZLE_RIRERIRE_RUSH_GAUGE && id != Id::PUZZLE_RIRERIRE_RUSH) mPG.Hud->HideComboGauge(true);
        StartSequenceTutorial(id, {&mPG, [this, id] { Finish(id); }});
    }
    // Runs on the call that starts a lesson as well as while one plays, so the gravity effect
    // keeps moving behind the texts.
    mPG.Gravity->UpdateGravityEffect(GetStageContext().PuzzleDeltaTime, false);
}

void SequenceTutorials::Finish(Id id) {
    // Lessons in the middle of a series have nothing to record, so saving is skipped for them.
    if (const Shared<Data::UserData> data = Data::UserData::Instance(); data && !LearnedWith(id).IsEmpty()) {
        for (const Id learned : LearnedWith(id)) data->mPlayer->TutorialFlag.On(static_cast<int32_t>(learned));
        data->SavePlayerData();
    }
    IsPlayedTutorial = true;
    mPG.Turns->mTurnProcessCheckRequest = true;
    // Goes on to the rush instead of normal play, so End is not used.
    if (id == Id::PUZZLE_RIRERIRE_RUSH) {
        mPG.Flow->Unlock(StageFlow::Tutorial);
        return mPG.Flow->ChangeState(STATE::RIRERIRERUSH_TURN_WAIT);
    }
    if (id == Id::PUZZLE_RIRERIRE_RUSH_GAUGE) {
        // The second half of the pair is queued here, and the Tutorial lock is kept. It is
        // released when that lesson finishes.
        RequestSequenceTutorial(Id::PUZZLE_RIRERIRE_RUSH);
        return mPG.Rush->Earn();
    }
    // Only the lock and the slider are restored; changing to NORMAL here would throw away the
    // state the stage has moved on to.
    if (mPG.Flow->mState != STATE::SEQUENCE_TUTORIAL) { // the player has already used a booster
        mPG.Flow->Unlock(StageFlow::Tutorial);
        return ShowSlider(mPG, mPG.Assist->mIsHollebyBoomerang);
    }
    End();
}

void SequenceTutorials::End() {
    // Clears this one bit and keeps the other flags of the turn.
    mPG.Turns->turnProcessStateOnceFlg &= ~StageTurns::PowerUpBonus;
    mPG.Flow->Unlock(StageFlow::Tutorial);
    mPG.Flow->ChangeState(STATE::NORMAL);
    ShowSlider(mPG, mPG.Assist->mIsHollebyBoomerang);
}

void SequenceTutorials::StartSequenceTutorial(Id id, const Callback<>& finished) {
    // A routine that is stopped here doesn't reach its callback, so the earlier lesson isn't
    // recorded as learned.
    m_Play.Stop();
    m_Play = mPG.StartRoutine(Play(id, finished));
}

Routine SequenceTutorials::AskToSkip() {
    co_await RealSeconds(1); // in real time, since the game may be paused
    // Shared, because the popup may call back after this routine has been stopped and its local
    // variables are gone.
    const Shared<bool> isOver = New<bool>(false);
    PuzzleTutorialSkipPopup::Show({&mPG, [isOver] { *isOver = true; }});
    co_await Until([&] { return *isOver; });
}

Routine SequenceTutorials::Play(Id id, Callback<> finished) {
    constexpr int32_t Skipped = 2;
    ScreenUtil::FixDeviceRotate();
    const auto number = static_cast<int32_t>(id);
    if (ABTestManager::IsConfirmABTestPuzzleTutorialSkip(number)) co_await AskToSkip();
    // Read after the popup has closed, so that a choice made there can count.
    const bool isSkipped = ABTestManager::IsPuzzleTutorialSkip(number);
    const Lessons::Script* script = Lessons::Find(id);
    // A skipped lesson, or an id without a script, still reaches finished() below. Otherwise the
    // stage would stay locked, and the lesson would not be recorded.
    if (script && !isSkipped) {
        co_await Frame();
        m_Lesson = std::make_unique<Lesson>(mPG);
        const Routine lesson =
            mPG.StartRoutine(script->Play ? script->Play(*m_Lesson) : Lessons::TextLesson(*m_Lesson, id));
        // A lesson ends when its routine runs out or when IsOver becomes true. In the second case
        // the routine may still be waiting for a move, so it is stopped, and only then is the
        // Lesson it refers to destroyed.
        co_await Until([&] { return !lesson.IsRunning() || m_Lesson->IsOver(); });
        lesson.Stop();
        m_Lesson = nullptr;
    }
    ScreenUtil::ReleaseFixDeviceRotate();
    finished();
    mPG.Lessons->mSTutorialKind = {};
    // PUZZLE_FIRST_TAP has no step and stops here. PUZZLE_SKILL goes on and is sent as Ondemand,
    // with skip 0 if it was played and 2 if it was skipped.
    if (!script || script->Step == Define::ActionLog::STEP{}) co_return;
    using Define::ActionLog::TutorialType;
    ActionLog::Send_step({.step = script->Step,
                          .place = Define::ActionLog::TutorialPlace::Puzzle,
                          .ondemand = script->IsOndemand ? TutorialType::Ondemand : TutorialType::Normal,
                          .skip = isSkipped ? Skipped : 0});
    ActionLog::SendStack();
}

// Does nothing while the player skips the play.
void SequenceTutorials::ExplainSkills() {
    if (IsDone(Id::PUZZLE_SKILL) || IsPlaying() || GetStageContext().PuzzleSkip || !mPG.Hud->View()) return;
    // Takes the place of Finish, which would also unlock the flow and change the state, although
    // this lesson starts outside the queue. It runs when the lesson has ended, so a lesson that is
    // stopped early can be shown again.
    const auto learn = [] {
        const Shared<Data::UserData> data = Data::UserData::Instance();
        data->mPlayer->TutorialFlag.On(static_cast<int32_t>(Id::PUZZLE_SKILL));
        data->SavePlayerData();
    };
    StartSequenceTutorial(Id::PUZZLE_SKILL, {&mPG, learn});
}
