/*
 * Plays real puzzle stages in a test loop and checks what the player would see and do. Most tests
 * start with Show, which loads the settings and assets, fixes the random seed, shows a stage and
 * keeps its PuzzleGame in Game. From there they read the current hint for a move that can be made,
 * turn board cells into screen points and send touches, letting frames run between the steps.
 * Loading and scenery changes run as tasks, so a test has to pump RunUntil before it reads a
 * result.
 */
#include "assets/AddressablePseudo.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "development/StageViewer.h"
#include "engine/assets/TextAsset.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/ui/PointerEvent.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Hints.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/PhaseCover.h"
#include "puzzle/stage/StageScene.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using Define::Puzzle::PO_LAYER;

template <class T>
Task<Shared<T>> LoadAsset(Text address) {
    co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
}

// Reports that it draws, so that the game hands over its draw lists, but it only counts their
// batches.
struct CountingGpu : Gpu {
    int Calls = 0, Most = 0;

    bool Draws() const override { return true; }
    void Draw(DrawList& list) override {
        // The list is finished before its batches are counted, so the count is taken from a
        // completed list.
        list.Finish();
        Calls += static_cast<int>(list.Batches().size());
    }
    // A frame ends here: its count is compared with the highest so far and set back to 0. Frames
    // with 12, 30 and 9 batches leave Most at 30.
    void Present() override { Most = std::max(Most, std::exchange(Calls, 0)); }
};

struct StageSceneTest : GameTest {
    void Show(int32_t stage) {
        Settings::Load(Folders::Package() + "/settings.ini");
        const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
        // The seed is set before the stage is built, so that random choices made while building it
        // repeat from run to run.
        PuzzleUtil::SetRandomSeed(1);
        const auto shown = StartProcessTask(StageViewer::Show(stage));
        RunUntil([&] { return !shown.IsRunning(); }, 10000);
        if (!shown.Result()) throw std::runtime_error("the stage could not be loaded");
        Game = (*shown.Result())->GetComponent<PuzzleGame>(Search::Below);
    }

    // Cell coordinates are relative to the parent of the views, so its position is added before
    // the camera projects the point. The depth is then dropped, since touches are two-dimensional.
    Vector2 OnScreen(Vector2Int cell) const {
        const Vector3 at = Game->Cells->GetDefaultCoords(cell) + Game->Views->ParentPosition();
        return Vector2(Game->Views->mCamera->WorldToScreen(at));
    }

    // Makes the move that the hint shows, by touch.
    void Swipe() {
        // This is a reference to the game's field, not a copy, so the wait below notices a hint
        // that appears later.
        const auto& hint = Game->Appeals->mAppealInfoBackup;
        RunUntil([&] { return hint && Game->Input->HasInput(hint->TriggerPO); });
        // Both cells are copied before the touch begins, because the move itself changes
        // mBoardPos.
        const Vector2Int from = hint->TriggerPO->mBoardPos, to = hint->TriggerPOSwapPos;
        Input::Press(0, OnScreen(from));
        // A frame runs between the touch steps, so the game sees the press before the finger is
        // somewhere else.
        Frames();
        Input::Move(0, OnScreen(to));
        Frames();
        Input::Release(0);
    }

    Ref<PuzzleGame> Game;
};

TEST_F(StageSceneTest, AFingerMovesThePiecesInTheSameFrameAndTheirViewsFollow) {
    Show(13);
    const auto& hint = Game->Appeals->mAppealInfoBackup;
    RunUntil([&] { return hint && Game->Input->HasInput(hint->TriggerPO); });
    const PuzzleObject& piece = *hint->TriggerPO;
    const Vector2Int from = piece.mBoardPos, to = hint->TriggerPOSwapPos;
    const Vector3 before = piece.mGO->GetTransform()->LocalPosition();
    Input::Press(0, OnScreen(from));
    Frames();
    Input::Move(0, OnScreen(to));
    Frames();
    // The finger is still down here: the logical swap must not wait for the release, and the view
    // must already have left its old place.
    EXPECT_EQ(piece.mBoardPos, to);
    EXPECT_NE(piece.mGO->GetTransform()->LocalPosition(), before);
    Input::Release(0);
    // Further moves make pieces vanish and fall. After the board has settled, each piece and its
    // view must still point at each other and lie within 0.01 of the same place.
    for (int32_t move = 0; move < 5; ++move) Swipe();
    RunUntil([&] { return hint && Game->Input->HasInput(hint->TriggerPO); });
    Frames(60);
    for (const PuzzleObject* each : Game->Cells->mPObjList) {
        ASSERT_TRUE(each->mGO);
        EXPECT_EQ(each->mGO->mLogic, each);
        EXPECT_LT(Distance(Vector2(each->mGO->GetTransform()->LocalPosition()), Vector2(each->CellCoords())), 0.01f);
    }
}

