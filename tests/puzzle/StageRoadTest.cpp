/*
 * Plays whole stages on a real board, from the start through losses, purchases, errors and missing
 * assets to the result. Prepare loads the save, the tables and the views and has to come first;
 * Begin then creates the game, chooses a stage and starts it. GoOnUntil lets frames pass until a
 * condition is true, obeying lessons and answering dialogs on the way, and Play, Move, Lose and
 * Win are built on it. A stage reports its end through Left, so a test that begins several stages
 * resets it each time.
 */
#include "../analytics/WaitingLogs.h"
#include "Pupil.h"
#include "assets/AddressCatalog.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "core/hooks/StageHooks.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/WorkerPool.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "popups/puzzle/PuzzleWinPopup.h"
#include "popups/puzzle/WinLesson.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/PuzzleStartView.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/ClearBonus.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScene.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageStart.h"
#include "puzzle/stage/WinProcess.h"
#include "save/SectionFile.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"
#include "ui/missions/AchievementManager.h"

namespace {

using Define::Puzzle::RESULT;
using STATE = StageFlow::STATE;

// Tests stages from their start to their result, with displays and dialogs but without the rest of the game.
struct StageRoadTest : PopupTest {
    Ref<PuzzleGame> Game;
    // NONE is the value at the beginning, but also the result when an error leads home. Tests that
    // expect that set another value first, so that the change can be seen.
    RESULT Left = RESULT::NONE;

    static Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }

