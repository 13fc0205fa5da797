#pragma once

#include "core/Prelude.h"

namespace Define::Puzzle {
enum class PO_KIND : int32_t;
}

// Reports the events of a stage to the player's missions.
namespace StageMissions {

void OnCreate();                            // the stage has been created
void OnPlay();                              // the player can make the first move
void OnWin(int32_t score, int32_t moveNum); // moveNum is the number of remaining moves
void OnCrush(Define::Puzzle::PO_KIND kind, int32_t num);
void OnMakeSpecial(int32_t num);
void OnMix(); // two special pieces were mixed

} // namespace StageMissions
