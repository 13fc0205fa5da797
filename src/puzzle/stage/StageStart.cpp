/*
 * Takes a stage from a covered screen to the first move. Begin starts Try, and Run then does the
 * work in order: cover, load, uncover, introduce, tell the story, warn and offer. The flow is put
 * in RELOADSTAGE, then in CREATESTAGE, and leaves it for START_BOARD_SETUP only if the player
 * hasn't declined. A false result or an exception from Run ends in Refuse, which leads home.
 * OnBoardReady and PlayProcess are the two later steps, called once the board is ready and the
 * player can move. The chosen stage is shared through GetStageContext().
 */
#include "puzzle/stage/StageStart.h"

#include "analytics/ActionLog.h"
#include "analytics/ActionLogManager.h"
#include "app/states/GameStateManager.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/results/FinishLogs.h"
#include "puzzle/results/StartLogs.h"
#include "puzzle/stage/EndlessItems.h"
#include "puzzle/stage/EventCounts.h"
#include "puzzle/stage/FieldIntroduction.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/PuzzleGameScreen.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageMissions.h"
#include "puzzle/stage/StageMusic.h"
#include "puzzle/stage/StageScene.h"
#include "puzzle/stage/StageStory.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "session/LoadWatch.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WarningPopup.h"

using STATE = StageFlow::STATE;

// Returns at once if the screen is already covered, so the tips of the earlier fade stay. A fade
// that is still running is awaited first, because only then does IsFadeout tell how the screen was
// left.
Task<> StageStart::Cover(TipsDisplay between) {
    if (!GameStateManager::IsExist()) co_return;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    co_await Until([manager] { return manager->IsFadeFinished; });
    if (manager->IsFadeout) co_return;
    manager->SetFadeParam(Color::Black, 0.25f, FadeType::WAVESCREEN, between);
    manager->FadeOut();
    co_await Until([manager] { return manager->IsFadeFinished; });
}

// Can be called again when the screen is already visible. LeadHome relies on this, since a failure
// can come before or after Introduce has uncovered the stage. The load watch is reset in either
// case.
Task<> StageStart::Uncover() {
    GetLoadWatch().ResetResearchBugInfo();
    if (!GameStateManager::IsExist()) co_return;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    if (!manager->IsFadeout) co_return;
    manager->FadeIn();
    co_await Until([manager] { return manager->IsFadeFinished; });
}

void StageStart::Begin(Way way) { StartTask(&mPG, Try(way)); }

// True from Run means that nothing is left to do here, not that the stage has started: a player
// who declines the offer is also sent home by Run. False and exceptions both fall through to
// Refuse.
Task<> StageStart::Try(Way way) {
    try {
        if (co_await Run(way)) co_return;
    } catch (const std::exception& error) {
        Log::Error(Text("The stage can't begin: ") + error.what());
    }
    Refuse(way == Way::First); // later stages are only paid for when they are ready
}

void StageStart::Refuse(bool isPaid) {
    // Create may have left the flow in CREATESTAGE, for example when none of its boards had a
    // move.
    mPG.Flow->ChangeState(STATE::RELOADSTAGE);
    if (isPaid) StageLaunch::GiveBack();
    StartTask(&mPG, LeadHome());
}

// Uncovers first so that the message can be seen. GoHome stands outside the try block: even if the
// fade or the message throws, the player isn't left in a stage that doesn't exist.
Task<> StageStart::LeadHome() {
    try {
        co_await Uncover();
        co_await StageLaunch::TellNotLoaded();
    } catch (const std::exception&) {
        Log::Error(DescribeError(std::current_exception()));
    }
    mPG.End->GoHome();
}

