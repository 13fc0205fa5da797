#pragma once

// Gives the lower layers their way to what stands above them. At each start of the game's flow.
void ConnectSubsystems();
