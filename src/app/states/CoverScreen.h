#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/async/Task.h"

// Covers or uncovers the screen and waits until that is finished. Returns at once if the screen is in that state
// already, or if there is no GameStateManager.
Task<> CoverScreen(bool isCovered, float seconds, FadeType type = FadeType::EASE_INQUINT);
