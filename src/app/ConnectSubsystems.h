#pragma once

// Connects the hooks through which lower layers call features above them. Called whenever the game's flow starts.
void ConnectSubsystems();