// Returns false only if Load fails. The way and isRetry can differ: after a monster has beaten the
// player, Way::Retry comes with isRetry false, and Load lets another stage be chosen.
Task<bool> StageStart::Run(Way way) {
    StageFlow& flow = *mPG.Flow;
    // A monster that has beaten the player has left, so its stage can't be repeated.
    const bool isRetry = way == Way::Retry && !GetStageContext().PuzzleEmergencyValidStage;
    flow.ChangeState(STATE::RELOADSTAGE);
    // Assigned, not added, so this replaces any lock that the last play has left.
    flow.inputLockFlg = StageFlow::StageLoad;
    mPG.Hud->SetUpdateEnable(false);
    if (way != Way::First) {
        GetStageContext().Paid = {}; // that was the price of the last play
        co_await Cover(TipsDisplay::PuzzleToPuzzle);
    }
    // Comes after the cover, so that the dialogs disappear out of sight.
    PopupManager::Instance()->DeleteAll();
    // The request for the dialog is read and cleared in one step, so it holds for one start only.
    // Retries and next stages depend on a flag of the player instead.
    const bool isOffered =
        way == Way::First ? std::exchange(GetStageContext().PuzzleNextShowOpenStagePlayPopup, false)
                          : Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::EncountScorvane);
    // The screen is still covered if this fails. LeadHome uncovers it.
    if (!co_await Load(way, isRetry)) co_return false;
    co_await Introduce();
    if (const Ref<StageScene> scene = mPG.GetComponent<StageScene>()) co_await scene->SlideIn();
    co_await StageStory::PlayBefore();
    co_await MonsterQuestWarning();
    if (way == Way::Retry && !isRetry) StageMusic::PlayScenery(); // ends the music of the monster
    // A repel stage is offered even if isOffered is false, and has its own dialog. After a refusal
    // by the player the result is still true, since false would make Try report a stage that
    // couldn't be loaded.
    const bool isRepel = mPG.PuzzleAdapter->IsRepel();
    if ((isOffered || isRepel) && !co_await (isRepel ? OfferRepel() : Offer(isRetry))) {
        mPG.End->GoHome();
        co_return true;
    }
    flow.ChangeState(STATE::START_BOARD_SETUP);
    co_return true;
}

// Prepares the introduction before the screen is uncovered.
Task<> StageStart::Introduce() {
    // Two replies split the introduction: the first lets the screen be uncovered only once the
    // introduction is open, the second holds back the story until it is closed.
    const Reply<bool> opened, closed;
    FieldIntroduction::Show(opened.Tells(true), closed.Tells(true));
    co_await opened.Get();
    co_await Uncover();
    co_await closed.Get();
}

// Shows the warning once for each monster.
Task<> StageStart::MonsterQuestWarning() {
    using Define::Stage::StageType;
    const StageContext& stage = GetStageContext();
    const StageType type = stage.mStageType;
    // Held as Shared, so the player data stays valid while the coroutine waits for the popup.
    const Shared<Data::User::Player> player = Data::UserData::Instance()->mPlayer;
    if (!mPG.PuzzleAdapter->IsMonsterQuest() || !player->IsShowWarning ||
        (type != StageType::Normal && type != StageType::EndContents && type != StageType::Emergency))
        co_return;
    const Reply<bool> closed;
    WarningPopup::Show(stage.PuzzleEmergencyValidStage, closed);
    co_await closed.Get();
    // Cleared only after the popup is closed, so a warning that was cut short is still due.
    player->IsShowWarning = false;
}

// Chooses the stage if that is still open, then creates it. If no stage is chosen, Create is
// skipped and the result is false.
Task<bool> StageStart::Load(Way way, bool isRetry) {
    const LoadWatch::Stage watched;
    const Ref<ActionLogManager> logs = ActionLogManager::Instance();
    logs->SetPlaySessionsTimePuzzle(true);
    // ChooseNext runs only for Way::Next and for a retry after the monster has left. In the other
    // cases the stage is already chosen.
    const bool isChosen = way == Way::First || isRetry || co_await StageLaunch::ChooseNext();
    if (isRetry) co_await StageLaunch::Refresh();
    // First, Next, Retry, Next gives 0, 1, 1, 2: a retry keeps the count, and only Way::First
    // clears it.
    m_Followed = way == Way::Next ? m_Followed + 1 : way == Way::First ? 0 : m_Followed;
    mPG.Flow->IsRetry = isRetry;
    StageLaunch::NoteStage(); // new players come here without paying for the stage
    const bool isPlayable = isChosen && co_await Create();
    logs->SetPlaySessionsTimePuzzle(!isPlayable);
    co_return isPlayable;
}

