#pragma once

#include "core/define/Anime.h"
#include "ui/buttons/TavroButton.h"
#include "ui/effects/AnimationEvents.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// A button that is drawn by an animator, with states for waiting, down, up and disabled. Each state needs a
// CommonAnimeSMB, as in "AnimatedButton.AnimatorController.json".
class AnimationButton : public TavroButton {
public:
    using BTN_ANIMIDX = Define::Anime::BTN_ANIMIDX;

    BTN_ANIMIDX GetNowAnime() const;
    // Plays an animation. "finished" is called by the clip's end event. Does nothing if the button is inactive or,
    // without "force", if the animation is already playing.
    void ChangeAnime(BTN_ANIMIDX index, const AnimationEvents::Event& finished = {}, bool force = false);

    // Enables or disables the button; while disabled, the parts that aren't animated are grey. Calls the handlers of
    // OnActivationExtend and removes them.
    void SetActivation(bool isReleased) override;
    void SetInteractable(bool isInteractable);

protected:
    void PointerDownProcess(PointerEvent& event) override;
    void PointerUpProcess(PointerEvent& event) override;

private:
    List<Ref<Graphic>> ImagesApplyDisable, TextApplyDisable;
    DESCRIBED(AnimationButton);
};
