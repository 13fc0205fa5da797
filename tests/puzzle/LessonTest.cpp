/*
 * Plays the lessons of the puzzle from start to end with a simulated player and checks that they
 * leave the stage playable. Begin starts a lesson, and IsOver is polled frame by frame: while the
 * lesson runs, it also obeys it and adds to Moves. Tests of what the player sees use BeginSeen,
 * ReadUntil, Touch and Press instead, which turn on the displays and send real input. Most loops
 * load a board, teach and leave again, so that each lesson gets a fresh stage.
 */
#include "BoardTest.h"
#include "Pupil.h"
#include "assets/AddressablePseudo.h"
#include "core/define/PieceKind.h"
#include "core/define/TutorialFlag.h"
#include "design/events/ABTestManager.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

using Id = Define::TutorialFlag::Id;
using Kind = StageLessons::STutorialKind;
using STATE = StageFlow::STATE;

struct LessonTest : BoardTest {
    void Begin(Id lesson) {
        Game->Tutorials->RequestSequenceTutorial(lesson);
        // The stage is locked before the state changes, so the player can't act between the
        // request and the lesson. Learn waits until input is possible again, which shows that the
        // lock was lifted.
        Game->Flow->Lock(StageFlow::Tutorial);
        Game->Flow->ChangeState(STATE::SEQUENCE_TUTORIAL);
    }
    void Learn(Id lesson) {
        Begin(lesson);
        RunUntil([this] { return IsOver() && Game->Flow->IsCanInput(); }, 5000);
    }

    // Asking has a side effect: as long as the lesson isn't over, each call lets the pupil do what
    // is asked and counts its moves. It must therefore be called repeatedly, and an additional
    // call may make a move.
    bool IsOver() {
        if (!Game->Lessons->IsRunning() && Game->Flow->mState != STATE::SEQUENCE_TUTORIAL) return true;
        Moves += ObeyLesson(*Game);
        return false;
    }

    // Calls "teach" for each stage that has a lesson and no monster.
    template <class T>
    void OnEachStageWithOne(const T& teach) {
        for (const auto& board : Stages())
            for (const Shared<PuzzleStageData>& stage : board.Value) {
                const Id lesson = TutorialUIManager::GetPuzzleTutorialId(stage->StageID);
                const Lessons::Script* script = Lessons::Find(lesson);
                // Lessons without a script to play are passed over, and so are stages with any
                // quest kind other than the default.
                if (!script || !script->Play || stage->mQuestKind != PuzzleStageData::eQuestKind{}) continue;
                SCOPED_TRACE(Format("{0} on stage {1}", EnumName(lesson), stage->StageID).Str());
                Stage = stage;
                Load(board.Key);
                Rest();
                // Moves adds up over calls, so it is reset for each stage before "teach" compares
                // it.
                Moves = 0;
                teach(lesson);
                Leave();
            }
    }

    int32_t Moves = 0; // made by the player

    // --- With the stage's displays
    void BeginSeen(Id lesson, int32_t board = 0) { // loads this board of the content, or a plain one for 0
        // The user data must be ready before the displays are turned on.
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        Show();
        board > 0 ? Load(board) : DrawPlain();
        Rest();
        Begin(lesson);
    }
    void ReadUntil(int32_t step) { // continues the texts with taps until this step
        // A tap takes two calls, one to press and one to release. The step is compared only while
        // no finger is down, so the test goes on with no touch left over. A step that is passed
        // during a tap isn't noticed.
        const auto isThere = [this, step] {
            if (Input::FindTouch(0)) Input::Release(0);
            else if (Game->Lessons->mSTutorialState == step) return true;
            else Input::Press(0, {});
            return false;
        };
        RunUntil(isThere);
        // Gives the display of the reached step time to settle before the next input.
        Frames(30);
    }
    bool IsArmed() const { return Game->Flow->mState == STATE::BOOSTER_SELECT; }
    static constexpr const char* Icons = "PuzzleHud/Frame/SideFrame/Boosters/Icons/";
    void Touch(Vector2Int cell) {
        // The cell's position is relative to the parent of the pieces, so the parent's position is
        // added before the camera converts it to a point on the screen.
        const Vector3 at = Game->Cells->GetDefaultCoords(cell) + Game->Views->ParentPosition();
        Input::Press(0, Vector2(Game->Views->mCamera->WorldToScreen(at)));
        // The press and the release each get two frames, so that the game can see both of them.
        Frames(2);
        Input::Release(0);
        Frames(2);
    }

    void DrawPlain() {
        Draw(
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wggwwobow\n"
            "bowgbgwgb");
    }
};

