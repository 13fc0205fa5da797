#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// The landmark with this number, which others ask what it does at the moment.
class IslandLandMark000007Controller : public Component {
public:
    bool IsPlayAnimation(const Text& name) const;

private:
    Ref<engine::Animator> Animator;
    DESCRIBED(IslandLandMark000007Controller);
};
