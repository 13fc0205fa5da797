#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class RectTransform;
}

// A style of the speech balloon, with its tails towards whoever speaks.
class TalkWindow : public Component {
public:
    // Shows the tail of this name and hides the others; none of it hides all.
    void ShowArrow(const Ref<SceneObject> TalkWindow::*arrow);
    // How far from the middle the one that shows is, if any does. It goes back before the next one shows.
    Nullable<float> ArrowPlace() const;
    void MoveArrow(float x);

    Ref<SceneObject> mArrowL, mArrowR, mArrowC, mArrowCL, mArrowCR;

private:
    Ref<RectTransform> m_Shown;
    float m_Usual = 0; // where it stands by itself
    DESCRIBED(TalkWindow);
};
