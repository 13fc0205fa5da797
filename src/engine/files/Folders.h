#pragma once

#include "engine/values/Text.h"

// The folders of this installation. Their paths don't end with a slash.
namespace engine::Folders {

// The game's saves and downloads.
const Text& Data();
// May be emptied at any time.
const Text& Temporary();
// Data that belong to the device: preferences and the installation id. Only DeleteAll deletes them.
const Text& Device();
// Screenshots that the player saves.
const Text& Pictures();
// The files that ship with the program; read-only.
const Text& Package();

// Returns the system's standard folder for an application's data.
Text HomeOf(std::string_view application);
// Creates the folders below home. Called once, when the program starts.
void Use(std::string_view home);
// Deletes the data of the game and the device, but not the player's screenshots. What this run still writes goes to a
// separate folder, which is deleted at the end, or by the next run if this one crashes.
void DeleteAll();
void FinishDeleting(); // finishes an interrupted deletion
// Sets the folder of the package. By default it is the folder "content" beside the program or above it.
void UsePackage(std::string_view package);

} // namespace engine::Folders
