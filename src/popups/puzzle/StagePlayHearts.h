#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class RectTransform;
} // namespace engine

// Shows the price on the play button: a heart, a ticket, or nothing while hearts are unlimited.
class StagePlayHearts : public Component {
public:
    void Setup(); // also ends a time of unlimited hearts that has expired

    void OnUpdate() override;

private:
    void Show();

    Ref<RectTransform> Word;
    Ref<SceneObject> Heart, Ticket, Infinity, Balloon;
    Ref<Label> BalloonText;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(StagePlayHearts);
};
