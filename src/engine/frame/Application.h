#pragma once

#include "engine/values/Text.h"

#include <cstdint>

namespace engine {

// The life of the game in its process.
class Application {
public:
    // Initialises all statics and loads the first scene.
    static void Start(const Text& firstScene);
    // Destroys everything that runs. The application can be started again afterwards.
    static void End();
};

// When a StartHook runs.
enum class StartStage : uint8_t { BeforeFirstScene, FirstSceneLoaded };
// Runs code of a module at each start:
//     static const StartHook s_Hook(StartStage::FirstSceneLoaded, &ChooseState);
struct StartHook {
    StartHook(StartStage stage, void (*run)());
};

} // namespace engine
