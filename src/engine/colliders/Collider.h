#pragma once

#include "engine/colliders/RayHit.h"
#include "engine/objects/Component.h"
#include "engine/values/Ray.h"

#include <limits>

namespace engine {

// The base class of shapes for touches and ray casts in the 3D scene. A ray that starts inside a shape doesn't hit it,
// except for meshes. If no canvas is above it, a touched collider passes the event to its object, as a widget does:
//     piece->GetComponent<EventTrigger>()->OnDown.Append(this, &Board::OnDown);
class Collider : public Component {
public:
    static constexpr float Endless = std::numeric_limits<float>::infinity();

    Collider();
    ~Collider() override;

    // Casts a ray against this collider only, whatever is in front of it and on whichever layer it is. Returns false
    // while it is disabled.
    bool CastRay(const Ray& ray, RayHit& hit, float length = Endless) const;
    // Casts a ray against all colliders on these layers (a bit for each). Writes up to hits.Count() results to the
    // list, in no particular order, and returns their number.
    //     List<RayHit> m_Hits = List<RayHit>::OfSize(100);
    //     for (int i = 0, count = Collider::CastRay(ray, m_Hits, 100); i < count; ++i) ...
    static int CastRay(const Ray& ray, List<RayHit>& hits, float length = Endless, uint32_t layers = ~0u);
    // Finds the nearest hit. Returns false if there is none.
    static bool FindNearest(const Ray& ray, RayHit& hit, float length = Endless, uint32_t layers = ~0u);

    // The centre of the shape in world coordinates.
    Vector3 Middle() const;

protected:
    // Returns how often the direction fits between the origin and the shape, or -1 if the ray misses. All values are in
    // the object's coordinates, and the direction may have any length but 0.
    virtual float Meet(Vector3 origin, Vector3 direction) const = 0;
    virtual Vector3 LocalMiddle() const = 0;

private:
    DESCRIBED(Collider);
};

} // namespace engine
