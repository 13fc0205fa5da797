#pragma once

#include "engine/values/Text.h"

// Where this run keeps its files. The paths have no slash at the end.
namespace engine::Folders {

// The game's saves and downloads.
const Text& Data();
// May be emptied at any time.
const Text& Temporary();
// What the engine keeps on behalf of the device: preferences, installation id. The game never deletes it.
const Text& Device();
// Pictures that the player saves.
const Text& Pictures();
// What ships with the program; read only.
const Text& Package();

// The usual place of an application's data on this system.
Text HomeOf(std::string_view application);
// Once, when the program starts: makes the folders below home.
void Use(std::string_view home);
// Deletes what the game and the device keep, but no pictures of the player's. Whatever this run still writes stands
// apart and goes, too: at its end or, should that never come, when the next one begins.
void DeleteAll();
void FinishDeleting(); // where one has begun
// The folder "content" beside the program or above it is found without this.
void UsePackage(std::string_view package);

} // namespace engine::Folders
