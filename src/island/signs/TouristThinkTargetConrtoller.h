#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class SpriteRenderer;
}

// The thought bubble over a visitor of the island, with the place that it wants to see.
class TouristThinkTargetConrtoller : public Component {
public:
    static void Show(const Ref<SceneObject>& tourist, int32_t sectionId);

    void Setup(int32_t effectId);
    void SetEnable(bool isShown);

    void OnLateUpdate() override;

private:
    Ref<SceneObject> BgObject;
    Ref<SpriteRenderer> EventSpriteRenderer;
    float m_Seconds = 4; // until the bubble goes
    DESCRIBED(TouristThinkTargetConrtoller);
};