// Another finger may rest in a corner or on a piece.
TEST_F(StageSceneTest, AThumbMayRestOnTheScreen) {
    Show(13);
    const auto& hint = Game->Appeals->mAppealInfoBackup;
    for (const bool isOnPiece : {false, true}) {
        RunUntil([&] { return hint && Game->Input->HasInput(hint->TriggerPO); });
        // The resting finger is kept away from the row of the hinted piece. A piece in row 5 puts
        // it in row 1, and one in row 4 puts it in row 7.
        const Vector2Int away = hint->TriggerPO->mBoardPos.y > 4 ? Vector2Int(4, 1) : Vector2Int(4, 7);
        // This is finger 1, while Swipe uses finger 0, so both are down during the move.
        Input::Press(1, isOnPiece ? OnScreen(away) : Vector2(2, 2));
        Frames(2);
        const int32_t moves = Game->Score->moveNum;
        Swipe();
        Frames(2);
        // The counter holds the moves that are left, so an accepted swipe lowers it by exactly
        // one.
        EXPECT_EQ(Game->Score->moveNum, moves - 1) << isOnPiece;
        Input::Release(1);
        Frames(2);
    }
}

// The view of the destroyed piece isn't told that the finger was lifted.
TEST_F(StageSceneTest, APieceMayGoUnderTheFinger) {
    Show(13);
    const auto& hint = Game->Appeals->mAppealInfoBackup;
    RunUntil([&] { return hint && Game->Input->HasInput(hint->TriggerPO); });
    PuzzleObject* pressed = hint->TriggerPO;
    const Vector2Int at = pressed->mBoardPos;
    Input::Press(0, OnScreen(at));
    Frames();
    // The piece and its cell were copied out of the hint above, since the hint is reset before its
    // piece is destroyed.
    Game->Appeals->ResetAppealSpHint(true);
    Game->Placement->DestroyPuzzleObject(pressed);
    Frames(60);
    ASSERT_TRUE(Game->Input->HasInput(pressed)); // the object has been reused for another piece
    Input::Move(0, OnScreen(at - Vector2Int(0, 1)));
    Frames();
    PointerEvent finger;
    finger.Position = OnScreen(at - Vector2Int(0, 1));
    Game->Input->OnDragPuzzleObject(pressed, finger); // the view may still send events
    // Neither the moved finger nor the late drag event may count as input for the piece that now
    // uses this object.
    EXPECT_EQ(Game->Input->mInputSpanTime, 0);
    Input::Release(0);
    Frames(60);
    // After the finger is lifted, an ordinary swipe must work again and cost one move, so the lost
    // press leaves nothing blocked.
    const int32_t moves = Game->Score->moveNum;
    Swipe();
    Frames(2);
    EXPECT_EQ(Game->Score->moveNum, moves - 1);
}

// If the cover had another colour than the background, the board would have a visible frame.
TEST_F(StageSceneTest, TheOtherPartsOfABoardAreHiddenByTheSceneryAsItIsSeen) {
    Show(24);
    const Ref<PhaseCover> cover = FindObject("PuzzleRoot(Clone)")->GetComponent<PhaseCover>(Search::Below);
    DrawList list(Matrix4::Placement({}, {}, {0.05f, 0.05f, 0.05f}), 100, 100);
    // The cover may have nothing to draw at first, so it is drawn again until the list holds
    // vertices.
    RunUntil([&] {
        cover->Draw(list);
        return !list.Vertices().empty();
    });
    const Color32 scenery = cover->Background->GetColor(), seen = list.Vertices().front().Tint;
    // A background left at full red could match an untinted cover by chance, so this makes sure
    // that the scenery really is tinted.
    EXPECT_LT(scenery.r, 255);
    EXPECT_EQ(std::tuple(seen.r, seen.g, seen.b), std::tuple(scenery.r, scenery.g, scenery.b));
}

