#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/async/Task.h"

// Covers the screen, or shows it again, and waits for it. Where nothing can cover it, and where that has been done
// already, whoever waits goes on.
Task<> CoverScreen(bool isCovered, float seconds, FadeType type = FadeType::EASE_INQUINT);
