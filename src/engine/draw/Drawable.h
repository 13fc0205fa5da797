#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Bounds.h"

namespace engine {

class Camera;
class DrawList;
class Mesh;

// The base class of everything visible: renderers in the scene, and canvases.
class Drawable : public Component {
public:
    // Transparent objects are sorted by layer, then by order within the layer, then by RenderQueue and distance. Solid
    // objects ignore layers and orders, and are drawn before them.
    const Text& SortingLayer() const { return m_SortingLayer; }
    void SetSortingLayer(Text layer) { m_SortingLayer = std::move(layer); }
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

    // True if it is visible to this camera; for null, if it is drawn on top of all cameras.
    virtual bool ShowsIn(const Camera* camera) const;
    // Lower values are drawn first. Solid objects, which hide what is behind them, have values up to LastSolid.
    virtual int RenderQueue() const { return 3000; }
    static constexpr int LastSolid = 2500;
    // The bounding box in the world. Cameras that don't see it skip the object.
    virtual Bounds GetBounds() const;
    // Returns the mesh, if the object looks the same in each frame unless it moves; else null.
    virtual const Mesh* StillBody() const { return nullptr; }
    // Adds its content to the list, in the coordinates of its object; the list knows the matrix. Called for each image
    // in which it is visible.
    virtual void Draw(DrawList& /*list*/) {}

    // Sets the layers from back to front, including "Default". Unknown layers count as "Default".
    static void SetSortingLayers(List<Text> names);
    // The index of its layer.
    int SortingRank() const;

private:
    Text m_SortingLayer = "Default";
    int m_SortingOrder = 0;

    DESCRIBED(Drawable);
};

} // namespace engine
