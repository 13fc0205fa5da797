/*
 * Hits single pieces on a quiet board and checks what is left of them. The board has no matches,
 * so nothing happens on it but what a test causes. Put exchanges what lies at one fixed place for
 * a piece of the wanted kind, Hit sends it a crush request and tells whether the piece takes it,
 * and Rest lets the board settle before the result is read. Since other pieces may fall into the
 * place, the tests compare pointers or IDs and not just whether the cell is filled.
 */
#include "BoardTest.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

// The lower left cell of each piece under test. Larger ones extend to the right and upwards from
// here, so the place keeps away from the edges.
constexpr Vector2Int Place{2, 2};

struct GimmickHitsTest : BoardTest {
    GimmickHitsTest() {
        Draw(
            "gbgbgb\n"
            "owowow\n"
            "gbgbgb\n"
            "owowow\n"
            "gbgbgb\n"
            "owowow");
        Rest();
    }

    // Replaces the pieces at the test's place.
    PuzzleObject* Put(K kind, PO_LAYER layer = PO_LAYER::NORMAL) {
        // A piece of 2 by 2 covers the offsets (0,0), (1,0), (0,1) and (1,1), so the cells (2,2)
        // to (3,3) are cleared. Only the given layer is touched: a cover that is put on OVERLAY
        // lies on the piece that was there before.
        const Vector2Int size = POSizeTbl[static_cast<int32_t>(PuzzleUtil::SizeOf(kind))];
        for (int32_t i = 0; i < size.x * size.y; ++i)
            if (PuzzleObject* piece =
                    Game->Placement->RemovePuzzleObject(Place + Vector2Int(i % size.x, i / size.x), layer, false))
                Game->Placement->DestroyPuzzleObject(piece);
        PuzzleObject* piece = Game->Placement->CreatePuzzleObject(kind, PO_FORM::NORMAL, Place, layer, 0, false);
        Frames(2);
        return piece;
    }

    // Sends one crush request straight to the piece, without a match on the board. Each call takes
    // new trigger and crush numbers, so that several hits in a row count as separate ones. The
    // color is that of the match beside the piece, which matters to flags, pies and crates.
    bool Hit(PuzzleObject* piece, CRUSHREASON reason = CRUSHREASON::SPECIALPIECE_EFFECT, int32_t damage = 1,
             K color = K::COLOR_W) {
        return piece->OnCrushRequest({.By = {Game->Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), Place,
                                             PuzzleUtil::GetCrushUniqueNumber()},
                                      .mCrushReason = reason,
                                      .mCrushPos = Place,
                                      .mSideCrushKind = color,
                                      .mCrushDamage = damage});
    }
};

