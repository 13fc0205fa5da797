#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

// Stands beside the animator of a cat, and tells when a clip releases the boomerang.
class Character3DAnimationEvent : public Component {
public:
    Callback<Ref<SceneObject>> boomerangAnimation;

    void boomerang() { boomerangAnimation(GetSceneObject()); }

private:
    DESCRIBED(Character3DAnimationEvent);
};
