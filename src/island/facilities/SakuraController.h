#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// Lets a figure of the island do one thing, whenever it is shown.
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