TEST_F(GimmickHitsTest, LeaveWhatTheKindSays) {
    // Damage is for each hit. For example, COVER_FLARNOX takes 2 hits of 2 and has 11 left, and
    // ORE_NONE_06 takes one hit of 4 and goes on as ORE_NONE_02 with 2. Some kinds don't break at
    // all: SEED_MAKER still takes hits when it is empty and stays at 1.
    const struct {
        K Kind;
        PO_LAYER Layer;
        int32_t Damage, Hits;
        K Left; // NONE if the piece is destroyed
        int32_t Hp;
    } cases[] = {
        {K::ORE_EXISTENCE_03, PO_LAYER::NORMAL, 1, 1, K::ORE_EXISTENCE_02, 2},
        {K::ORE_EXISTENCE_03, PO_LAYER::NORMAL, 1, 3, K::NONE, 0},
        {K::ORE_NONE_06, PO_LAYER::NORMAL, 4, 1, K::ORE_NONE_02, 2},
        {K::ORE_ATK_02, PO_LAYER::NORMAL, 1, 1, K::ORE_NONE_01, 1},
        {K::BLUE_BERRY_03, PO_LAYER::NORMAL, 1, 2, K::BLUE_BERRY_01, 1},
        {K::BERRY_BUSH, PO_LAYER::NORMAL, 3, 1, K::BERRY_BUSH, 3},
        {K::BERRY_BUSH12, PO_LAYER::NORMAL, 12, 1, K::NONE, 0},
        {K::SEED_MAKER, PO_LAYER::NORMAL, 1, 5, K::SEED_MAKER, 1}, // empty after three hits
        {K::GRILL_MACHINE, PO_LAYER::NORMAL, 1, 2, K::GRILL_MACHINE, 1},
        {K::BURROWLET_IN, PO_LAYER::NORMAL, 1, 1, K::BURROWLET_IN, 1},
        {K::BURROWLET_IN, PO_LAYER::NORMAL, 1, 2, K::NONE, 0},
        {K::MEGA_ROCK_FALL, PO_LAYER::NORMAL, 1, 2, K::MEGA_ROCK_FALL, 1},
        {K::MEGA_ROCK_FALL, PO_LAYER::NORMAL, 1, 3, K::NONE, 0},
        {K::HELLFIRE, PO_LAYER::NORMAL, 1, 1, K::FRAME_BREATH, 0},
        {K::HELLFIRE, PO_LAYER::NORMAL, 1, 2, K::NONE, 0},
        {K::GRAKK, PO_LAYER::OVERLAY2, 1, 1, K::GRAKK, 1},
        {K::GRAKK, PO_LAYER::OVERLAY2, 1, 2, K::NONE, 0},
        {K::BANANA_X2Y2, PO_LAYER::NORMAL, 1, 2, K::BANANA_X2Y2, 4},
        {K::BANANA_X2Y2, PO_LAYER::NORMAL, 6, 1, K::NONE, 0},
        {K::CRAYON_6_DIFF, PO_LAYER::NORMAL, 1, 2, K::CRAYON_6_DIFF, 4},
        {K::DRAGON_BUG, PO_LAYER::OVERLAY2, 3, 1, K::NONE, 0},
        {K::COVER_FLARNOX, PO_LAYER::OVERLAY2, 2, 2, K::COVER_FLARNOX, 11},
        {K::DEADLEAVES_4, PO_LAYER::OVERLAY, 1, 1, K::DEADLEAVES_3, 3},
        {K::SNOUTLE, PO_LAYER::OVERLAY2, 1, 4, K::SNOUTLE, 99},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(testing::Message() << EnumName(row.Kind).View() << " hit " << row.Hits << " times");
        PuzzleObject* piece = Put(row.Kind, row.Layer);
        for (int32_t i = 0; i < row.Hits; ++i) {
            // The board rests after each hit, so that the next one doesn't meet a piece that is
            // still being crushed.
            EXPECT_TRUE(Hit(piece, CRUSHREASON::SPECIALPIECE_EFFECT, row.Damage));
            Rest();
        }
        const PuzzleObject* left = At(Place.x, Place.y, row.Layer);
        // A piece that changes its kind has to remain the same object. If another one lies here,
        // the tested piece is gone, and the row must say NONE.
        const bool isThere = left == piece && !piece->mDestroyed;
        EXPECT_EQ(isThere ? left->GetKind() : K::NONE, row.Left);
        if (isThere) EXPECT_EQ(left->mHp, row.Hp);
        if (isThere) EXPECT_TRUE(left->mIsMovable && !left->IsCrushing()) << "it would hang in the air";
        EXPECT_EQ(Faults(), "");
        // Put clears only the layer of the next row. A piece left on OVERLAY2 would lie on top of
        // the next one on NORMAL.
        if (isThere) {
            Game->Placement->RemovePuzzleObject(Place, row.Layer, false);
            Game->Placement->DestroyPuzzleObject(piece);
            Rest();
        }
    }
}

// These pieces stay for the whole stage, or until their time is over.
TEST_F(GimmickHitsTest, LeaveAloneWhatNobodyCanBreak) {
    // Neither a match beside them nor a special piece has an effect, and the refusal is told by
    // the result of the hit.
    for (const K kind : {K::BALLISTA_U, K::BALLISTA_R, K::NEKO_CANNON, K::CRACK_GROUND, K::GRAND_ROAR, K::SNOW_MAN}) {
        SCOPED_TRACE(EnumName(kind).View());
        PuzzleObject* piece = Put(kind);
        EXPECT_FALSE(Hit(piece, CRUSHREASON::SIDECRUSH));
        EXPECT_FALSE(Hit(piece, CRUSHREASON::SPECIALPIECE_EFFECT));
        Rest();
        EXPECT_FALSE(piece->mDestroyed);
    }
}

TEST_F(GimmickHitsTest, AMatchBesideAFlagCountsOnlyInItsColor) {
    PuzzleObject* flag = Put(K::FLAG_B);
    EXPECT_FALSE(Hit(flag, CRUSHREASON::SIDECRUSH, 1, K::COLOR_G));
    EXPECT_TRUE(Hit(flag, CRUSHREASON::SIDECRUSH, 1, K::COLOR_B));
    Rest();
    // The flag may go or turn into another kind. Both mean that the blue match has counted.
    EXPECT_TRUE(flag->mDestroyed || flag->GetKind() != K::FLAG_B);
}

