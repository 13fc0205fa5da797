#pragma once

#include "core/Prelude.h"

// The music of the stage in GetStageContext().
namespace StageMusic {

// Those that it may have, by their addresses; the first stage of all has none of its own.
List<Text> Songs();
void Play();
// That of its scenery, for whoever comes from a battle and is still to choose.
void PlayScenery();
// Before a monster; an event may have one for its own.
void PlayBattle();
void HoldBattle(); // until SetFixBgm(false), whatever the island wants to play

} // namespace StageMusic