// Missing data ends this early, before the log and the HUD are touched. A board without a move is
// reported only at the end, when everything is set up, so the caller must still clean up after a
// false result.
Task<bool> StageStart::Create() {
    StageContext& stage = GetStageContext();
    if (!stage.mPuzzleStage || !stage.mPuzzleStageParData) co_return false;
    const Shared<BoardParameterData> board = co_await StageLaunch::LoadBoard(stage.mPuzzleStageParData->BoardID);
    if (!board) co_return false;
    if (const Ref<PuzzleGameScreen> screen = mPG.GetComponent<PuzzleGameScreen>()) {
        screen->InitLoadStart();
        // The screen may be destroyed during the wait, so the reference is tested again each time.
        // Otherwise the wait might never end.
        if (screen->IsLoading()) co_await Until([screen] { return !screen || !screen->IsLoading(); });
    }
    co_await PuzzleObjects::LoadFieldPuzzleObjectData(stage.mPuzzleStage->bgid);
    if (const Ref<StageScene> scene = mPG.GetComponent<StageScene>()) {
        co_await scene->ShowScenery();
        // The type must be checked too, because other types can use the same stage numbers.
        const bool isFirst = stage.mStageType == Define::Stage::StageType::Normal && stage.mStage->displayid == 1;
        if (isFirst) scene->PutAside();
    }

    // Not awaited, so slow preparation doesn't delay this stage.
    StartTask(&mPG, StageLaunch::PrepareNext()); // for the dialog after the stage
    // Cleared before CreateStage and before the fields below are filled, or their values would be
    // lost.
    GetPuzzleLog() = {};
    GetPuzzleLog().count_next = m_Followed;
    mPG.End->Reset();
    // Random boards rarely have no possible move, so a few tries are enough.
    constexpr int Tries = 5;
    bool isPlayable = false;
    // Stops at the first board with a move: if the second try succeeds, CreateStage has run twice.
    // After five failures the last board stays, and false is returned below.
    for (int i = 0; i < Tries && !isPlayable; ++i) isPlayable = mPG.Flow->CreateStage(board);
    if (const Ref<StageScene> scene = mPG.GetComponent<StageScene>()) scene->Tint();
    mPG.Flow->ChangeState(STATE::CREATESTAGE); // stays in this state until the player has seen the stage
    // Counted after the loop, since each try creates the board anew.
    GetPuzzleLog().board_space = mPG.Cells->GetPuzzleBgObjectsNum();
    GetPuzzleLog().initial_touchable = mPG.Cells->GetPuzzleObjectsTouchable().Count();
    if (!isPlayable) Log::Error("No board of the stage " + std::to_string(stage.mStage->stageid) + " has a move");
    mPG.Hud->BeginStage(StageSign::NumberOfStage());
    mPG.Hud->HideDisplays();
    // Run switched the updates off before the old stage was replaced.
    mPG.Hud->SetUpdateEnable(true);
    co_return isPlayable;
}

Task<bool> StageStart::OfferRepel() {
    const Reply<bool> plays;
    // OK may be followed by the closing of the popup. The reply is then true first and false
    // second, and the true one stands.
    const auto ask = [plays](const Ref<PopupBase>& popup) {
        popup->OnOK = plays.Tells<Ref<PopupBase>>(true);
        popup->OnClose = plays.Tells<Ref<PopupBase>>(false); // only the first reply counts
    };
    PopupManager::Instance()->Show<PopupBase>("RepelStartlPopup", PopupManager::CloseType::Close, {Process, ask},
                                              plays.Tells(false));
    co_return co_await plays.Get();
}

Task<bool> StageStart::Offer(bool isRetry) {
    const Reply<bool> plays;
    mPG.Hud->OpenStagePlayPopup(isRetry, plays.Tells(true), plays.Tells(false));
    co_return co_await plays.Get();
}

// Tutorials are set up here and not in Create, because they need the finished board and the type
// of the stage.
void StageStart::OnBoardReady() {
    EventCounts::Begin();
    mPG.Hud->ResumeGameSpeed();
    StageMusic::Play();
    mPG.Tutorials->SetupTutorial(GetStageContext().mStageType);
    mPG.Tutorials->MonsterTutorial();
}

// The play is saved and logged here, not while loading, so a stage that was declined or couldn't
// be created doesn't count as played. SendStack comes last, after the other logs.
void StageStart::PlayProcess() {
    mPG.Hud->MoveNumDisplay(true);
    mPG.Hud->ShowButtons(true);
    StageMissions::OnPlay();
    const int32_t stage = GetStageContext().mStage->stageid;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mStages->SetPuzzleStagePlay(stage);
    data->mPlayer->mLastPlayCityID = StageIDHelper::ExtractionCityIDFromStageID(stage);
    FinishLogs::SetMewkinChancePuzzleLog();
    StartLogs::SendStart();
    EndlessItems::CountPlay();
    ActionLog::SendStack();
}
