/*
 * Passes the number with a plus sign and the sprite of the piece to the inherited Show, in white
 * for less than 2 points and in gold from 2 on.
 */
#include "puzzle/hud/EfScoreCounterController.h"

#include "session/PuzzleObjects.h"

COMPONENT(EfScoreCounterController, BASE(PuzzleEffectNumber));

void EfScoreCounterController::Setup(Define::Puzzle::PO_KIND kind, int32_t counter) {
    constexpr Color Boosted(1, 0.92156863f, 0.015686275f);
    Show("+" + std::to_string(counter), counter < 2 ? Color::White : Boosted,
         PuzzleObjects::GetPuzzleObjectSprite(kind));
}
