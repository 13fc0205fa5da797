#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}
class TypeText;

// A character's body in stories; it belongs on the root of the character's template. It rests and talks by itself. An
// animation of the script has priority; if it loops, it lasts until the next one.
class Story3DCharacterBase : public Component {
public:
    // Sets the position, and the animation with which the character starts: a state of its animator, or empty.
    void Init(const Text& type, const Text& templateName, Vector3 position, int32_t angle, const Text& animation,
              float share);
    void ChangeAnimation(const Text& state, float share);
    void ChangeAnimationFixedTime(const Text& state, float seconds);
    bool IsFinishAnimation() const;
    void Rest(const Text& after); // returns to the resting animation, if the state "after" is still playing
    // Lets the character talk while this text appears. Null if another character is speaking.
    void Speak(const Ref<TypeText>& words);

    Text GetDisplayName() const; // the name shown while it speaks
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
    Text m_Playing = ""; // the state that it plays by itself; empty for none
    Ref<TypeText> m_Words;
    DESCRIBED(Story3DCharacterBase);
};