    void Prepare() {
        UserDataManager::Instance(); // loads the save
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::EncountScorvane);
        // The second parameter only tells the compiler which type to load; its value isn't used.
        const auto load = []<class T>(Text address, Shared<T>) -> Task<Shared<T>> {
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
        };
        PuzzleObjects::SetTable(Complete(load("BLTIN_PuzzleObjectData", Shared<PuzzleObjectDatas>())));
        const Text exchange = "BLTIN_PuzzleObjectExchangeData";
        ResManager::Instance()->Replace(exchange, Complete(load(exchange, Shared<PuzzleObjectExchangeDatas>())));
        Complete(StageScene::LoadViews());
    }
    // The default is worked out at each call, so Begin() chooses the stage the player has reached
    // by then.
    void Begin(Task<bool> choice = StageLaunch::Choose(StageLaunch::NextStageId())) {
        const auto root = ResManager::Instance()->GetAddressableCacheAsset<Template>("PuzzleRoot");
        Game = Instantiate(root->Root())->GetComponent<PuzzleGame>(Search::Below);
        Game->Views->InitialPuzzlePool({});
        // The result is watched before the stage begins, so none can be missed. The choice must
        // have ended before the start too, because it fills the context from which the stage is
        // built.
        Game->End->Watch({Process, [this](RESULT result) { Left = result; }});
        ASSERT_TRUE(Complete(std::move(choice)));
        Game->Start->Begin(StageStart::Way::First);
    }
    static constexpr const char* Home = "PuzzleWinPopup/Panel/Buttons/Map";
    static void LeaveResult() {
        FindObject<WinLesson>("PuzzleWinPopup/Lesson")->End(); // the lesson would lead to another screen
        FindObject<PuzzleWinPopup>("PuzzleWinPopup")->OnClick_Map();
    }
    // Waits until the condition is true. Confirms the stage's dialogs, and closes all others with the back key.
    void GoOnUntil(const std::function<bool()>& test, std::source_location place = std::source_location::current()) {
        // Checks to wait after an answer, so that a dialog isn't answered twice while it closes.
        // It only counts down while a dialog can be used: set to 30, it lets the next answer
        // through at the 30th check, and 0 lets the first one through at once.
        int rest = 0;
        RunUntil(
            [&] {
                // Tested before any dialog is answered. So a test can wait for a dialog, such as
                // the offer of more moves, and find it still open.
                if (test()) return true;
                if (Game) ObeyLesson(*Game);
                if (Game->Flow->mState == STATE::WIN_SPPOWAIT2) Press("ScreenButton"); // skips the final effects
                const Ref<PopupBase> front = Manager->CurrentPopup();
                if (!front || !front->IsPlayable() || --rest > 0) return false;
                rest = 30;
                // The back key declines an offer to continue, which is how Lose gets to the loss.
                // The result can only be left once its button is active, so until then nothing is
                // pressed.
                if (front->Id() == "StagePlayPopup") Press("Play");
                else if (front->Id() != "PuzzleWinPopup") Manager->Back();
                else if (FindObject(Home)->IsActiveInHierarchy()) LeaveResult();
                return false;
            },
            20000, place);
    }
    void Play() {
        GoOnUntil([&] { return Game->Flow->IsPuzzlePlaying() && Game->Flow->IsAtRest(); });
    }
    bool ShowsGoals() { // shown before the stage can be played
        bool isSeen = false;
        GoOnUntil([&] {
            // Remembers the view once seen, since it may be gone again when the stage can be
            // played.
            isSeen = isSeen || !Scenes::FindAll<PuzzleStartView>().IsEmpty();
            return Game->Flow->IsPuzzlePlaying();
        });
        return isSeen;
    }
    void Move() { // makes the move that the hint shows
        Play();
        const int32_t moves = Game->Score->moveNum;
        // Called again and again until the number of moves has fallen. A hint may be missing or
        // its piece may not accept input yet; then nothing is swiped and the next call tries
        // again. A swipe that wasn't accepted is repeated in the same way.
        const auto hasMoved = [&] {
            const auto& hint = Game->Appeals->mAppealInfoBackup;
            if (Game->Score->moveNum < moves || !hint || !Game->Input->HasInput(hint->TriggerPO))
                return Game->Score->moveNum < moves;
            // From position (3, 4) to (4, 4) the step is (1, 0).
            const Vector2Int step = hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos;
            Game->Input->SwipePuzzleObject(hint->TriggerPO, step.x, step.y);
            return false;
        };
        GoOnUntil(hasMoved);
    }
    void Continue() {
        Play();
        Game->Score->moveNum = 0;
        BuyMoves();
    }
    // Runs afterwards between the press on the button and the return to the game, so a test can
    // disturb the purchase at that point.
    void BuyMoves(const std::function<void()>& afterwards = [] {}) {
        Data::UserData::Instance()->mItem->AddFreeJewel(100);
        const auto isOffered = [this] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == "ContinuePopup" && front->IsPlayable();
        };
        GoOnUntil(isOffered);
        Press("ContinuePopup/Buy");
        afterwards();
        GoOnUntil([this] { return Game->Flow->IsPuzzlePlaying(); });
    }
    void TakeAllMoves() {
        for (PuzzleObject* piece : Game->Cells->mPObjList) piece->mIsLinkable = false;
        Game->Placement->mNeedCheckShuffle = true;
    }
    void Lose() {
        Play();
        Game->Score->moveNum = 0;
        // The way through the dialogs may already have led to the new try, so reloading counts as
        // a loss as well.
        GoOnUntil([&] { return Game->Flow->mState == STATE::RETRY || Game->Flow->mState == STATE::RELOADSTAGE; });
    }
    void ReachGoals() {
        Play();
        for (const auto& phase : GetStageContext().mPuzzleStageParData->mNewClearConditions)
            phase->mClearConditions.Clear(); // a stage without goals is won at once
    }
    // Needs Left to be NONE beforehand, otherwise it returns at once, before the stage has ended.
    void Win() {
        ReachGoals();
        GoOnUntil([&] { return Left != RESULT::NONE; });
    }
};

TEST_F(StageRoadTest, LeadsThroughALossAndANewTryToAWinAndAway) {
    Prepare();
    Begin();
    StageLaunch::Pay({});
    EXPECT_TRUE(ShowsGoals());
    Play();
    constexpr int32_t Many = 5000;
    Game->Score->AddCrushNum(Define::Puzzle::PO_KIND::COLOR_W, {}, Many, false);
    Lose();
    EXPECT_EQ(Player().mLosePlayCnt, 1);
    EXPECT_FALSE(ShowsGoals()) << "the player knows them";
    Win();
    constexpr auto Crushed = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::CRUSH_PIECE);
    EXPECT_GE(AchievementManager::Instance()->GetProgress(Crushed), Many) << "lost plays count too";
    EXPECT_EQ(WaitingLogs("puzzle_starts", "stage_type"), List<int32_t>({1, 1}));
    EXPECT_EQ(Left, RESULT::WIN);
    // GoOnUntil has pressed the screen during the last effects, which must be noted as a skip.
    EXPECT_TRUE(Game->Bonus->mLastPuzzleSkip);
    for (const PuzzleObject* piece : Game->Cells->mPObjList) EXPECT_TRUE(piece->mGO) << "it isn't seen any more";
    EXPECT_EQ(Time::Scale(), 1);
    Frames(60);
    EXPECT_FALSE(SoundManager::Instance()->IsPlayPort(static_cast<int32_t>(Define::Common::Port::SE1)))
        << "the song of the result";
}

