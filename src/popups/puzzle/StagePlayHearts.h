#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class RectTransform;
} // namespace engine

// What the play button costs: a heart, a ticket, or nothing for a while.
class StagePlayHearts : public Component {
public:
    void Setup(); // ends a time without end that has run out since it was last looked at

    void OnUpdate() override;

private:
    void Show();

    Ref<RectTransform> Word;
    Ref<SceneObject> Heart, Ticket, Infinity, Balloon;
    Ref<Label> BalloonText;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(StagePlayHearts);
};
