#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Animator;
class SpriteRenderer;
} // namespace engine

// Over a visitor of the island who has got what it came for. It goes by itself.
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
