#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A style of the speech balloon, with its tails towards whoever speaks.
class TalkWindow : public Component {
public:
    // Shows the tail of this name and hides the others; none of it hides all.
    void ShowArrow(const Ref<SceneObject> TalkWindow::*arrow);

    Ref<SceneObject> mArrowL, mArrowR, mArrowC, mArrowCL, mArrowCR;

private:
    DESCRIBED(TalkWindow);
};
