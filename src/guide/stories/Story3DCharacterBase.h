#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}
class TypeText;

// On the template of a body that plays in stories. It moves by itself while it speaks. An animation that the script
// asks for goes first; one that loops lasts until the next.
class Story3DCharacterBase : public Component {
public:
    // Where it stands, and what it begins with: a state of its animator, or none.
    void Init(const Text& type, const Text& templateName, Vector3 position, int32_t angle, const Text& animation,
              float share);
    void ChangeAnimation(const Text& state, float share);
    void ChangeAnimationFixedTime(const Text& state, float seconds);
    bool IsFinishAnimation() const;
    void Rest(const Text& after); // unless it does something else by now
    // While these words appear; none when somebody else speaks.
    void Speak(const Ref<TypeText>& words);

    Text GetDisplayName() const; // with which it speaks
    const Text& Type() const { return mType; }
    const Text& TemplateName() const { return mTemplateName; }
    const Ref<Animator>& Body() const { return mAnimator; }

    void OnUpdate() override;

protected:
    const Text& NameKey() const { return mDisplayNameWordingKey; }
    void Act(bool isTalking);

    Ref<Animator> mAnimator;

private:
    void Move(const Text& state);

    Text mDisplayNameWordingKey = "", mType = "", mTemplateName = "";
    Text m_Rest = "idle01";
    List<Text> m_Talks = {"talk", "tell"};
    Text m_Playing = ""; // of its own accord
    Ref<TypeText> m_Words;
    DESCRIBED(Story3DCharacterBase);
};