// If a lesson can't show something or can't make the player do it, it must continue or end, but never block the stage.
struct EveryLesson : LessonTest, testing::WithParamInterface<bool> {};
TEST_P(EveryLesson, Ends) {
    auto& addresses = AddressablePseudo::Instance()->Catalog(AddressablePseudo::CatalogType::BuiltIn)->AddressMap;
    // Without the parameter, every address that starts with "Tutorial" is removed, so the lessons
    // can't load what is stored there and must cope with that.
    if (!GetParam())
        for (const Text& address : addresses.Keys())
            if (address.StartsWith("Tutorial")) addresses.Remove(address);
    // Runs through all numbers up to Max, including those that have no lesson of their own.
    for (int32_t id = 0; id <= static_cast<int32_t>(Id::Max); ++id) {
        SCOPED_TRACE(EnumName(static_cast<Id>(id)).Str());
        DrawPlain();
        Rest();
        Learn(static_cast<Id>(id));
        EXPECT_EQ(Game->Lessons->mSTutorialKind, Kind::None);
        // A lesson may change the speed of time while it explains something, and the stage must
        // not stay slow or halted afterwards.
        EXPECT_EQ(Time::Scale(), 1);
        Leave();
    }
}
INSTANTIATE_TEST_SUITE_P(WithItsTemplates, EveryLesson, testing::Bool());

// A lesson defines its moves, but it depends on the stage's board what they do.
TEST_F(LessonTest, EveryMoveOfALessonMatchesOnItsStage) {
    OnEachStageWithOne([this](Id lesson) {
        const int32_t before = Game->Score->moveNum;
        Learn(lesson);
        // A move that the stage accepts lowers moveNum by one. If one of the pupil's moves matched
        // nothing, the two counts would differ.
        EXPECT_EQ(before - Game->Score->moveNum, Moves);
    });
}

// The player may have skipped the lesson in the first fight.
TEST_F(LessonTest, EachFightForTheIslandTeachesToHitTheMonster) {
    int32_t fights = 0;
    for (const auto& board : Stages())
        for (const Shared<PuzzleStageData>& stage : board.Value) {
            if (stage->StageID < 19000 || stage->StageID > 19099) continue;
            SCOPED_TRACE(stage->StageID);
            ++fights;
            Stage = stage;
            Load(board.Key);
            Rest();
            Moves = 0;
            // Fetched after Load, so that it belongs to the fight on this board.
            const PuzzleRepelAdapter& fight = *PuzzleRepelAdapter::Of(*Game);
            const auto before = fight.MonsterHp();
            Learn(Id::PUZZLE_REPEL);
            EXPECT_EQ(Moves, 1);
            EXPECT_LT(fight.MonsterHp(), before);
            Leave();
        }
    // Guards against a range that matches no stage, in which case the loop would pass without
    // testing anything.
    EXPECT_EQ(fights, 3);
}

TEST_F(LessonTest, LetsTheFirstTonicBeUsed) {
    DrawPlain();
    Rest();
    // The piece is placed after the board has come to rest, and the lesson then has exactly one
    // move to ask for.
    At(4, 4)->SetKind(Define::Puzzle::PO_KIND::RAGE_TONIC);
    Learn(Id::PUZZLE_RAGE_TONIC);
    EXPECT_EQ(Moves, 1);
    EXPECT_EQ(Game->Lessons->mSTutorialKind, Kind::None);
}

// After a win or a loss, the remaining moves of a lesson can't be made.
TEST_F(LessonTest, EndsWhenItsStageIsDecided) {
    for (const bool isWon : {true, false})
        OnEachStageWithOne([&](Id lesson) {
            Begin(lesson);
            const auto decide = [&] {
                auto& reached = Game->Score->mConditionCrushNums;
                // Fills the count of every goal with a number high enough to win; for a loss, the
                // moves are set to 0 instead.
                if (isWon) std::fill_n(reached.Data(), reached.Count(), 9999);
                else Game->Score->moveNum = 0;
            };
            RunUntil(
                [&] {
                    // Nothing is decided before the first move, so the lesson is interrupted
                    // midway. After that it is repeated in each call, since the game may still
                    // change the counts.
                    if (Moves > 0) decide();
                    // Unlike Learn, this doesn't wait for input, because a decided stage need not
                    // accept any more.
                    return IsOver();
                },
                5000);
        });
}

TEST_F(LessonTest, MayEndWithItsStage) {
    for (int32_t id = 0; id <= static_cast<int32_t>(Id::Max); ++id) {
        DrawPlain();
        Rest();
        Game->Tutorials->RequestSequenceTutorial(static_cast<Id>(id));
        Game->Flow->ChangeState(STATE::SEQUENCE_TUTORIAL);
        Frames(3);
        // The stage is left after three frames, while a lesson may still be running. The frames
        // that follow let anything it left behind run, and the test passes if that does no harm.
        Leave();
        Frames(2);
    }
}