TEST_F(StageSceneTest, EachStageOfTheCityHasItsScenery) {
    Show(1);
    // Stages may share a background, and the set keeps each id once, so no scenery is loaded
    // twice.
    auto ids = Set<int32_t>::Empty();
    const auto table = StartProcessTask(LoadAsset<TextAsset>("BLTIN_CityStageData001"));
    RunUntil([&] { return !table.IsRunning(); }, 10000);
    const auto city = StageDatas::Deserialize((*table.Result())->Content());
    for (const auto& stage : city->stages) ids.Add(stage.Value->puzzlestage->bgid);
    const Ref<StageScene> scene = Game->GetComponent<StageScene>();
    const auto change = [&](int32_t id) {
        const Task<> changing = StartProcessTask(scene->ShowBackground(id));
        RunUntil([&] { return !changing.IsRunning(); }, 10000);
    };
    Text last;
    for (const int32_t id : ids) {
        change(id);
        // The id is padded to two digits: 3 gives PuzzleStageBG03.
        last = Format("PuzzleStageBG{0:D2}", id);
        EXPECT_TRUE(FindObject<SpriteRenderer>(last.View())->GetSprite()) << last.View();
    }
    // An unknown id must leave the last scenery in place, so the object is looked up by the name
    // from the loop's final pass.
    change(99); // there is no such background
    EXPECT_TRUE(FindObject<SpriteRenderer>(last.View()));
}

// The screenshot of the island still exists when the player continues with the next stage.
TEST_F(StageSceneTest, TheIslandLiesOnlyBehindStagesThatAskForIt) {
    Show(1);
    StageContext& context = GetStageContext();
    context.IslandView = New<Texture2D>(8, 8);
    const auto isIsland = [&](int32_t camera) {
        context.mPuzzleStage->capturecameraid = camera;
        const Task<> changing = StartProcessTask(Game->GetComponent<StageScene>()->ShowScenery());
        RunUntil([&] { return !changing.IsRunning(); }, 10000);
        return FindObject<SpriteRenderer>("PuzzleStageBG00")->GetSprite()->GetTexture() == context.IslandView;
    };
    // The order matters: the island is shown first, so the second check proves that it is replaced
    // although IslandView is still set.
    EXPECT_TRUE(isIsland(1));
    EXPECT_FALSE(isIsland(0));
}

TEST_F(StageSceneTest, IsDrawnInAFewCalls) {
    // The counter is installed before the stage is shown, so loading frames are measured as well.
    CountingGpu& gpu = Gpu::Use<CountingGpu>();
    Show(40);
    for (int32_t move = 0; move < 8; ++move) Swipe();
    Frames(120);
    // The lower bound guards against a counter that was never reached, which would let the upper
    // bound pass with 0.
    EXPECT_GT(gpu.Most, 1);
    EXPECT_LE(gpu.Most, 40);
}

TEST_F(StageSceneTest, TheViewerGoesOnToTheNextStageAfterAWin) {
    // Show isn't used here, because Play must run the stages itself; Game therefore stays unset in
    // this test.
    Settings::Load(Folders::Package() + "/settings.ini");
    const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
    RunUntil([&] { return !start.IsRunning(); }, 10000);
    const Task<> playing = StartProcessTask(StageViewer::Play(1));
    const auto board = [] { return GetStageContext().mPuzzleStageParData; };
    RunUntil([&] { return board() && !Scenes::FindAll<PuzzleGame>().IsEmpty(); }, 10000);
    // The first board's data is held on to, so that the wait below can tell when the context has
    // moved to a different object.
    const auto first = board();
    first->mNewClearConditions[0]->mClearConditions.Clear(); // a stage without goals is won at once
    RunUntil([&] { return board() != first; }, 10000);
    EXPECT_EQ(board()->StageID, first->StageID + 1);
}
