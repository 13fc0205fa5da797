/*
 * Checks what the attacks of monsters do to a board, how their effects wear off or are removed,
 * and that an attack comes to an end even without a target. Most tests draw the same board of 7 by
 * 6 cells, start an attack or place an effect by hand, let the board rest, and then compare the
 * text from Scene or look at single cells. Attacks and debuffs share the stage's power range, and
 * needle attacks also depend on a mode that outlasts the attack, so tests set both before they
 * start.
 */
#include "BoardTest.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Refill.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using Mode = MonsterAttacks::NeedleMode;

namespace {

// Provides the common board, a way to run one attack to its end, and a picture of the outcome as
// text.
struct MonsterAttackTest : BoardTest {
    // Kinds from FRAME_BREATH on belong to attacks by their place in the enum, and PieceGimmick
    // knows the others. A null piece gives false, so the result of At can be passed in directly.
    static bool IsOfMonster(const PuzzleObject* piece) {
        return piece && (piece->GetKind() >= K::FRAME_BREATH || PieceGimmick::IsOfMonster(piece->GetKind()));
    }

    // Draws the effects of the attack: X for a replaced piece, and x for something above or below a piece.
    Text Scene() const {
        std::string scene;
        // Goes from the highest row down, so that the text reads like the drawing of a board.
        for (int32_t y = Height; y > 0; --y) {
            for (int32_t x = 1; x <= Width; ++x) {
                // UNDERLAY2 is left out, so something that lies there, such as a print, doesn't
                // show up.
                const bool isOver =
                    std::ranges::any_of(std::initializer_list<PO_LAYER>{PO_LAYER::OVERLAY, PO_LAYER::OVERLAY2,
                                                                        PO_LAYER::SPECIAL, PO_LAYER::UNDERLAY},
                                        [&](PO_LAYER layer) { return IsOfMonster(At(x, y, layer)); });
                const PuzzleObject* piece = At(x, y);
                // The first fitting sign wins: a bomb with poison on it is an x and no longer a
                // star. A blank means that the cell has no piece, which differs from the dot of an
                // ordinary one.
                scene += IsOfMonster(piece) ? 'X' : isOver ? 'x' : piece && piece->IsSP() ? '*' : piece ? '.' : ' ';
            }
            if (y > 1) scene += '/';
        }
        return scene;
    }

    // The two special pieces are the rocket at (4, 5) and the bomb at (4, 3). Scene shows both as
    // a star. The expected texts depend on this layout.
    void DrawBoard() {
        Draw(
            "gbowgow\n"
            "wgb!bgw\n"
            "bwogwbo\n"
            "gow*gow\n"
            "wgbwbgb\n"
            "bwogwbo");
        Rest();
    }

    // Runs an attack, and waits until the board rests.
    void Attack(K attack) {
        // The end of an attack and the end of the movement on the board are waited for one after
        // the other, since pieces may still be falling when the attack is finished.
        Game->Attacks->Start(attack);
        RunUntil([this] { return Game->Attacks->IsFinished(); });
        Rest();
    }

