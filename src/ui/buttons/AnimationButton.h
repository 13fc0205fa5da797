#pragma once

#include "core/define/Anime.h"
#include "ui/buttons/TavroButton.h"
#include "ui/effects/AnimationEvents.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// A button whose look is an animator: it waits, goes down and up, and shows that it can't be used. Each of its states
// has a CommonAnimeSMB, as in "AnimatedButton.AnimatorController.json".
class AnimationButton : public TavroButton {
public:
    using BTN_ANIMIDX = Define::Anime::BTN_ANIMIDX;

    BTN_ANIMIDX GetNowAnime() const;
    // The callback hears when the clip says that it has ended. What plays already begins anew only if forced.
    void ChangeAnime(BTN_ANIMIDX index, const AnimationEvents::Event& finished = {}, bool force = false);

    // Tells OnActivationExtend once, and greys the parts that don't belong to the animation.
    void SetActivation(bool isReleased) override;
    void SetInteractable(bool isInteractable);

protected:
    void PointerDownProcess(PointerEvent& event) override;
    void PointerUpProcess(PointerEvent& event) override;

private:
    List<Ref<Graphic>> ImagesApplyDisable, TextApplyDisable;
    DESCRIBED(AnimationButton);
};
