#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class Renderer;
} // namespace engine

// A pig that lives on the island, with everything that it can do. Its section decides when it does what.
//     co_await pig->WalkSnoutle(place->Position());
//     pig->Do(SnoutleBaseController::EAT_ANIMATION);
class SnoutleBaseController : public Component {
public:
    static constexpr const char *WAIT1_ANIMATION = "idle01", *WAIT2_ANIMATION = "idle02", *WALK_ANIMATION = "walk",
                                *JUMP_ANIMATION = "jump", *HIT02_ANIMATION = "hit02",
                                *IDLE01_LOOP_ANIMATION = "idle01_loop", *IDLE03_ANIMATION = "idle03",
                                *RUN_ANIMATION = "run", *EAT_ANIMATION = "eat", *SLEEP_ANIMATION = "sleep",
                                *SLIDE_ANIMATION = "slide";
    static constexpr float SecondsToTurn = 0.4f, Speed = 2.3f;

    void Do(const char* state);     // blends over to this state
    void RandomTimingWaitSnoutle(); // looks around, out of step with other pigs
    void SetRendererActive(bool isActive);

    Routine WalkSnoutle(Vector3 to, float secondsToTurn = SecondsToTurn, float speed = Speed);
    Routine RunSnoutle(Vector3 to, float secondsToTurn = SecondsToTurn, float speed = Speed);
    Routine LookAtSnoutle(Vector3 point, float seconds = SecondsToTurn);
    // Jumps from its present place to end. The other jump animation goes higher.
    Routine JumpChairInOut(Vector3 end, Quaternion rotation, const char* state = JUMP_ANIMATION);

private:
    Routine Go(Vector3 to, const char* state, float secondsToTurn, float speed);

    Ref<Animator> mAnimator;
    Ref<Renderer> mRenderer;
    DESCRIBED(SnoutleBaseController);
};