TEST_F(GimmickHitsTest, APieLosesSlicesUntilItIsEaten) {
    PuzzleObject* pie = Put(K::PIE_01);
    pie->mPieColors = {K::COLOR_B, K::COLOR_G, K::COLOR_B};
    // The number of hits left has to agree with the number of slices.
    pie->mHp = 3;
    EXPECT_FALSE(Hit(pie, CRUSHREASON::SIDECRUSH, 1, K::COLOR_O)) << "has no such slice";
    EXPECT_TRUE(Hit(pie, CRUSHREASON::SIDECRUSH, 1, K::COLOR_G));
    Rest();
    // An eaten slice leaves NONE in its position, so the others keep their places in the list.
    EXPECT_EQ(pie->mPieColors, List<K>({K::COLOR_B, K::NONE, K::COLOR_B}));
    EXPECT_FALSE(Hit(pie, CRUSHREASON::SIDECRUSH, 1, K::COLOR_G)) << "the slice is gone";
    // A special piece needs no matching color, and a damage of 5 is more than the two slices that
    // are left.
    EXPECT_TRUE(Hit(pie, CRUSHREASON::SPECIALPIECE_EFFECT, 5));
    Rest();
    EXPECT_NE(At(Place.x, Place.y), pie);
}

TEST_F(GimmickHitsTest, ACrateGivesItsBottlesToMatchesOfTheirColor) {
    PuzzleObject* crate = Put(K::CRAYON_3_DIFF);
    crate->mCrayonColors = crate->mPieColors = {K::COLOR_B, K::COLOR_G, K::COLOR_B};
    EXPECT_FALSE(Hit(crate, CRUSHREASON::SIDECRUSH, 1, K::COLOR_O));
    EXPECT_TRUE(Hit(crate, CRUSHREASON::SIDECRUSH, 1, K::COLOR_G));
    Rest();
    EXPECT_FALSE(Hit(crate, CRUSHREASON::SIDECRUSH, 1, K::COLOR_G)) << "it was the only green one";
    // One bottle counts as one, and the refused hits don't count. The crate stays until all three
    // are given.
    EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(K::CRAYON_3_DIFF)], 1);
    // A match takes one bottle, even if there are two of its color, so the two blue ones need two
    // hits.
    for (int32_t i = 0; i < 2; ++i) {
        EXPECT_TRUE(Hit(crate, CRUSHREASON::SIDECRUSH, 1, K::COLOR_B));
        Rest();
    }
    EXPECT_NE(At(Place.x, Place.y), crate);
}

TEST_F(GimmickHitsTest, LeavesSetFreeWhatLiesBelow) {
    PuzzleObject* below = At(Place.x, Place.y);
    // Puts the piece into the state of a captured one by hand. When the leaves go, it must be able
    // to move again.
    below->mIsMovable = false;
    below->SetCapturedKind(K::DEADLEAVES_1);
    EXPECT_TRUE(Hit(Put(K::DEADLEAVES_1, PO_LAYER::OVERLAY)));
    Rest();
    EXPECT_TRUE(below->mIsMovable);
    EXPECT_FALSE(below->IsCaptured());

    // What lies below isn't always just set free: the hit on the leaves also collects a mushroom.
    PuzzleObject* mushroom = Put(K::MUSHROOM);
    EXPECT_TRUE(Hit(Put(K::DEADLEAVES_1, PO_LAYER::OVERLAY)));
    Rest();
    EXPECT_NE(At(Place.x, Place.y), mushroom) << "it is picked";
    EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(K::MUSHROOM)], 1);
}

TEST_F(GimmickHitsTest, PoisonTakesItsPieceAlongUnlessItWearsOff) {
    // With NONE the poison wears off and the piece below stays, so it is there for the second
    // round. With OVERLAY the poison is hit, and a piece with another ID takes the place.
    for (const CRUSHREASON reason : {CRUSHREASON::NONE, CRUSHREASON::OVERLAY}) {
        const int32_t below = At(Place.x, Place.y)->mID;
        EXPECT_TRUE(Hit(Put(K::POISON, PO_LAYER::OVERLAY), reason));
        Rest();
        EXPECT_EQ(At(Place.x, Place.y)->mID == below, reason == CRUSHREASON::NONE);
    }
}

// The pieces that a monster has thrown disappear with it.
TEST_F(GimmickHitsTest, TheEndOfAMonsterClearsItsPieces) {
    // Goes through all kinds, so a new one of a monster is tested without being listed here. If it
    // belongs on OVERLAY2, it has to be added to the choice of the layer below.
    for (int32_t i = 0; i < static_cast<int32_t>(K::NUM); ++i) {
        const K kind = static_cast<K>(i);
        if (!PieceGimmick::IsOfMonster(kind)) continue;
        SCOPED_TRACE(EnumName(kind).View());
        const PO_LAYER layer = kind == K::GRAKK || kind == K::DRAGON_BUG || kind == K::SUPERCELL_STORM
                                   ? PO_LAYER::OVERLAY2
                                   : PO_LAYER::NORMAL;
        PuzzleObject* piece = Put(kind, layer);
        // Kept in advance, because the piece may be gone when the result is checked.
        const int32_t id = piece->mID;
        PieceGimmick::CrushWithMonster(*piece);
        Rest();
        const PuzzleObject* left = At(Place.x, Place.y, layer);
        EXPECT_TRUE(!left || left->mID != id || left->GetKind() != kind);
    }
}

} // namespace
