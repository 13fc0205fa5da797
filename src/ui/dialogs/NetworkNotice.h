#pragma once

#include "engine/async/Task.h"

// Tells the player why nothing came of what he has asked for. The game goes on.
Task<> TellOfNetwork();
