#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SpriteRenderer;
class TrailRenderer;
} // namespace engine

// The icon of an item that flies from the island to its counter, with a trail behind it.
class AcornEffect : public Component {
public:
    void CreateEffect(int32_t itemId, Vector3 place); // the place is relative to the parent
    void SetTrail(bool isOn);

private:
    Ref<SpriteRenderer> mImage;
    Ref<TrailRenderer> mTrail;
    DESCRIBED(AcornEffect);
};
