#pragma once

#include "core/Prelude.h"
#include "engine/objects/RectTransform.h"

// While the first part of the island is rebuilt it shows players who rest where the game goes on: at the next task, or
// at the stages when that takes more acorns than they have. The mark of the first task has an arrow of its own.
class PromotionGuide : public Component {
public:
    void OnUpdate() override;

private:
    static bool IsNeeded();
    Ref<RectTransform> Next() const; // what it points at

    Ref<RectTransform> Arrow, NextTasks, Play;
    float m_Rest = 0; // seconds
    DESCRIBED(PromotionGuide);
};
