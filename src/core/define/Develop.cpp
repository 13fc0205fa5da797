/*
 * Tells whether the active scene is one of a fixed list of test scenes.
 */
#include "core/define/Develop.h"

#include "engine/objects/Scene.h"

namespace Define::Develop {

// The priority has this list built before globals without one, so their initializers can already
// use it.
[[gnu::init_priority(1000)]] const List<Text> VerificationSceneName = {
    "IslandEdit",
    "FurVerification_1",
    "FurVerification_2",
    "ShoreLineFoam",
    "AvoidanceVerification",
    "PurrletShaderVerification",
    "StoryDemoPlayer",
    "WaterfallVerification",
    "GraphicBurdenVerification",
    "PavementVerification",
    "NewIslandVerification",
    "TweenVerification",
    "IconEdit",
    "OpCapture",
    "New Scene",
    "3DAnimeTest",
    "CoopMonsterBattleTest",
    "LogTrialTest",
};

bool IsVerificationSceneName() {
    const Ref<Scene> active = Scenes::Active();
    // Without an active scene the answer is false.
    return active && VerificationSceneName.Contains(active->Name());
}

} // namespace Define::Develop
