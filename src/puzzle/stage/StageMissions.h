#pragma once

#include "core/Prelude.h"

namespace Define::Puzzle {
enum class PO_KIND : int32_t;
}

// What a stage tells the missions of the player.
namespace StageMissions {

void OnCreate();                            // the stage is there
void OnPlay();                              // the first move can be made
void OnWin(int32_t score, int32_t moveNum); // with so many moves left
void OnCrush(Define::Puzzle::PO_KIND kind, int32_t num);
void OnMakeSpecial(int32_t num);
void OnMix(); // two special pieces

} // namespace StageMissions
