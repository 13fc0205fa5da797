#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}

// On the template of a body that plays in stories.
class Story3DCharacterBase : public Component {
public:
    // Where it stands, and what it begins with: a state of its animator, or none.
    void Init(const Text& type, const Text& templateName, Vector3 position, int32_t angle, const Text& animation,
              float share);
    void ChangeAnimation(const Text& state, float share);
    void ChangeAnimationFixedTime(const Text& state, float seconds);
    bool IsFinishAnimation() const;

    Text GetDisplayName() const; // with which it speaks
    const Text& Type() const { return mType; }
    const Text& TemplateName() const { return mTemplateName; }

protected:
    Ref<Animator> mAnimator;

private:
    Text mDisplayNameWordingKey = "", mType = "", mTemplateName = "";
    DESCRIBED(Story3DCharacterBase);
};
