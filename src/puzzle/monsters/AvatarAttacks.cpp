/*
 * Hits randomly chosen pieces, either by sending gifts that make them special or by blowing them
 * up after a short fuse. Each strike starts with Begin, which stops it outside a monster quest and
 * otherwise marks the effect as unfinished. From then on, each path has to report the end: the
 * strike with gifts hands a callback to BonusFlight, and the two crushing strikes leave it to
 * Blast.
 */
#include "puzzle/monsters/AvatarAttacks.h"

#include "assets/AddressableKeyEnum.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BonusFlight.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;

// After a result of true, the caller owes the adapter a SetAttackEffectFinished(true). After
// false, nothing was changed.
bool AvatarAttacks::Begin() {
    if (!mPG.PuzzleAdapter->IsMonsterQuest()) return false;
    mPG.PuzzleAdapter->SetAttackEffectFinished(false);
    return true;
}

void AvatarAttacks::MonsterQuestAvaterAttackCreateSP(Vector3 from, int32_t num) {
    if (!Begin()) return;
    PieceList pieces = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
    // Excludes pieces that a match is just turning into special ones.
    pieces.RemoveIf([this](PuzzleObject* piece) { return mPG.Matches->mSPCandidatePOs.Contains(piece); });
    const auto finish = [this] { mPG.PuzzleAdapter->SetAttackEffectFinished(true); };
    for (int32_t i = 0; i < num && i < pieces.Count(); ++i) BonusFlight::Send(*pieces[i], from, {&mPG, finish});
    // No gift was sent in these cases, so no flight could report the end.
    if (num < 1 || pieces.IsEmpty()) finish();
}

void AvatarAttacks::MonsterQuestAvaterAttackCrushMonsterGimmick(float percentage) {
    if (!Begin()) return;
    PieceList pieces = PuzzleUtil::Shuffle(mPG.Debuffs->GetMonsterPuzzleObjects());
    // Still in hundredths: 7 pieces at 50 percent give 350, so 3 remain. At 10 percent, 70 / 100
    // is 0 and is raised to 1. An empty list stays empty, and Blast copes with that.
    const auto share = static_cast<int32_t>(static_cast<float>(pieces.Count()) * std::clamp(percentage, 0.0f, 100.0f));
    while (pieces.Count() > std::max(share / 100, 1)) pieces.RemoveAt(pieces.Count() - 1);
    Blast(pieces);
}

void AvatarAttacks::MonsterQuestAvaterAttackCrushRandom(int32_t num) {
    if (!Begin()) return;
    PieceList pieces = PuzzleUtil::Shuffle(mPG.Cells->GetPuzzleObjects(List<PO_KIND>::Empty(), true));
    PieceList chosen = PieceList::Empty();
    // A piece is chosen once even if the list names it several times. With num at 0 or below,
    // nothing is chosen.
    for (PuzzleObject* piece : pieces)
        if (chosen.Count() < num && !chosen.Contains(piece)) chosen.Add(piece);
    Blast(chosen);
}

void AvatarAttacks::Blast(const PieceList& pieces) {
    constexpr float Fuse = 0.6f;
    const auto finish = [this] { mPG.PuzzleAdapter->SetAttackEffectFinished(true); };
    if (pieces.IsEmpty()) return finish();
    for (PuzzleObject* piece : pieces) {
        AttackSteps::Show(*piece, Key::EfcHanabiOmakeFly_template);
        // Bound to the piece, so the hit is dropped if the piece has gone before the fuse ends.
        AttackSteps::Later(*piece, Fuse, [](PuzzleObject& hit) {
            AttackSteps::Show(hit, Key::EfcHanabiOmakeExplosion_template);
            hit.mPG.Combos->SetFloatRing(hit.mBoardPos, 3, 0.5f, 1);
            AttackSteps::Crush(hit, 0, 0, CRUSHREASON::NORMAL);
        });
    }
    // Bound to the game and not to a piece, so the end is reported even if all targets have gone.
    AttackSteps::Later(mPG, Fuse, finish);
}
