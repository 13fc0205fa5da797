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

// The graphics of a canvas from back to front, with the groups, masks and canvases that they lie in. It is made anew
// only when objects or components below the canvas came, went or changed their order.
class PaintOrder {
public:
    void Update(Transform& canvas);
    void Draw(DrawList& list);
    // The foremost graphic that takes taps where the ray meets it, and that passes.
    Ref<Graphic> Hit(const Ray& ray, const std::function<bool(Graphic&)>& passes);

private:
    // Something that has a say over all that lies below its object.
    struct Scope {
        Ref<Component> Part;
        enum Kind : uint8_t { Canvas, Group, Mask, Root } Is;
        int Outer;
        // As it is now, with the scopes further out.
        float Opacity = 1;
        bool TakesTaps = true;
        bool IsVisible = true; // no mask hides the point that is looked at
    };
    struct Step {
        enum Kind : uint8_t { Shows, MaskBegins, MaskEnds } Does;
        int Scope;
        Ref<Graphic> Shown;
        bool IsShape = false; // the mask that begins next shows it
    };

    static Scope::Kind KindOf(const Component& part);
    static void Apply(const Component& part, Scope& scope);
    int AddScope(Component& part, Scope::Kind kind, int outer);
    void Add(Transform& place, int scope, bool isRoot);
    void Weigh();

    std::vector<Scope> m_Scopes;
    std::vector<Step> m_Steps;
};

// Where a ray meets the plane of an object, in its own coordinates; false when it runs along it.
bool MeetPlane(const Transform& place, const Ray& ray, Vector2& at);

} // namespace engine
