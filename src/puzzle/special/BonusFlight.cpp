/*
 * Picks a random special piece, lets its picture fly to the target and changes the target on
 * landing. The flight is just for show: the change is queued on the stage clock, so it also
 * happens if no effect could be created. Since the board goes on during the flight, the target is
 * looked up and tested again on arrival.
 */
#include "puzzle/special/BonusFlight.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceMark.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;

void BonusFlight::Send(PuzzleObject& target, Vector3 from, const Callback<>& arrived) {
    // Each row pairs a kind with its picture, so that the piece that flies is the one that
    // appears.
    constexpr struct {
        PO_KIND Kind;
        const char* Picture;
    } Gifts[] = {{PO_KIND::BOOMERANG, "homing_bird"},
                 {PO_KIND::BOMB, "piece_bomb"},
                 {PO_KIND::ROCKET_H, "piece_rocket_h"},
                 {PO_KIND::ROCKET_V, "piece_rocket_v"}};
    // The change comes slightly after the end of the flight, at 1.02.
    constexpr float Seconds = 1, Landing = 0.02f;
    constexpr Vector3 High{0, 5, 0};
    const auto& gift = Gifts[PuzzleUtil::Random(0, static_cast<int32_t>(std::size(Gifts)))];

    PuzzleGame& game = target.mPG;
    const Vector3 to = game.Cells->GetDefaultCoords(target.mBoardPos);
    const auto flight = game.Effects->CreatePuzzlePoolObject(Key::Ef_MonsterQuestAvatarAttackBonus, nullptr, from)
                            .As<PuzzleEffectFlight>();
    // Null if there is no effect or if it isn't a PuzzleEffectFlight.
    if (flight) {
        flight->SetPicture(PuzzleUtil::GetPuzzleSprite(gift.Picture));
        // Both control points lie 5 above their ends, which gives the high curve.
        flight->Fly({.From = from,
                     .FromControl = from + High,
                     .ToControl = to + High,
                     .To = to,
                     .Seconds = Seconds,
                     .Speed = Ease::OutQuart});
    }
    // Holds a mark instead of a pointer because the piece may be gone by then. The callback is
    // captured by value, since the caller's object needn't live that long.
    const auto land = [mark = PieceMark(target), kind = gift.Kind, arrived] {
        PuzzleObject* piece = mark.Get();
        if (piece && piece->IsStay() && piece->IsColor) { // the piece may have changed during the flight
            piece->mPG.Effects->Show(Key::EfcAttackBonusSpHit, piece->mPG.Cells->GetDefaultCoords(piece->mBoardPos));
            PuzzleUtil::PlaySE(piece->mPG, Key::RC_SE_136);
            piece->OnChangeKindRequest(
                {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), piece->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
                 .Kind = kind,
                 .mCrushReason = CRUSHREASON::MONSTER_QUEST_AVATER_ATTACK_BONUS});
        }
        // Stands outside the test, so that a caller that waits for the landing goes on even if
        // nothing was changed.
        arrived();
    };
    game.Clock->AddPuzzleInvoke(Seconds + Landing, {&game, land});
}