// Assets of the stage may be missing, for example after an interrupted download.
TEST_F(StageRoadTest, EndsWhateverIsMissing) {
    Prepare();
    constexpr const char* Shown[] = {"PuzzleStartView", "PuzzleFieldScreen_0001", "PuzzleOpeningScreen",
                                     "Ef_PuzzleWin_en", "PuzzleWinPopup",         "ContinuePopup",
                                     "RetryPopup",      "StagePlayPopup",         "Ef_WillOtheWisp2",
                                     "Ef_Count",        "EfcReversalChance"};
    for (const char* address : Shown) {
        SCOPED_TRACE(address);
        const auto whole = ResManager::Instance()->GetAddressableCacheAsset<Asset>(address);
        // The address still leads to an asset, but to a text without any content.
        ResManager::Instance()->Replace(address, New<TextAsset>(Bytes()));
        Left = RESULT::NONE;
        Begin();
        Lose();
        Win();
        EXPECT_EQ(Left, RESULT::WIN);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
        // Puts the asset back so that only one is missing in each round. What wasn't in the cache
        // before is taken out again instead.
        if (whole) ResManager::Instance()->Replace(address, whole);
        else ResManager::Instance()->RemoveAddressableCache(address);
    }
}

// An animation may be missing, and the stage must not wait for its end.
TEST_F(StageRoadTest, EndsWhicheverAnimationIsMissing) {
    Prepare();
    const auto play = [this] {
        Left = RESULT::NONE;
        Player().mCurrentStageID = 0; // 0 leads to the first stage
        try {
            Begin();
            Move();
            Continue();
            Lose();
            Win();
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what(); // continues with the next animation
        }
        EXPECT_EQ(Left, RESULT::WIN);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Manager->CloseAll();
        Manager->DeleteAll(); // the next dialogs must be created again
        Frames(30);
    };
    play(); // loads all assets
    const auto& addresses = AddressablePseudo::Instance()->Catalog(AddressablePseudo::CatalogType::BuiltIn)->AddressMap;
    for (const Text& address : addresses.Keys()) {
        const auto shown = ResManager::Instance()->GetAddressableCacheAsset<Template>(address);
        if (!shown) continue;
        for (const Ref<Animator>& animator : shown->Root()->GetComponents<Animator>(Search::Below, true)) {
            SCOPED_TRACE((address + ", " + animator->Name()).Str());
            const Shared<AnimatorController> motion = animator->Controller();
            // Copies are made from this template, so each one the next run creates lacks the
            // motion. The lambda catches errors, so the controller is put back even after a failed
            // run.
            animator->SetController(nullptr);
            play();
            animator->SetController(motion);
        }
    }
}

TEST_F(StageRoadTest, WaitsForThePlayersData) {
    Prepare();
    RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
    // Acts as if the save were still loading. The stage has to stay in RELOADSTAGE for as long as
    // this is false, and go on by itself afterwards.
    UserDataManager::Instance()->IsInitilized = false;
    Begin();
    Frames(60);
    EXPECT_EQ(Game->Flow->mState, STATE::RELOADSTAGE);
    UserDataManager::Instance()->IsInitilized = true;
    Play();
}

// A new attempt may fail because the board is missing or because of an error. Then only its price is returned, and the
// lost attempt still counts.
TEST_F(StageRoadTest, ANewTryThatCannotBeginLeavesTheLostOneCounted) {
    Prepare();
    for (const bool fails : {true, false}) {
        // Paying makes it 1, and the new try after the loss makes it 2. Only that one is taken
        // back, which leaves 1.
        Player().mStatsPlayCnt = 0;
        Begin();
        StageLaunch::Pay({});
        Play();
        const int32_t board = GetStageContext().mPuzzleStageParData->BoardID;
        // Replaced only now, after the first try has read its board, so just the new one fails.
        if (!fails) ResManager::Instance()->Replace(Format("BoardParamterData{0:D6}", board), New<TextAsset>(Bytes()));
        ExpectError("");
        Left = RESULT::WIN;
        Lose();
        if (fails) GetStageContext().mStage = nullptr;
        GoOnUntil([this] { return Left != RESULT::WIN; });
        EXPECT_EQ(Player().mStatsPlayCnt, 1);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
    }
}

