#pragma once

#include "engine/objects/Ref.h"

namespace engine {
class Object;
class Toggle;
} // namespace engine

// The switches that several dialogs show. They act at once, and are saved.
struct SettingSwitches {
    Ref<Toggle> Music, Se, PuzzleDirection, Vibration;

    void Show(const Ref<Object>& owner) const; // as they are set, and from now on heard by the owner
    static void Tell(int32_t dialog);          // to the analytics: 1 is the settings, 2 the pause of a stage
};
