#pragma once

#include "core/Prelude.h"

// Plays the music for the stage in GetStageContext().
namespace StageMusic {

// Returns the addresses of the possible songs. Empty for the very first stage.
List<Text> Songs();
void Play();
// Plays the music of the scenery, for example when the player returns from a battle to the choice of a stage.
void PlayScenery();
// Plays the music before a battle with a monster. Events may have their own.
void PlayBattle();
void HoldBattle(); // keeps the music of the battle until SetFixBgm(false), even if the island starts other music

} // namespace StageMusic
