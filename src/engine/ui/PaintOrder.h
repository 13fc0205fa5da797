#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Ray.h"
#include "engine/values/Vector2.h"

#include <functional>
#include <vector>

namespace engine {

class Component;
class DrawList;
class Graphic;
class Transform;

// The graphics of a canvas from back to front, with the groups, masks and canvases that contain them. It is only
// rebuilt when objects or components below the canvas were added, removed or reordered.
class PaintOrder {
public:
    void Update(Transform& canvas);
    void Draw(DrawList& list);
    // Returns the foremost graphic that is hit by the ray, takes taps and passes the test.
    Ref<Graphic> Hit(const Ray& ray, const std::function<bool(Graphic&)>& passes);

private:
    // A component that affects everything below its object.
    struct Scope {
        Ref<Component> Part;
        enum Kind : uint8_t { Canvas, Group, Mask, Root } Is;
        int Outer;
        // The current opacity, including that of the outer scopes.
        float Opacity = 1;
        bool TakesTaps = true;
        bool IsVisible = true; // false if a mask hides the point that is being tested
    };
    struct Step {
        enum Kind : uint8_t { Shows, MaskBegins, MaskEnds } Does;
        int Scope;
        Ref<Graphic> Shown;
        bool IsShape = false; // the graphic is the shape of the mask that begins next
    };

    static Scope::Kind KindOf(const Component& part);
    static void Apply(const Component& part, Scope& scope);
    int AddScope(Component& part, Scope::Kind kind, int outer);
    void Add(Transform& place, int scope, bool isRoot);
    void Weigh();

    std::vector<Scope> m_Scopes;
    std::vector<Step> m_Steps;
};

// Intersects a ray with the plane of an object, in the object's coordinates. Returns false if they are parallel.
bool MeetPlane(const Transform& place, const Ray& ray, Vector2& at);

} // namespace engine
