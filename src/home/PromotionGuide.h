#pragma once

#include "core/Prelude.h"
#include "engine/objects/RectTransform.h"

// Shows new players where the game continues when they don't touch the screen for two seconds. An arrow points at the
// next task, or at the play button if they have too few acorns for it. The very first task has a mark with its own
// arrow.
class PromotionGuide : public Component {
public:
    void OnUpdate() override;

private:
    static bool IsNeeded();
    Ref<RectTransform> Next() const; // the button to point at; null for none

    Ref<RectTransform> Arrow, NextTasks, Play;
    float m_Rest = 0; // seconds since the last touch
    DESCRIBED(PromotionGuide);
};
