// The effects and sounds of hits on gimmicks, in addition to those of their views.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/views/GimmickAnime.h"

using namespace Define::Puzzle;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

// A row covers every kind from First to Last inclusive, so ranges such as BERRY_BUSH9 to
// BERRY_BUSH12 depend on the order of PO_KIND.
struct Sight {
    K First, Last;
    int32_t HitsLeft = -1;  // -1 for any number
    int32_t Effect = 0;     // 0 for none
    // Must be filled from the front without gaps. Show counts the entries that are not 0 and draws
    // an index below that count, so a gap would let it draw a 0 and leave out a real sound.
    int32_t Sounds[3] = {}; // one is chosen at random
    Vector3 From;           // relative to the piece's cell
    int32_t SoundToo = 0;
};

constexpr Vector3 Middle{0.5f, 0.5f, 0}; // centre of a piece of 2x2 cells
// The first matching row is used.
const Sight Sights[] = {
    {K::BERRY_BUSH, K::BERRY_BUSH, 0, Key::Ef_BerryBush_death, {Key::RC_SE_179}, Middle},
    {K::BERRY_BUSH, K::BERRY_BUSH, -1, Key::Ef_BerryBush, {Key::RC_SE_177}, Middle},
    {K::BERRY_BUSH9, K::BERRY_BUSH12, 0, Key::Ef_BerryBush_death, {Key::RC_SE_179}, Middle},
    {K::BERRY_BUSH9, K::BERRY_BUSH12, -1, Key::Ef_BerryBush, {Key::RC_SE_177}, Middle},
    {K::BANANA_X2Y2, K::BANANA_X2Y2, 0, Key::Ef_BerryBush_death, {Key::RC_SE_179}, Middle},
    {K::BANANA_X2Y2, K::BANANA_X2Y2, -1, Key::Ef_BerryBush, {Key::RC_SE_177}, Middle},
    {K::BLOCK, K::BLOCK, 0, Key::EfcBreakBlockDelete, {Key::RC_SE_223}},
    {K::BLOCK, K::BLOCK, -1, Key::EfcBreakBlockDamage, {Key::RC_SE_161}},
    {K::BLUE_BERRY_01, K::BLUE_BERRY_01, -1, Key::ParticleBlueBerry1, {}, {0, 0, -0.6f}},
    {K::BLUE_BERRY_02, K::BLUE_BERRY_02, -1, Key::ParticleBlueBerry2, {}, {0, 0, -0.6f}},
    {K::BLUE_BERRY_03, K::BLUE_BERRY_03, -1, Key::ParticleBlueBerry3, {}, {0, 0, -0.6f}},
    {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_03, -1, Key::ParticleOreShine},
    {K::ORE_EXISTENCE_04, K::ORE_EXISTENCE_06, -1, Key::ParticleOreShine},
    {K::SNOUTLE, K::SNOUTLE, -1, Key::Ef_SnoutleHit, {Key::RC_SE_173, Key::RC_SE_174, Key::RC_SE_174_a}, Middle},
    {K::TANK, K::TANK, -1, 0, {Key::RC_SE_186}},
    {K::SEED_MAKER, K::SEED_MAKER, 2, 0, {Key::RC_SE_168_a}, {}, Key::RC_SE_178},
    {K::SEED_MAKER, K::SEED_MAKER, 1, 0, {Key::RC_SE_168_b}, {}, Key::RC_SE_178},
    {K::SEED_MAKER, K::SEED_MAKER, 0, 0, {Key::RC_SE_168_c}, {}, Key::RC_SE_178},
    {K::BALLISTA_LEVER, K::BALLISTA_LEVER, 2, 0, {Key::RC_SE_168_a}},
    {K::BALLISTA_LEVER, K::BALLISTA_LEVER, 1, 0, {Key::RC_SE_168_b}},
    {K::BALLISTA_LEVER, K::BALLISTA_LEVER, 0, 0, {Key::RC_SE_168_c}},
    {K::GRILL_MACHINE, K::GRILL_MACHINE, -1, 0, {Key::RC_SE_410}},
    {K::GRAKK, K::GRAKK, 0, Key::EfcRepelSlashGrakk, {Key::RC_SE_053, Key::RC_SE_054}, {0, 0, -2}},
    {K::GRAKK, K::GRAKK, -1, Key::EfcRepelSlashGrakk, {Key::RC_SE_051, Key::RC_SE_052}, {0, 0, -2}},
    {K::DRAGON_BUG, K::DRAGON_BUG, 0, 0, {Key::RC_SE_053, Key::RC_SE_054}},
    {K::DRAGON_BUG, K::DRAGON_BUG, -1, 0, {Key::RC_SE_051, Key::RC_SE_052}},
    {K::SUPERCELL_STORM, K::SUPERCELL_STORM, 0, 0, {Key::RC_SE_053, Key::RC_SE_054}},
    {K::SUPERCELL_STORM, K::SUPERCELL_STORM, -1, 0, {Key::RC_SE_051, Key::RC_SE_052}},
};

// Finds the first row for the kind and the hits left. Rows with an exact count must therefore
// stand before the row with -1: BERRY_BUSH with 0 hits left gets its death effect, with 2 left the
// ordinary one. SEED_MAKER has no row with -1, so with 3 hits left nothing is shown or played.
void Show(PuzzleGame& game, K kind, int32_t hitsLeft, Vector2Int cell, int32_t soundInstead = 0) {
    for (const Sight& sight : Sights) {
        if (kind < sight.First || kind > sight.Last || (sight.HitsLeft >= 0 && sight.HitsLeft != hitsLeft)) continue;
        if (sight.Effect) game.Effects->Show(sight.Effect, game.Cells->GetDefaultCoords(cell) + sight.From);
        // Replaces the random sound and SoundToo, but not the effect above. It is only reached in
        // a matching row, so a kind without a row stays silent even if a replacement is given.
        if (soundInstead) return PuzzleUtil::PlaySE(game, soundInstead);
        // SNOUTLE has three sounds, so the index is 0, 1 or 2. BLOCK has one, so it is always 0.
        // The ore rows have none, and the check below skips the draw.
        const auto sounds = static_cast<int32_t>(std::size(sight.Sounds) - std::ranges::count(sight.Sounds, 0));
        if (sounds) PuzzleUtil::PlaySE(game, sight.Sounds[Random::Range(0, sounds)]);
        if (sight.SoundToo) PuzzleUtil::PlaySE(game, sight.SoundToo);
        return;
    }
}

} // namespace

// Does nothing without a view, so a stage that runs without graphics makes no sound here either.
// mHp is looked up as HitsLeft, so the chosen row depends on whether the hit has already been
// subtracted.
void PieceGimmick::ShowHit(PuzzleObject& piece) {
    if (!piece.mGO) return;
    piece.mGO->ShowHit();
    const int32_t joy = piece.mGimmick.IsClearCondition ? Key::RC_SE_117 : 0; // the goal has been reached
    Show(piece.mPG, piece.GetKind(), piece.mHp, piece.mBoardPos, joy);
}

void PieceGimmick::ShowHealing(PuzzleObject& piece) {
    if (piece.GetKind() == K::CRACK_GROUND || piece.GetKind() == K::GRAND_ROAR)
        piece.ChangeAnime(GimmickAnime::CLOSE, {}, true);
}

// Needs only a cell and no piece. The 0 selects the first BLOCK row, so this is the effect of the
// final hit whatever was hit before.
void PieceGimmick::ShowBlockBreak(PuzzleGame& game, Vector2Int cell) { Show(game, K::BLOCK, 0, cell); }
