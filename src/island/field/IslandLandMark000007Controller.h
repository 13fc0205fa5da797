#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}

// The landmark with this number. Others ask it which animation it plays.
class IslandLandMark000007Controller : public Component {
public:
    bool IsPlayAnimation(const Text& name) const;

private:
    Ref<engine::Animator> Animator;
    DESCRIBED(IslandLandMark000007Controller);
};
