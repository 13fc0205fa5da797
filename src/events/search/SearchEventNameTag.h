#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Camera;
class Label;
} // namespace engine

// The name and the cat power of a player, above the head of a digging cat.
class SearchEventNameTag : public Component {
public:
    void Init(const Ref<Camera>& view, const Ref<Transform>& cat, const Text& name, int32_t power);
    void OnLateUpdate() override;

private:
    Ref<Label> TextName, RirePowerText;
    float Height = 1.75f; // above the cat's feet
    Ref<Camera> m_View;
    Ref<Transform> m_Cat;
    DESCRIBED(SearchEventNameTag);
};