// Collected pieces move to their goal, and count when they arrive.
TEST_F(StageRoadTest, TheStageIsWonOnceItsGoalsAreSeenToBeReached) {
    Prepare();
    Begin();
    Play();
    for (const auto& goal : Game->Goals->Displayed()) {
        const auto piece = static_cast<Define::Puzzle::PO_KIND>(goal->ConditionKind); // each goal is a colour here
        // All pieces still needed are counted at once, while the display follows with a delay. The
        // stage must wait for the display, so no counting may be left when the music of the win
        // begins.
        Game->Score->AddCrushNum(piece, {}, Game->Goals->Left(goal->ConditionKind), true);
        Game->Score->AddConditionKindDisplayAddNums(piece, 2, 1.5f);
    }
    GoOnUntil([] { return SoundManager::Instance()->GetPlayBGM() == "RC_BGM_015"; }); // the music of "Stage Clear!"
    EXPECT_FALSE(Game->Score->IsCounting());
}

// If a stage fails again and again, the player returns home and gets the heart back.
TEST_F(StageRoadTest, AStageThatKeepsFailingLeadsHomeAndCostsNothing) {
    Prepare();
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const int32_t hearts = items.LifeCount();
    for (const bool hasBegun : {false, true}) {
        Left = RESULT::WIN;
        Begin();
        StageLaunch::Pay({});
        EXPECT_EQ(items.LifeCount(), hearts - 1);
        if (hasBegun) Play();
        ExpectError("");
        // Removes the phases themselves, so the stage fails again and again. ReachGoals keeps the
        // phases and empties only their conditions, which wins the stage.
        GetStageContext().mPuzzleStageParData->mNewClearConditions.Clear();
        GoOnUntil([this] { return Left != RESULT::WIN; });
        EXPECT_EQ(items.LifeCount(), hearts);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
    }
}

// A single error may keep a stage from going on, since something waits for the step that has failed.
TEST_F(StageRoadTest, AnErrorLeadsHomeAndTakesNothing) {
    Prepare();
    Data::UserData& save = *Data::UserData::Instance();
    const int32_t hearts = save.mItem->LifeCount();
    const auto begin = [&] {
        Left = RESULT::LOSE;
        Begin();
        StageLaunch::Pay({});
        EXPECT_EQ(save.mItem->LifeCount(), hearts - 1);
        ExpectError("");
    };
    // The heart is expected back whatever the result is, for a win as well as for NONE.
    const auto expectHome = [&](RESULT result) {
        GoOnUntil([&] { return Left != RESULT::LOSE; });
        EXPECT_EQ(Left, result);
        EXPECT_EQ(save.mItem->LifeCount(), hearts);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
    };
    // Yields once, so the error comes while the clock runs the steps and not from the first step.
    const auto fail = []() -> Steps<float> {
        co_yield 0;
        ThrowError(ErrorKind::State, "a step");
    };
    { // before the first move
        begin();
        GoOnUntil([this] { return Game->Flow->mState == STATE::STARTSTAGE_MOVENUM; });
        // Takes the stages out of the save to make the start fail, and returns them as soon as the
        // stage reloads. So a single failure has to be enough to lead home.
        const auto stages = std::exchange(save.mStages, nullptr);
        GoOnUntil([this] { return Game->Flow->mState == STATE::RELOADSTAGE; });
        save.mStages = stages;
        expectHome(RESULT::NONE);
    }
    { // in a coroutine for which the stage waits, such as the skill of a cat
        begin();
        Play();
        // The state is entered first and nothing would end it, so the failed coroutine has to lead
        // out of it.
        Game->Flow->ChangeState(STATE::WAIT);
        Game->Clock->Run(fail());
        expectHome(RESULT::NONE);
    }
    { // in a move that then doesn't end
        begin();
        Play();
        Game->Clock->Run(fail());
        // Here the error is over before the stage begins to wait, the reverse of the case above.
        // It must be remembered, or the stage would wait for ever.
        GoOnUntil([this] { return Game->Clock->IsIdle(); });
        Game->Flow->ChangeState(STATE::WAIT);
        expectHome(RESULT::NONE);
    }
    { // in the bonus after a win, which the player skips
        begin();
        ReachGoals();
        // The win already stands at this point, so the error may cost the rest of the bonus but
        // not the result. The skip must be cleared too, since the shared context outlives the
        // stage.
        GoOnUntil([this] { return Game->Flow->mState == STATE::WIN_SPPOWAIT; });
        Press("ScreenButton");
        Game->Clock->Run(fail());
        expectHome(RESULT::WIN);
        EXPECT_FALSE(GetStageContext().PuzzleSkip);
    }
    { // in the result
        Player().mCurrentStageID = 1001200;
        begin();
        ReachGoals();
        StageHooks::PlayStory = [](int32_t, int32_t, const Callback<bool>&) { ThrowError(ErrorKind::State, "story"); };
        expectHome(RESULT::WIN);
    }
}

