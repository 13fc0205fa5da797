#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}

// A house, a fence or a tree of the island that comes and goes with what the player rebuilds.
//     thing->PlayScaleAnimationCreate({this, [this] { Sparkle(); }});
// The callback is always called, also if the object can't be seen.
class IslandObjectController : public Component {
public:
    ENUM(CreateAnimKind, int32_t, NORMAL, FALLSET, FALLBOUNCE, BUILDING, BUILDING_LARGE, BUILDING_CIRCLE,
         BUILDING_PARTICLE, USE_ANIMATOR, BUILDING_MEWKIN_MIDDLE, BUILDING_MEWKIN_MULTIPLE, ANIMATOR_OFFSET, NONE);

    CreateAnimKind mCreateAnimKind = CreateAnimKind::NORMAL;
    float WaitTime = 0;
    bool NeedCreateEffect = true;
    Vector3 ScaleBase = Vector3::One; // its full size
    // For two kinds: USE_ANIMATOR plays the states "execute", "on" and "off", and ANIMATOR_OFFSET starts the present
    // state at this many seconds.
    Ref<engine::Animator> Animator;
    float AnimationStartOffset = 0;

    // Shows or hides the object without an animation.
    void InitOn() { Init(true); }
    void InitOff() { Init(false); }
    void SetSclaeBase(float x, float y, float z);
    void Reset();
    bool IsShown() const { return IsOn; }

    void PlayScaleAnimationCreate(const Callback<>& callbackAnimEnd = {});
    void PlayScaleAnimationDelete(const Callback<>& callbackAnimEnd = {});

    void OnEnable() override;

private:
    void Init(bool on);
    void TakeScale();
    void Come(const Callback<>& ended);
    void Raise(CreateAnimKind kind, const Callback<>& ended);
    Task<> Execute(Callback<> ended);
    Task<> LetBuild(Callback<> ended);
    Task<> Hold(bool on);
    Vector3 Scaled(Vector3 share) const;

    bool IsFirstInit = false, IsOn = false;
    DESCRIBED(IslandObjectController);
};
