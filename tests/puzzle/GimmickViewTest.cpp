/*
 * Checks what the gimmick pieces of a puzzle show, by looking at the object tree and the sprites.
 * The fixture starts a real stage; the tests put pieces on it or look up its own, change their
 * fields or send them a hit, and then count active objects, compare sprites or read animations and
 * depths. Some displays change at once and others need frames, so a test checks directly, runs a
 * number of frames or waits for a condition.
 */
#include "assets/AddressablePseudo.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "development/StageViewer.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

// GoogleTest builds a new fixture for each test, so every test starts with a freshly shown stage
// and its own Game.
struct GimmickViewTest : GameTest {
    GimmickViewTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
        // The seed is set before the stage is shown, so random choices that the stage draws from
        // PuzzleUtil start from the same point in each run.
        PuzzleUtil::SetRandomSeed(1);
        const auto shown = StartProcessTask(StageViewer::Show(1));
        // Game is read from the task's result, so the task must have ended before the next line.
        RunUntil([&] { return !shown.IsRunning(); }, 10000);
        Game = (*shown.Result())->GetComponent<PuzzleGame>(Search::Below);
    }

    PuzzleObject* Put(K kind, Vector2Int at, PO_LAYER layer) {
        return Game->Placement->CreatePuzzleObject(kind, PO_FORM::NORMAL, at, layer, 0, false);
    }
    // Counts direct children that are active and whose names start with the given text. Deeper
    // descendants are left out, so the caller must pass the exact parent.
    static int32_t Shown(const Ref<Transform>& parent, std::string_view name) {
        int32_t count = 0;
        for (const Ref<Transform>& child : parent->Children())
            count += child->GetSceneObject()->IsActive() && child->GetSceneObject()->Name().StartsWith(name);
        return count;
    }

    Ref<PuzzleGame> Game;
};

TEST_F(GimmickViewTest, ShowsWhatIsLeftAfterAHit) {
    PuzzleObject* bush = Put(K::BERRY_BUSH9, {1, 1}, PO_LAYER::OVERLAY2);
    const auto berries = [&] { return Shown(bush->mGO->GetTransform()->Find("Base/Berries"), "Berry"); };
    EXPECT_EQ(berries(), 9);
    // The hit points are set by hand, from 9 to 4, so that ShowHit alone has to bring the picture
    // in line with them.
    bush->mHp = 4;
    PieceGimmick::ShowHit(*bush);
    EXPECT_EQ(berries(), 4);

    PuzzleObject* pie = Put(K::PIE_01, {3, 1}, PO_LAYER::OVERLAY2);
    pie->mPieColors = {K::COLOR_B, K::COLOR_G, K::COLOR_B};
    pie->mHp = 3;
    // The colours and hit points were changed after the pie had been created, so its display is
    // built again before the slices are counted.
    pie->ResetDisplay();
    const auto slices = [&] { return Shown(pie->mGO->GetTransform()->Find("Base/Slices"), "Slice"); };
    EXPECT_EQ(slices(), 3);
    // The pie has one slice of COLOR_G between two of COLOR_B. Taking that one leaves two, but
    // ShowHit lets it disappear over some frames.
    EXPECT_TRUE(PieceGimmick::TakeSlice(*pie, CRUSHREASON::SIDECRUSH, K::COLOR_G));
    PieceGimmick::ShowHit(*pie);
    Frames(60); // waits until the slice is gone
    EXPECT_EQ(slices(), 2);
}

// The effect is the same if no goal counts the berries.
TEST_F(GimmickViewTest, ABushThatLosesABerryDoesNotBurst) {
    constexpr Vector2Int at{5, 5};
    PuzzleObject* bush = Put(K::BERRY_BUSH9, at, PO_LAYER::OVERLAY2);
    Frames(2);
    // If the bush refused the request, its hit points would not drop and the wait below would be
    // in vain, so the test stops here in that case.
    ASSERT_TRUE(bush->OnCrushRequest({.mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT, .mCrushPos = at}));
    // One hit takes one of nine berries. The effects are counted as soon as the value is 8, while
    // they still exist.
    RunUntil([&] { return bush->mHp == 8; });
    const Ref<Transform> pieces = Game->Views->mPuzzleObjectParent->GetTransform();
    EXPECT_EQ(Shown(pieces, "Ef_BerryBush"), 1);
    EXPECT_EQ(Shown(pieces, "Ef_Explosion_WoodenBox"), 0);
}

