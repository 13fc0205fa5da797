#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// How the player's subscription stands, and what it costs where there is none.
class SubscriptionState : public Component {
public:
    void OnEnable() override;

private:
    Ref<Label> Head, Details, Price;
    Ref<SceneObject> VipBuy;
    DESCRIBED(SubscriptionState);
};