// Nothing waits for the board while the player decides whether to buy more moves.
TEST_F(StageRoadTest, AnErrorOnTheBoardTakesNoOfferAway) {
    Prepare();
    Begin();
    Play();
    Game->Score->moveNum = 0;
    GoOnUntil([this] {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == "ContinuePopup" && front->IsPlayable();
    });
    ExpectError("a gimmick");
    // The lambda itself is gone after this statement while its steps still run, so it must not
    // capture anything.
    Game->Clock->Run([]() -> Steps<float> {
        co_yield 0;
        ThrowError(ErrorKind::State, "a gimmick");
    }());
    Frames(60);
    EXPECT_EQ(Game->Flow->mState, STATE::CONTINUE_CONFIRM);
}

// The window may be closed during a rush, in which the goals are reached before its end.
TEST_F(StageRoadTest, AWinIsBookedAsSoonAsTheGoalsAreReached) {
    Prepare();
    Begin();
    GoOnUntil([this] {
        // Called at each check from the start of the stage on; leaving then must not book a win.
        StageEnd::LeaveStage();
        return Game->Flow->IsPuzzlePlaying() && Game->Flow->IsAtRest();
    });
    EXPECT_FALSE(Game->Wins->IsOnceWinProcess) << "nothing is reached yet";
    const int32_t stage = Player().mCurrentStageID;
    ReachGoals();
    // Sets the state by hand, as the goals count even if the rush isn't over. LeaveStage alone
    // must book the win, seen in the number of the next stage.
    Game->Flow->ChangeState(STATE::RIRERIRERUSH_TURN_END);
    StageEnd::LeaveStage();
    EXPECT_EQ(Player().mCurrentStageID, stage + 1);
}

// The window may be closed before the first match, or while the player is asked whether to buy more moves.
TEST_F(StageRoadTest, AStageThatIsClosedCountsForMissions) {
    constexpr int32_t Mission = 7, Matched = 30;
    constexpr auto Crushed = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::CRUSH_PIECE);
    Prepare();
    Begin();
    Play();
    // Leaves the stage as closing the window would, waits for the workers that write, and reads
    // the file itself, so a value that exists only in memory isn't found.
    const auto saved = [] {
        StageEnd::LeaveStage();
        FinishWorkers();
        return Data::SectionFile::Find(Data::SectionFile::Id::MISSION)->Read().As<Data::User::MissionSaves>();
    };
    // Stores everything collected so far, so that the mission below is the only change the next
    // call has to notice.
    saved();
    // From now on, nothing has been crushed.
    Data::UserData::Instance()->mMissions->GetMissionSave(Mission)->IncValue(); // as missions to play stages do
    EXPECT_EQ(saved()->GetMissionSave(Mission)->Value0(), 1);
    Game->Score->moveNum = 0;
    GoOnUntil([this] { return Game->Flow->mState == STATE::CONTINUE_CONFIRM; });
    const int32_t before = saved()->GetInAppAchievementProgress(Crushed);
    Game->Score->AddCrushNum(Define::Puzzle::PO_KIND::COLOR_G, {}, Matched, false);
    EXPECT_EQ(saved()->GetInAppAchievementProgress(Crushed), before + Matched);
}

