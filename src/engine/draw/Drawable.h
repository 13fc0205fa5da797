#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Bounds.h"

namespace engine {

class Camera;
class DrawList;
class Mesh;

// Base of all that shows in pictures: renderers in the scene, and canvases with what lies on them.
class Drawable : public Component {
public:
    // Those of a higher layer lie in front, in one layer those of a higher order, and then what is nearer.
    const Text& SortingLayer() const { return m_SortingLayer; }
    void SetSortingLayer(Text layer) { m_SortingLayer = std::move(layer); }
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

    // Whether it shows in the pictures of a camera; without a camera, whether it lies on the screen over all of them.
    virtual bool ShowsIn(const Camera* camera) const;
    // Solid things hide what lies behind them and have up to LastSolid; lower ones are drawn first.
    virtual int RenderQueue() const { return 3000; }
    static constexpr int LastSolid = 2500;
    // The box around it in the world. A camera that sees nothing of the box does not draw it.
    virtual Bounds GetBounds() const;
    // What it shows for as long as it stays in its place, or none if it may look different in each frame.
    virtual const Mesh* StillBody() const { return nullptr; }
    // Adds what it looks like, in the coordinates of its object, whose place the list knows already. Runs for each
    // picture in which it shows, after what lies behind it.
    virtual void Draw(DrawList& /*list*/) {}

    // From the hindmost to the foremost; "Default" belongs to them. Others count as "Default".
    static void SetSortingLayers(List<Text> names);
    // The place of its layer among them.
    int SortingRank() const;

private:
    Text m_SortingLayer = "Default";
    int m_SortingOrder = 0;

    DESCRIBED(Drawable);
};

} // namespace engine
