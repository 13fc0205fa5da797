/*
 * Times whole frames with many animators that share one controller and one clip. The run with 0
 * animators shows what the frame loop costs by itself, so the difference between the two runs is
 * the price of 200 animators.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

#include <benchmark/benchmark.h>

using namespace engine;

// Updates animators that each loop a clip, which moves, rotates and scales a child.
static void Animators(benchmark::State& state) {
    const Shared<AnimationClip> clip = New<AnimationClip>("Walk", 1);
    const Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    // The path "body" has to match the name of the child created below, or the tracks would find
    // nothing to move.
    for (const char* field : {"Position", "Rotation", "Scale"})
        clip->AddTrack({"body", nullptr, field, {curve, curve, curve}});
    // The event lies at time 1, where the curves end, so a loop reaches it about every 63 frames
    // of 0.016 seconds.
    clip->AddEvent({1, "OnEnd"});
    const Shared<AnimatorController> controller = New<AnimatorController>();
    controller->Layers = {{"Base Layer", {{"Walk", clip, true}}}};
    for (int i = 0; i < state.range(0); ++i) {
        const Ref<SceneObject> cat = SceneObject::Create("cat");
        SceneObject::Create("body", cat->GetTransform());
        cat->AddComponent<Animator>()->SetController(controller);
    }
    for (auto _ : state) FrameLoop::Run(0.016f);
    Lifecycle::Reset();
}
BENCHMARK(Animators)->Arg(0)->Arg(200)->Unit(benchmark::kMicrosecond);