TEST_F(StageRoadTest, BoughtMovesComeWhateverFails) {
    Prepare();
    Begin();
    Play();
    Game->Score->moveNum = 0;
    ExpectError("More moves");
    Data::UserData& save = *Data::UserData::Instance();
    const auto quests = save.mSubQuest;
    // Breaks the save after the purchase: for a stage of type Sub without mSubQuest, the step that
    // takes back the loss fails.
    BuyMoves([&] { // the loss can't be taken back
        save.mSubQuest = nullptr;
        GetStageContext().mStageType = Define::Stage::StageType::Sub;
    });
    save.mSubQuest = quests;
    // The moves stood at 0, so the whole number comes from the first purchase.
    EXPECT_EQ(Game->Score->moveNum, PuzzleUtil::GetContinuePlusNum(1));
}

TEST_F(StageRoadTest, SellsNoMovesThatNobodyCouldMake) {
    Prepare();
    Begin();
    Play();
    TakeAllMoves();
    GoOnUntil([this] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_FALSE(Game->Input->HasInput(nullptr)) << "the player thinks it over in front of the board";
    BuyMoves();
    Play();
    // The purchase must also have brought a move that can be made, since more moves alone wouldn't
    // help.
    EXPECT_FALSE(Game->Moves->CheckShuffle(false, true));
    EXPECT_EQ(Game->End->mContinueNum, 1);

    // Boosters can't be placed on covered pieces.
    for (PuzzleObject* piece : Game->Cells->mPObjList) piece->mCoverd = true;
    TakeAllMoves();
    const auto isTold = [this] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "RetryPopup"; };
    // RunUntil answers no dialog, so an offer of more moves would stay open and be noticed. Only
    // RetryPopup may come.
    RunUntil(isTold);
}

constexpr int32_t FirstFight = 1001064;

// The monster attacks, is hit and is driven away in the end, even if some of its assets are missing.
TEST_F(StageRoadTest, LeadsThroughAFightAgainstAMonster) {
    Prepare();
    for (const char* address : {"", "PuzzleMonster0056", "DragonMotion", "WarningPopup", "Ef_PuzzleWinRepel",
                                "EfcDestroyGimmick", "EfcHitBossQuest"}) {
        SCOPED_TRACE(address);
        const auto whole = ResManager::Instance()->GetAddressableCacheAsset<Asset>(address);
        if (*address) ResManager::Instance()->Replace(address, New<TextAsset>(Bytes()));
        Left = RESULT::NONE;
        Player().mCurrentStageID = FirstFight;
        Player().IsShowWarning = true;
        Begin();
        Play();
        EXPECT_TRUE(Game->PuzzleAdapter->IsMonsterQuest());
        EXPECT_FALSE(Player().IsShowWarning);
        Continue();
        Lose();
        Win();
        EXPECT_EQ(Left, RESULT::WIN);
        EXPECT_TRUE(Player().IsShowWarning) << "the next monster is announced, too";
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
        if (whole) ResManager::Instance()->Replace(address, whole);
        else ResManager::Instance()->RemoveAddressableCache(address);
    }
}

// The monster returns to the island, but only the first win gives a reward.
TEST_F(StageRoadTest, AMonsterOfTheIslandPaysWhatItsCounterShows) {
    Prepare();
    // As the counter shows them, without jewels from the island.
    const auto jewels = [] { return UserDataManager::Instance()->DisplayJewel(); };
    // Three fights with the same boss: the first raises the jewels by base and extra together, the
    // other two by nothing, and the counters must say the same.
    for (const bool isPaid : {true, false, false}) {
        Left = RESULT::NONE;
        const int32_t before = jewels();
        Begin(StageLaunch::ChooseBoss(4000002));
        Win();
        EXPECT_EQ(jewels() - before, Game->Score->mGetJewelBaseNum + Game->Score->mGetJewel);
        EXPECT_EQ(jewels() > before, isPaid);
        Destroy(Game->GetTransform()->Root()->GetSceneObject());
        Frames(3);
    }
}

