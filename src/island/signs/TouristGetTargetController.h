#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Animator;
class SpriteRenderer;
} // namespace engine

// The sign over a visitor of the island that has got what it came for. It destroys itself after its animation.
class TouristGetTargetController : public Component {
public:
    static void Show(const Ref<SceneObject>& tourist);

    void Setup();

    void OnLateUpdate() override;

private:
    Ref<engine::Animator> Animator;
    Ref<SpriteRenderer> EventSpriteRenderer;
    DESCRIBED(TouristGetTargetController);
};
