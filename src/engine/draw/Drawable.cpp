/*
 * Gives drawables their default visibility and bounds, and a rank from a list of layer names that
 * they all share.
 */
#include "engine/draw/Drawable.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"

namespace engine {

DESCRIBE(Drawable, FIELD_AS(m_SortingLayer, "SortingLayer"), FIELD_AS(m_SortingOrder, "SortingOrder"));

static Static<List<Text>> s_Layers{{"Default"}};

void Drawable::SetSortingLayers(List<Text> names) { s_Layers = std::move(names); }

int Drawable::SortingRank() const {
    const int rank = s_Layers.IndexOf(m_SortingLayer);
    return rank >= 0 ? rank : s_Layers.IndexOf("Default");
}

bool Drawable::ShowsIn(const Camera* camera) const {
    // The shift is evaluated before the "&": for layer 3, a mask of 8 gives 1, and a mask of 4
    // gives 0.
    return camera && camera->LayerMask() >> GetSceneObject()->Layer() & 1;
}

Bounds Drawable::GetBounds() const { return {GetTransform()->Position(), {}}; }

} // namespace engine