// Collected pieces that are still moving would hang over the board during the lesson.
TEST_F(StageRoadTest, TheLessonAboutCombosStopsTheGameOnceNothingFliesAnyMore) {
    constexpr int32_t Combos = 1001014;
    Prepare();
    Player().mCurrentStageID = Combos;
    Begin();
    // Most pieces seen flying at one time. It has to be above 0, otherwise finding none at the
    // lesson would prove nothing.
    int32_t seen = 0;
    const auto flying = [] {
        int32_t count = 0;
        for (const auto& copy : Scenes::FindAll<POGOEffect>()) count += copy->GetSceneObject()->IsActiveInHierarchy();
        return count;
    };
    GoOnUntil([&] {
        if (Game->Lessons->mSTutorialState == 1) seen = std::max(seen, flying());
        return Game->Lessons->mSTutorialKind == StageLessons::STutorialKind::RireRireRushGauge && Time::Scale() == 0;
    });
    EXPECT_GT(seen, 0);
    EXPECT_EQ(flying(), 0);
    EXPECT_TRUE(Game->Flow->IsBoardSettled());
    EXPECT_FALSE(Game->Hud->IsComboGaugeHidden()) << "it is what the lesson explains";
    GoOnUntil([] { return Time::Scale() == 1; });
}

TEST_F(StageRoadTest, AMonsterThatCameBetweenTakesItsSongAlong) {
    Prepare();
    Player().mCurrentStageID = FirstFight;
    Begin();
    Play();
    EXPECT_EQ(SoundManager::Instance()->GetPlayBGM(), "RC_BGM_019");
    // Marks the fight as one that came between stages, the way ChooseNext does. The stage after it
    // is chosen once it is lost, and its dialog must not keep the monster's song.
    GetStageContext().PuzzleEmergencyValidStage = true;
    Player().mCurrentStageID = FirstFight + 1;
    Lose();
    GoOnUntil([this] {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == "StagePlayPopup" && front->IsPlayable();
    });
    EXPECT_EQ(SoundManager::Instance()->GetPlayBGM(), "RC_BGM_036");
}

// The monster's name would otherwise be visible next to the characters of the story.
TEST_F(StageRoadTest, TheLastMonsterLeavesBeforeTheStoryAboutItsEnd) {
    Prepare();
    Player().mCurrentStageID = 1001200;
    Begin();
    const auto isThere = [this] { return Game->Hud->View()->Battle->GetSceneObject()->IsActiveInHierarchy(); };
    Play();
    EXPECT_TRUE(isThere());
    int32_t told = 0;
    // Calling ended tells the win that the story is over, so that the stage can go on to its
    // result.
    StageHooks::PlayStory = [&](int32_t, int32_t, const Callback<bool>& ended) {
        ++told;
        EXPECT_FALSE(isThere());
        ended(true);
    };
    Win();
    EXPECT_EQ(told, 1);
}

TEST_F(StageRoadTest, SellsAnAttackThatKnocksTheMonsterDown) {
    Prepare();
    Player().mCurrentStageID = Player().mMaxStageDisplayID = FirstFight;
    Data::UserData::Instance()->mItem->AddFreeJewel(100);
    Begin();
    Play();
    auto& quest = *PuzzleMonsterQuestAdapter::Of(*Game);
    // With a name it asks whether that dialog is in front and can be used, with nullptr whether
    // there is none at all.
    const auto isShown = [](const char* popup) {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return popup ? front && front->Id() == popup && front->IsPlayable() : !front;
    };
    const int32_t before = Data::UserData::Instance()->mItem->Jewel();
    Press("Battle/Attack/Charge");
    RunUntil([&] { return isShown("BuyBoosterPopup"); });
    Press("BuyBoosterPopup/Buy");
    GoOnUntil([&] { return quest.Attack.HasButton(); });
    Frames(60); // the first time, there is a lesson
    GoOnUntil([&] { return quest.Attack.CanAttack(); });
    EXPECT_EQ(Data::UserData::Instance()->mItem->Jewel(), before - 15);
    Press("Battle/Attack/AttackButton");
    // The bought attack has to knock the monster down for 2 turns and use up the whole gauge.
    GoOnUntil([&] { return quest.Count.DownTurns() == 2 && Game->Flow->IsAtRest(); });
    EXPECT_EQ(quest.Attack.Share(), 0);

    // These gains are still on their way to the gauge when the button is pressed, so they fill it
    // without a purchase.
    for (int i = 0; i < 20; ++i) quest.Attack.AddPlayerAttackGauge(*Game->Cells->mPObjList.First());
    Press("Battle/Attack/Charge");
    // RunUntil closes no dialog, so an offer to buy would still be there for the check below.
    RunUntil([&] { return quest.Attack.IsFull(); });
    EXPECT_TRUE(isShown(nullptr)) << "what is on its way fills the gauge for nothing";
}

} // namespace
