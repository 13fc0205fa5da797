#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

// Beside the animator of a cat: tells when a clip lets go of the boomerang.
class Character3DAnimationEvent : public Component {
public:
    Callback<Ref<SceneObject>> boomerangAnimation;

    void boomerang() { boomerangAnimation(GetSceneObject()); }

private:
    DESCRIBED(Character3DAnimationEvent);
};
