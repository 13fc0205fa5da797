#pragma once

#include "engine/values/Text.h"

#include <cstdint>

namespace engine {

// The life of the game in its process.
class Application {
public:
    // Gives all statics their start values and loads the first scene.
    static void Start(const Text& firstScene);
    // Ends and frees all that runs; it can start again.
    static void End();
};

// Runs code of a module at each start:
//     static const StartHook s_Hook(StartStage::FirstSceneLoaded, &ChooseState);
enum class StartStage : uint8_t { BeforeFirstScene, FirstSceneLoaded };
struct StartHook {
    StartHook(StartStage stage, void (*run)());
};

} // namespace engine
