#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// Plays one animation of a figure on the island whenever the figure is shown.
class SakuraController : public Component {
public:
    void OnEnable() override { Begin(); }
    void OnStart() override { Begin(); }

private:
    void Begin() const;

    Ref<engine::Animator> Animator;
    Text WaitAnimation = "";
    DESCRIBED(SakuraController);
};
