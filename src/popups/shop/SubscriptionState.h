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
    static Text UntilWhen(); // for a member: the month that it is in, and its last day

private:
    Ref<Label> Head, Details, Price;
    Ref<SceneObject> VipBuy;
    DESCRIBED(SubscriptionState);
};
