#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Shows the state of the player's subscription, or its price if they have none.
class SubscriptionState : public Component {
public:
    void OnEnable() override;
    static Text UntilWhen(); // for subscribers: the number of the current month, and its last day

private:
    Ref<Label> Head, Details, Price;
    Ref<SceneObject> VipBuy;
    DESCRIBED(SubscriptionState);
};
