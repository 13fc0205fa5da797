#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SpriteRenderer;
class TrailRenderer;
} // namespace engine

// Something small that flies from the island to its counter, with a ribbon behind it.
class AcornEffect : public Component {
public:
    void CreateEffect(int32_t itemId, Vector3 place); // within whatever carries it
    void SetTrail(bool isOn);

private:
    Ref<SpriteRenderer> mImage;
    Ref<TrailRenderer> mTrail;
    DESCRIBED(AcornEffect);
};