    // Must fit the drawing in DrawBoard, because Scene walks over exactly these cells.
    static constexpr int32_t Width = 7, Height = 6;
};

TEST_F(MonsterAttackTest, ChangesTheBoard) {
    // The expected boards, with the top row first. With power 2, for instance, THUNDER covers the
    // two columns 4 and 5, and FRAME_BREATH_BLUE replaces the two lowest rows. Where the stars are
    // gone, the attack has removed the rocket or the bomb.
    const struct {
        K Attack;
        const char* After;
    } cases[] = {
        {K::FRAME_BREATH, "......./X..*.../......./X..*.../......./......."},
        {K::CRACK_GROUND, "......./X..*.../......./X..*.../......./......."},
        {K::ONIBI_1, "......./X..*.../......./X..*.../......./......."},
        {K::HELLFIRE, "......./X..*.../......./X..*.../......./......."},
        {K::FRAME_BREATH_BLUE, "......./...*.../......./...*.../XXXXXXX/XXXXXXX"},
        {K::MUD, "......./...*.../......./...*.../XXXXXXX/XXXXXXX"},
        {K::GRAND_ROAR, "......./...*.../.....X./...*.../......./......."},
        {K::PREDATION, "..X..X./...*.../..X...X/.X.*.X./......./..X...X"},
        {K::WATER_BULLET, "......./x..*.../......./x..*.../......./......."},
        {K::ICE_BREATH, "......./x..*.../......./x..*.../......./......."},
        {K::BUBBLE, "......./x..*.../......./x..*.../......./......."},
        {K::POISON, "......./...x.../......./...x.../......./......."},
        {K::PARALYSIS_NEEDLE, "......./x..*.../......./x..*.../......./......."},
        {K::LIGHTNING_BLADE, "......./...x.../......./...x.../......./......."},
        {K::BLADE_FALL, "......./..x*.../......./...x.../......./......."},
        {K::SNOW_BALL, "......./...*.../.....XX/...XXXX/...XX../......."},
        {K::SLIME_BULLET, "......./...*.../.....xx/...xxxx/...xx../......."},
        {K::MEGA_ROCK_FALL, "......./...*.../.....XX/...XXXX/...XX../......."},
        {K::WATER_VORTEX, "......./...*.../......./...XX../...XX../......."},
        {K::SOMERSAULT, "......./......./......./......./......./......."},
        {K::POISON_SOMERSAULT, "......./......./......./......./...x.../...x..."},
        {K::FADE_TAIL_SLAM, "......./......./......./......./......./......."},
        {K::PHANTOM_DIVE, "......./......./......./......./......./......."},
        {K::THUNDER, "...xx../...xx../...xx../...xx../...xx../...xx.."},
        {K::LIGHTNING_PILLAR, "xx...../xx.*.../xx...../xx.*.../xx...../xx....."},
        {K::THUNDER_BOLT, "......./...*.../x.x.x.x/.x.x.x./x.x.x.x/.x.x.x."},
        {K::TAIL_WHIP, "......./...*.../......./XXXXXXX/XXXXXXX/......."},
        {K::ANGRY_BEAM, "XXXXXXX/XXXXXXX/......./...*.../......./......."},
        {K::ICE_BREATH_HORIZONTAL, "......./...*.../xxxxxxx/...*.../......./xxxxxxx"},
        {K::THUNDER_BREATH, "xx...../xx.*.../..xx.../..xx.../......./......."},
        {K::SLIME, "....xx./xx.*xx./xx...../...*.../......./......."},
        {K::POWER_SLIME, "....xx./xx.*xx./xx...../...*.../......./......."},
        {K::FLASH, "x....../x..*.../......x/...*.../......./.....x."},
        {K::STEAL_SP, "......./...*.../......./...*.../......./......."},
        {K::ORELIZE, "......./...*.../.X...../...*.../X....../......."},
        {K::METEOR, "......./......./......X/......./......./......."},
        {K::NEEDLE_TARGET, "......./...x.../......./...x.../......./......."},
        {K::DRAGON_BUG, "......./...*.../......x/...*.../......./.....x."},
        {K::SUPERCELL_STORM, "......./...*.../......./...*.../.....xx/.....xx"},
    };
    for (const auto& [attack, after] : cases) {
        SCOPED_TRACE(EnumName(attack).Str());
        // With power 10 a flash covers 4 of the 42 cells, so its power isn't a number of cells.
        const int32_t power = attack == K::FLASH ? 10 : 2; // a flash covers a part of the board
        // Equal limits leave nothing to chance in the power.
        Stage->mMonsterAttackPowerRange = {power, power};
        // Seeded anew for each attack, so that a result doesn't depend on the attacks before it. A
        // change in how often random numbers are drawn moves the targets and changes the table.
        PuzzleUtil::SetRandomSeed(1);
        DrawBoard();
        // A needle attack changes the mode when it ends, so each case starts from the same one.
        Game->Attacks->mNeedleMode = Mode::Targeting;
        Attack(attack);
        EXPECT_EQ(Scene(), after);
        EXPECT_EQ(Faults(), "");
    }
}

// Attacks must end without a suitable target, too.
TEST_F(MonsterAttackTest, EndsWithoutATarget) {
    // Runs through the numbers of the enum, so a kind that is added between these two is tested as
    // well.
    for (int32_t attack = static_cast<int32_t>(K::FRAME_BREATH); attack <= static_cast<int32_t>(K::SUPERCELL_STORM);
         ++attack) {
        SCOPED_TRACE(EnumName(static_cast<K>(attack)).Str());
        // Attacks with an odd number get a range from 0 to 5, the others exactly 5, so that a
        // power of zero can occur too.
        Stage->mMonsterAttackPowerRange = {attack % 2 ? 0 : 5, 5};
        // A small board without special pieces, which leaves attacks on rockets or bombs nothing
        // to aim at.
        Draw(
            "oow\n"
            "bbw\n"
            "oow");
        Rest();
        // Each piece is chained as well, which rules out attacks that need a free one.
        for (PuzzleObject* piece : Game->Cells->mPObjList) piece->SetCapturedKind(K::CHAIN1);
        // The three modes follow each other on the same board, so later attacks also meet what
        // earlier ones left. What counts is that IsFinished becomes true; the look of the board
        // isn't checked.
        for (const Mode mode : {Mode::Idle, Mode::Targeting, Mode::Attacking}) {
            Game->Attacks->mNeedleMode = mode;
            Game->Attacks->Start(static_cast<K>(attack));
            RunUntil([this] { return Game->Attacks->IsFinished(); });
        }
    }
}

// If a player buys moves, the effects of all attacks are removed, since the board might be unplayable otherwise.
TEST_F(MonsterAttackTest, MoreMovesClearWhatAnyAttackHasLeft) {
    Stage->mMonsterAttackPowerRange = {2, 2};
    for (int32_t attack = static_cast<int32_t>(K::FRAME_BREATH); attack <= static_cast<int32_t>(K::SUPERCELL_STORM);
         ++attack) {
        SCOPED_TRACE(EnumName(static_cast<K>(attack)).Str());
        DrawBoard();
        Game->Attacks->mNeedleMode = Mode::Targeting;
        Attack(static_cast<K>(attack));
        // Called once the attack has come to rest, as it would be when moves are bought.
        Game->Debuffs->MonsterAttackPieceAllDelete();
        Rest();
        // Goes through the list of pieces instead of the cells, so that leftovers in any layer are
        // found.
        for (const PuzzleObject* piece : Game->Cells->mPObjList)
            EXPECT_LT(piece->GetKind(), K::FRAME_BREATH) << EnumName(piece->GetKind()).View();
    }
}

// The first attack just puts marks on the special pieces and switches the mode; the second one
// destroys what is marked.
TEST_F(MonsterAttackTest, MarksAreShotAtInTheNextTurn) {
    DrawBoard();
    Stage->mMonsterAttackPowerRange = {2, 2};
    Game->Attacks->mNeedleMode = Mode::Targeting;
    Attack(K::NEEDLE_TARGET);
    PuzzleObject *rocket = At(4, 5), *bomb = At(4, 3);
    // The marks lie on a layer above the pieces, which are still there.
    EXPECT_TRUE(At(4, 5, PO_LAYER::OVERLAY) && At(4, 3, PO_LAYER::OVERLAY));
    EXPECT_EQ(Game->Attacks->mNeedleMode, Mode::Attacking);
    // The numbers are copied before the second attack, since the pieces, and with them the
    // pointers, may be gone afterwards.
    const int32_t ids[] = {rocket->mID, bomb->mID};
    Attack(K::NEEDLE_TARGET);
    // Other pieces may have moved into the two cells, so the whole list is searched by number.
    EXPECT_FALSE(Game->Cells->mPObjList.Find(
        [&](const PuzzleObject* piece) { return piece->mID == ids[0] || piece->mID == ids[1]; }));
}

// Ice without a piece in it would stay forever. This also applies if the ice is hit at the same moment.
TEST_F(MonsterAttackTest, IceGoesWithWhatItHolds) {
    for (const bool isHit : {false, true}) {
        SCOPED_TRACE(isHit);
        DrawBoard();
        // Power 1 freezes one piece, so there is exactly one block of ice to look at.
        Stage->mMonsterAttackPowerRange = {1, 1};
        Attack(K::ICE_BREATH);
        const PieceList ice = Game->Cells->GetPuzzleObjects(K::ICE_2, PO_LAYER::OVERLAY);
        ASSERT_EQ(ice.Count(), 1);
        // Ice is on the overlay, and the piece it holds is in the same cell on the normal layer.
        PuzzleObject* held = At(ice[0]->mBoardPos.x, ice[0]->mBoardPos.y);
        // The ice is hit first, and its piece is crushed before any frame passes in between.
        if (isHit) AttackSteps::Crush(*ice[0], 0.1f, 0, CRUSHREASON::SPECIALPIECE_EFFECT);
        AttackSteps::Crush(*held, 0, 0, CRUSHREASON::NONE);
        Rest();
        // No x is left, so the ice is gone along with its piece.
        EXPECT_EQ(Scene(), "......./...*.../......./...*.../......./.......");
        EXPECT_EQ(Faults(), "");
    }
}

// A stronger monster creates a vortex that needs more hits.
TEST_F(MonsterAttackTest, VorticesAreAsStrongAsTheirMonster) {
    DrawBoard();
    // The power becomes the number of hits needed, so 3 must lead to three hits below.
    Stage->mMonsterAttackPowerRange = {3, 3};
    Attack(K::WATER_VORTEX);
    // Asks the board again each time, because a hit may remove the vortex.
    const auto vortices = [this] { return Game->Cells->GetPuzzleObjects(K::WATER_VORTEX, PO_LAYER::NORMAL); };
    int32_t hits = 0;
    // The limit of 9 ends the loop if a vortex never breaks, and the count then fails the check.
    for (; !vortices().IsEmpty() && hits < 9; ++hits) {
        AttackSteps::Crush(*vortices()[0], 0, 0, CRUSHREASON::SIDECRUSH);
        Rest();
    }
    EXPECT_EQ(hits, 3);
}

// The effects of a strike end by themselves after this many turns.
TEST_F(MonsterAttackTest, DebuffsWearOff) {
    // The kinds are on three different layers, since each layer could be treated differently when
    // turns are counted.
    const struct {
        K Kind;
        PO_LAYER Layer;
        int32_t Turns;
    } cases[] = {
        {K::CRACK_GROUND, PO_LAYER::NORMAL, 3}, {K::FLASH, PO_LAYER::SPECIAL, 3}, {K::SLIME, PO_LAYER::UNDERLAY, 3}};
    for (const auto& [kind, layer, turns] : cases) {
        SCOPED_TRACE(EnumName(kind).Str());
        DrawBoard();
        const Vector2Int place{2, 2};
        // A crack takes the place of a piece, so its cell must be emptied first. The other two
        // kinds share the cell with a piece.
        if (layer == PO_LAYER::NORMAL) Game->Placement->DestroyPuzzleObject(At(place.x, place.y));
        Game->Placement->CreatePuzzleObject(kind, PO_FORM::NORMAL, place, layer, 0, false);
        Rest();
        int32_t passed = 0;
        const auto lies = [&] {
            return Game->Cells->mPObjList.Find([&](const PuzzleObject* piece) { return piece->GetKind() == kind; });
        };
        // A turn consists of Progress, a rest and EndTurn, in this order. The limit of 9 keeps an
        // effect that never ends from blocking the test.
        while (lies() && passed < 9) {
            ++passed;
            Game->Debuffs->Progress();
            Rest();
            Game->Debuffs->EndTurn();
        }
        EXPECT_EQ(passed, turns);
    }
}

// An uncovered print is collected as soon as the monster above it is gone.
TEST_F(MonsterAttackTest, PrintsWaitForWhatHidesThem) {
    DrawBoard();
    // Set before the print is placed, so that the stage counts as one with prints from the start.
    Game->Spawns->mIsTraceStage = true;
    PuzzleObject* print =
        Game->Placement->CreatePuzzleObject(K::TRACE_X2Y1, PO_FORM::NORMAL, {2, 2}, PO_LAYER::UNDERLAY2, 0, false);
    // The bug sits in the same cell as the print, two layers that are kept apart by the pieces
    // between them.
    PuzzleObject* bug = Game->Placement->MakeSelectPlacePO(K::DRAGON_BUG, PO_LAYER::OVERLAY2, {2, 2});
    Rest();
    // The board has rested with the bug in place, so a print that ignored it would have been
    // collected by now.
    EXPECT_FALSE(print->mDestroyed);
    PieceGimmick::CrushWithMonster(*bug);
    Rest();
    // Looks at the cell and not at the old pointer, which may no longer be valid once the print is
    // collected.
    EXPECT_FALSE(At(2, 2, PO_LAYER::UNDERLAY2));
}

// A swamp creates mud with each move, even in an empty cell.
TEST_F(MonsterAttackTest, SwampsMakeMud) {
    DrawBoard();
    Game->Placement->CreatePuzzleObject(K::SWAMP1, PO_FORM::NORMAL, {2, 2}, PO_LAYER::UNDERLAY, 0, false);
    Rest();
    // Swaps the bomb with the w below it. That w would have one equal neighbour in its new row, so
    // the swap makes no match, and it is the bomb that makes it a valid move.
    ASSERT_TRUE(Swap({4, 3}, {0, -1}));
    Rest();
    EXPECT_EQ(At(2, 2)->GetKind(), K::MUD);
}

// A fire burns for one turn, and then leaves charcoal around it.
TEST_F(MonsterAttackTest, FiresBurst) {
    DrawBoard();
    // The fire is a piece of its own on the normal layer, so the cell must be free.
    Game->Placement->DestroyPuzzleObject(At(2, 2));
    Game->Placement->CreatePuzzleObject(K::ONIBI_1, PO_FORM::NORMAL, {2, 2}, PO_LAYER::NORMAL, 0, false);
    Rest();
    // The result tells whether something burst: not in the first turn, but in the second.
    EXPECT_FALSE(Game->Debuffs->Progress());
    EXPECT_TRUE(Game->Debuffs->Progress());
    Rest();
    // The fire was at (2, 2), so the nine cells from (1, 1) to (3, 3) are replaced, including its
    // own.
    EXPECT_EQ(Scene(), "......./...*.../......./XXX*.../XXX..../XXX....");
}

} // namespace
