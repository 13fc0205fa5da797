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
    // For subscribers: the number of the current month, the time of the purchase, and the end of what is paid.
    static Text UntilWhen();
    static Text Period(); // only the two times, in one line

private:
    Ref<Label> Head, Details, Price;
    Ref<SceneObject> VipBuy;
    DESCRIBED(SubscriptionState);
};