// The change of one piece is shown by another one.
TEST_F(GimmickViewTest, ShowsWhatHappensBesideOrOverIt) {
    // Compares the areas of the two sprites, so it is enough that both show the same part of a
    // picture; they needn't be the same object.
    const auto shows = [](const PuzzleObject* piece, const char* picture) {
        return piece->mGO->ShownPicture()->Area() == PuzzleUtil::GetPuzzleSprite(picture)->Area();
    };
    const auto replace = [this](K kind, Vector2Int at) {
        // The stage has filled this cell already, so its normal piece is removed before the new
        // one takes the same layer.
        Game->Placement->DestroyPuzzleObject(Game->Cells->GetPuzzleObject(at, PO_LAYER::NORMAL));
        return Put(kind, at, PO_LAYER::NORMAL);
    };
    const PuzzleObject* mushroom = replace(K::MUSHROOM, {3, 3});
    // The mushroom itself isn't touched here. Its picture has to follow from the leaves that are
    // put over it afterwards.
    Put(K::DEADLEAVES_3, {3, 3}, PO_LAYER::OVERLAY);
    EXPECT_TRUE(shows(mushroom, "piece_mushroom_1")) << "it is still small";

    const auto phase = New<PuzzleStageData::ConditionListWrapper>();
    const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
    goal->ConditionKind = PO_CONDITION_KIND::BALLOON_MAKER;
    goal->NeedNum = 1;
    // The stage's own goals are replaced by one phase that asks for a single balloon maker. SetUp
    // comes after this, so that the goals are made from the new list.
    GetStageContext().mPuzzleStageParData->mNewClearConditions = {phase};
    Game->Goals->SetUp();
    PuzzleObject* makers[] = {replace(K::BALLOON_MAKER, {3, 4}), replace(K::BALLOON_MAKER, {4, 4})};
    for (const PuzzleObject* maker : makers) EXPECT_TRUE(shows(maker, "piece_balloon_maker"));
    // Hit receives nothing but the piece, so the reason for the crush must be stored in the piece
    // first.
    makers[0]->mCrushInfo.mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT;
    PieceCrush::Hit(*makers[0]);
    // One hit is enough for a goal of 1. Both makers must then look switched off, although
    // makers[1] was not hit.
    for (const PuzzleObject* maker : makers) EXPECT_TRUE(shows(maker, "piece_balloon_maker_off"));
}

TEST_F(GimmickViewTest, TheMakersOfBalloonsAreAwakeWhenTheirStageBegins) {
    constexpr int32_t Stage = 81;
    const auto shown = StartProcessTask(StageViewer::Show(Stage));
    RunUntil([&] { return !shown.IsRunning(); }, 10000);
    // Game still refers to the stage from the constructor, so it must be replaced before the cells
    // are searched.
    Game = (*shown.Result())->GetComponent<PuzzleGame>(Search::Below);
    const PieceList makers = Game->Cells->GetPuzzleObjects(K::BALLOON_MAKER, PO_LAYER::NORMAL);
    // Without this check, a stage with no makers would pass, because the loop below would have
    // nothing to compare.
    EXPECT_GT(makers.Count(), 0);
    for (const PuzzleObject* maker : makers)
        EXPECT_EQ(maker->mGO->ShownPicture()->Area(), PuzzleUtil::GetPuzzleSprite("piece_balloon_maker")->Area());
}

TEST_F(GimmickViewTest, OnlyLargeDollsSwayWhenTheyLand) {
    for (const K kind : {K::DOLL_A, K::DOLL_A_X2Y2}) {
        PuzzleObject* doll = Put(kind, {3, 3}, PO_LAYER::OVERLAY2);
        Frames(2);
        // The animation at rest is remembered for each doll, since it is compared both right after
        // the landing and 60 frames later.
        const int32_t waiting = doll->GetNowAnime();
        doll->SetBound(0.1f, GRAVITY_DIR::D);
        // Both sides are booleans: the animation must change for DOLL_A_X2Y2 and must stay the
        // same for DOLL_A.
        EXPECT_EQ(doll->GetNowAnime() != waiting, kind == K::DOLL_A_X2Y2);
        Frames(60);
        EXPECT_EQ(doll->GetNowAnime(), waiting);
        // The next doll is put on the same cell and layer, so this one has to go first.
        Game->Placement->DestroyPuzzleObject(doll);
    }
}

