/*
 * Runs the home as a state machine. Each frame OnUpdate has Handle look up the row of the current
 * state in HomeStates and run it, either as a task through Run or as a plain function through Try.
 * ChangeState only records the new state, and the loop in OnUpdate handles it, usually in the same
 * frame. Errors from both kinds of row end in Fail, so that a broken screen does not stop the
 * home.
 */
#include "home/HomeGame.h"

#include "engine/anim/Animator.h"
#include "engine/files/Log.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Joystick.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeButtons.h"
#include "home/HomeEntry.h"
#include "home/HomeExits.h"
#include "home/HomeHud.h"
#include "home/HomeIdle.h"
#include "home/HomeOptions.h"
#include "home/HomeRequests.h"
#include "home/HomeSetup.h"
#include "home/HomeStates.h"
#include "home/companions/HomeSpeech.h"
#include "home/player/HomeVisit.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "home/puzzle/HomePlayButtons.h"
#include "home/puzzle/HomeStages.h"
#include "home/shop/HomePurchases.h"
#include "home/shop/HomeSales.h"
#include "home/shop/HomeSubscription.h"
#include "home/stories/HomeStories.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/header/CockpitHeader.h"

COMPONENT(HomeGame, FIELD(mHeaderAnimator), FIELD(mFooterAnimator), FIELD(mHomeHeader), FIELD(mButtons),
          FIELD(mPlayBtnNormal), FIELD(mPlayBtnHard), FIELD(mPlayBtnMaster), FIELD(mPlayBtnDummyCommingSoon),
          FIELD(Root_RightBottom), FIELD(TalkWindowMoveArea), FIELD(mLabelNewQuest), FIELD(MoveJoyStick),
          OPERATION(OnClick_StagePlayButton), OPERATION(OnClick_MasterStagePlayButton),
          OPERATION(OnClick_DisableStagePlayButtonCommingSoon));

// Each part gets a reference to a home that is still being built. The parts are declared before
// fields such as mState, so their constructors may keep the reference but must not read the home
// through it.
#define HOME_MAKE(Class, Name) Name(std::make_unique<Class>(*this)),
HomeGame::HomeGame() : HOME_CONCERNS(HOME_MAKE) mState(STATE::Init) {}
// Defined here because the header only declares the classes of the parts, and unique_ptr needs the
// full types to delete them.
HomeGame::~HomeGame() = default;

void HomeGame::ChangeState(STATE state) {
    if (state == mState) return;
    mState = state;
    IsChangeStateTrg = mStateChange = true;
    UiHooks::CloseNextProgressUI3D();
    // The counter runs down, so a later entry has a smaller stamp: the third change writes -3, the
    // fourth -4. Entering a state again replaces its old stamp.
    m_StateHistory.GetOrAdd(state) = --mStateChangeCounter;
    // The callback is taken out before it is called, so it may set another one for the next time
    // without losing it.
    if (state == STATE::Idle) std::exchange(mToIdleCB, {})();
}

bool HomeGame::IsBusy() const { return mState != STATE::Idle || IsBusy_Exception(); }

bool HomeGame::IsBusy_Exception() const {
    if ((mState != STATE::Idle && mState != STATE::Wait) || mLoading) return true;
    if (!TutorialUIManager::IsExist()) return false;
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    return tutorials->IsRequestWait || tutorials->IsRequestProcessing;
}

int32_t HomeGame::GetLastTransitionNum(STATE state, bool contains_now_state) const {
    if (contains_now_state && state == mState) return 0;
    const int32_t* stamp = m_StateHistory.Find(state);
    return stamp ? *stamp : -1;
}

// Handles several state changes in a frame, since one may lead to the next. The limit ends the frame even if they form
// a loop.
void HomeGame::OnUpdate() {
    constexpr int MostChanges = 16;
    for (int i = 0; i < MostChanges; ++i) {
        // Cleared before each pass, so only a change made during this pass leads to another one.
        mStateChange = false;
        if (!Handle() || !mStateChange) break;
    }
    // After a pass without a change this becomes false, which ends the first handling of the
    // state. If the loop stopped with a change still pending, it stays true for the next frame.
    IsChangeStateTrg = mStateChange;
    Plays->UpdatePlayButtons();
}

// Closing a dialog that leads to the title may end a visit.
void HomeGame::OnDestroy() {
    HomeVisit::Abort();
    SceneSingleton::OnDestroy();
}

bool HomeGame::Handle() {
    const STATE state = mState;
    const HomeStates::Row* row = HomeStates::Find(state);
    if (!row) { // not implemented or available
        ChangeState(STATE::Enter);
        return true;
    }
    if (row->Job) StartTask(this, Run(*row));
    else if (row->EachFrame) Try(*row);
    else return false;
    // False ends the loop in OnUpdate, so the state that follows GetLoginBonusActivate is handled
    // in the next frame at the earliest.
    return state != STATE::GetLoginBonusActivate;
}

Task<> HomeGame::Run(const HomeStates::Row& row) {
    // Declared outside the try block, so the pause lasts through the whole job and the handling of
    // its error. The row is held by reference across waits and must outlive the task.
    const HomePause pause(*this, row.Bars, row.Next);
    try {
        co_await row.Job(*this);
    } catch (const std::exception& error) {
        Fail(row.State, error);
    }
}

void HomeGame::Try(const HomeStates::Row& row) {
    try {
        row.EachFrame(*this);
    } catch (const std::exception& error) {
        Fail(row.State, error);
        // Then the player can act all the same.
        const bool isOwn = row.State == STATE::Enter || row.State == STATE::Idle;
        // If Enter fails the home goes to Idle, and if another screen fails it goes to Enter,
        // which then skips that screen. A function that had already moved on to a state other than
        // Wait keeps its choice.
        if (mState == STATE::Wait || mState == row.State) ChangeState(isOwn ? STATE::Idle : STATE::Enter);
    }
}

// Logs an error, and skips this screen from now on. The home itself continues.
void HomeGame::Fail(STATE state, const std::exception& error) {
    Log::Error("Home, " + EnumName(state).Str() + ": " + error.what());
    if (state != STATE::Enter && state != STATE::Idle) Entry->PassOver(state);
}

void HomeGame::OnClick_StagePlayButton() { Stages->OnClick_StagePlayButton(); }
void HomeGame::OnClick_MasterStagePlayButton() { Stages->OnClick_MasterStagePlayButton(); }
void HomeGame::OnClick_DisableStagePlayButtonCommingSoon() { Stages->OnClick_DisableStagePlayButtonCommingSoon(); }
