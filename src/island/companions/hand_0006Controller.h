#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A skewer that a cat eats up in three bites, on events of its animation.
class hand_0006Controller : public Component {
public:
    void ChangeMeat01() { Show(Meat02); }
    void ChangeMeat02() { Show(Meat03); }
    void ChangeMeat03() { Show(nullptr); }

private:
    void Show(const Ref<SceneObject>& left);

    Ref<SceneObject> Meat01, Meat02, Meat03; // whole, and after each bite
    DESCRIBED(hand_0006Controller);
};