// The arrows on a circular track must end after one round.
TEST_F(GimmickViewTest, ATankShowsItsTrackWhileThePlayerThinks) {
    // The cells form a closed ring: R leads from 2,2 to 3,2, U to 3,3, L to 2,3 and D back to 2,2.
    constexpr struct {
        Vector2Int Cell;
        GRAVITY_DIR Direction;
    } ring[] = {{{2, 2}, GRAVITY_DIR::R}, {{3, 2}, GRAVITY_DIR::U}, {{3, 3}, GRAVITY_DIR::L}, {{2, 3}, GRAVITY_DIR::D}};
    for (const auto& point : ring)
        Put(K::TANK_ROTATE, point.Cell, PO_LAYER::SPECIAL)->mGimmick.Direction = point.Direction;
    Put(K::TANK, {2, 2}, PO_LAYER::OVERLAY2);
    const auto arrows = [this] {
        return Shown(Game->Views->mPuzzleObjectParent->GetTransform(), "Ef_PuzzleTankRoute");
    };
    RunUntil([&] { return arrows() > 0; });
    // One arrow for each of the four cells. A route that went on into a second round would show
    // more.
    EXPECT_EQ(arrows(), 4);
    // The lock takes the turn away from the player, and the arrows must vanish with it within two
    // frames.
    Game->Flow->Lock(StageFlow::Tutorial);
    Frames(2);
    EXPECT_EQ(arrows(), 0);
}

TEST_F(GimmickViewTest, TheStandFallsWithTheLastBananaAndTheCupWithTheLastBottle) {
    // Counts objects named "Base" directly below the parent of the pieces. The "Base" inside a
    // piece lies one level deeper and doesn't count until it has been detached to fall.
    const auto falling = [this] { return Shown(Game->Views->mPuzzleObjectParent->GetTransform(), "Base"); };
    for (const K kind : {K::BANANA_X2Y2, K::CRAYON_3_DIFF}) {
        SCOPED_TRACE(EnumName(kind).Str());
        PuzzleObject* holder = Put(kind, {3, 3}, PO_LAYER::OVERLAY2);
        // Runs with 1 and then 0 hit points. Nothing may fall after the hit that leaves 1, and the
        // check after the loop expects the fall from the hit that leaves 0.
        for (holder->mHp = 1; holder->mHp >= 0; --holder->mHp) {
            EXPECT_EQ(falling(), 0);
            PieceGimmick::ShowHit(*holder);
        }
        EXPECT_EQ(falling(), 1);
        // The next holder expects a count of 0 at its start, so the falling object must be gone by
        // then.
        RunUntil([&] { return falling() == 0; });
        Game->Placement->DestroyPuzzleObject(holder);
    }
}

TEST_F(GimmickViewTest, ThePigIsHitToSeeAlsoWhenThatReachesItsGoal) {
    PuzzleObject* pig = Put(K::SNOUTLE, {3, 3}, PO_LAYER::OVERLAY2);
    // The flag is set by hand, so the pig counts as having reached its goal before its hit is
    // shown.
    pig->mGimmick.IsClearCondition = true;
    PieceGimmick::ShowHit(*pig);
    EXPECT_EQ(Shown(Game->Views->mPuzzleObjectParent->GetTransform(), "Ef_SnoutleHit"), 1);
}

// The path lies on the ground, so its markers must not cover pieces.
TEST_F(GimmickViewTest, TheWayOfThePigLiesBelowThePieces) {
    const auto depth = [](const PuzzleObject* piece) { return piece->mGO->GetTransform()->LocalPosition().z; };
    const PuzzleObject* mark = Put(K::SNOUTLE_POINT_1, {3, 3}, PO_LAYER::SPECIAL);
    Frames(2);
    // A larger z lies further back. The mark is compared with the normal piece on its own cell,
    // which is the one it could cover.
    EXPECT_GT(depth(mark), depth(Game->Cells->GetPuzzleObject({3, 3}, PO_LAYER::NORMAL)));
}

} // namespace
