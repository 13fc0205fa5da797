#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class RectTransform;
}

// A style of the speech balloon, with tails that point at the speaker.
class TalkWindow : public Component {
public:
    // Shows this tail and hides the others. Null hides all.
    void ShowArrow(const Ref<SceneObject> TalkWindow::*arrow);
    // Returns the horizontal position of the visible tail, or empty. MoveArrow changes it until the next tail is shown.
    Nullable<float> ArrowPlace() const;
    void MoveArrow(float x);

    Ref<SceneObject> mArrowL, mArrowR, mArrowC, mArrowCL, mArrowCR;

private:
    Ref<RectTransform> m_Shown;
    float m_Usual = 0; // the visible tail's position in the template
    DESCRIBED(TalkWindow);
};