TEST_F(LessonTest, WhoSkipsLessonsKnowsThemAtOnce) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const auto test = New<Data::User::Player::ABTestInfo>();
    test->Group = ABTestManager::Group::B;
    // The largest possible time keeps the test group valid, whatever the clock says.
    test->InvalidAt = std::numeric_limits<int64_t>::max();
    test->Params = {"1", "20"}; // no lessons up to stage 20
    player.ABTestInfoDic.Add(ABTestManager::Kind::PuzzleTutorialSkip, test);
    player.mPuzzleTutorialSkipState = ABTestManager::PuzzleTutorialSkipState::SkipEnable;
    // Stage 20 is the last one without lessons, so no move is made there; stage 21 teaches again
    // and needs one.
    for (const auto& [stage, moves] : {std::pair(20, 0), std::pair(21, 1)}) {
        GetStageContext().mStage = New<::Stage>();
        GetStageContext().mStage->displayid = stage;
        // The first round marks the lesson as known, so the flag is cleared to let the second one
        // start from the same state.
        player.TutorialFlag.Off(static_cast<int32_t>(Id::PUZZLE_FIRST_TAP));
        Moves = 0;
        DrawPlain();
        Rest();
        Learn(Id::PUZZLE_FIRST_TAP);
        EXPECT_EQ(Moves, moves) << stage;
        // A skipped lesson must count as done just like one that was played.
        EXPECT_TRUE(SequenceTutorials::IsDone(Id::PUZZLE_FIRST_TAP));
        Leave();
    }
}

TEST_F(LessonTest, AGivenBoosterIsTriedAtOnce) {
    BeginSeen(Id::BOOSTER_POINT_CRASH);
    RunUntil([this] { return Game->Lessons->mSTutorialState == 1; });
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // The lesson has given its boosters by step 1. Using one on the board below lowers the number
    // from 2 to 1.
    EXPECT_EQ(items.GetBooster(Define::Item::BoosterId::BoosterPointCrush), 2);
    Frames(5); // the icon still glows because of the gift
    Press((Text(Icons) + "Point/BoosterIcon").View());
    Frames(30);
    EXPECT_TRUE(IsArmed());
    EXPECT_FALSE(FindObject("Aiming/Floating/BoosterIcon(Clone)/NumEffect")->IsActive());
    // The lesson ends as soon as the booster is armed, so the touch that follows is the player's
    // own.
    EXPECT_FALSE(Game->Lessons->IsRunning());
    Touch({3, 3});
    Rest();
    EXPECT_EQ(items.GetBooster(Define::Item::BoosterId::BoosterPointCrush), 1);
}

TEST_F(LessonTest, ABoosterThatIsExplainedStaysArmedUntilItIsUsed) {
    StageContext& stage = GetStageContext();
    stage.mStageType = Define::Stage::StageType::Event;
    stage.mEventType = Define::Stage::EventType::BeginnerEvent;
    stage.mPuzzleStage = New<PuzzleStage>();
    stage.mPuzzleStage->stagedataid = 14142; // a stage that lends a booster
    // Looks for the stage's data by its number, because BeginSeen needs both Stage and its board.
    for (const auto& board : Stages())
        for (const Shared<PuzzleStageData>& one : board.Value)
            if (one->StageID == stage.mPuzzleStage->stagedataid) Stage = one;
    BeginSeen(Id::PUZZLE_BEGINNER_EVENT_SWAP, Stage->BoardID);
    ReadUntil(1);
    Press((Text(Icons) + "Swap/BoosterIcon").View());
    ReadUntil(4);
    // Going back would normally put the booster away, but here it must stay armed, since the
    // lesson still asks for its use.
    PressBack();
    Frames(10);
    EXPECT_TRUE(IsArmed());
    EXPECT_TRUE(Game->Hud->IsBusy());
    Touch({9, 6});
    Touch({10, 6});
    Rest();
    EXPECT_TRUE(At(8, 6)->IsSP() && At(9, 6)->IsSP()) << "what it asks for can be done";
    EXPECT_FALSE(IsArmed());
    EXPECT_FALSE(Game->Hud->IsBusy());
    EXPECT_FALSE(Game->Lessons->IsRunning());
}

TEST_F(LessonTest, TheCannonIsTouchedAndThenItsTarget) {
    RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
    Show();
    Draw(
        "wgbowgbow\n"
        "bowgbowgb\n"
        "wgbowgbow\n"
        "bowgbowgb\n"
        "NNbowgbow\n"
        "NNwggwwob\n"
        "N = neko_cannon");
    // N covers the cells from 1,1 to 2,2, so a touch at 2,2 hits the cannon and one at 6,4 hits an
    // ordinary piece.
    Rest();
    Game->Tutorials->RequestSequenceTutorial(Id::PUZZLE_NEKO_CANNON);
    Game->Flow->Lock(StageFlow::Tutorial);
    Game->Flow->ChangeState(STATE::SEQUENCE_TUTORIAL);
    ReadUntil(1);
    Touch({6, 4});
    EXPECT_EQ(Game->Lessons->mSTutorialState, 1) << "that is not the cannon";
    Touch({2, 2});
    EXPECT_EQ(Game->Lessons->mSTutorialState, 2);
    // The same cell was refused in step 1 and is accepted now, because the cannon has been chosen
    // and waits for a target.
    Touch({6, 4});
    EXPECT_EQ(Game->Machinery->CannonTarget(), Vector2Int(6, 4));
    RunUntil([this] { return IsOver() && Game->Flow->IsCanInput(); }, 1000);
}
