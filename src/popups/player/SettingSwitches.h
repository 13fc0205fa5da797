#pragma once

#include "engine/objects/Ref.h"

namespace engine {
class Object;
class Toggle;
} // namespace engine

// The switches that the settings and the pause menu share. Changes take effect and are saved at once.
struct SettingSwitches {
    Ref<Toggle> Music, Se, PuzzleDirection, Vibration;

    void Show(const Ref<Object>& owner) const; // shows the settings, and stores changes until the owner is destroyed
    // Sends the settings to the analytics; "dialog" is 1 for the settings, 2 for the pause menu.
    static void Tell(int32_t dialog);
};
