#pragma once

#include "engine/colliders/RayHit.h"
#include "engine/objects/Component.h"
#include "engine/values/Ray.h"

#include <limits>

namespace engine {

// Base of the shapes in which objects of the scene can be touched and met by rays. A ray that begins inside a shape
// does not meet it. The object of a collider that a finger touches hears of it as a widget does, unless a canvas lies
// above:
//     piece->GetComponent<EventTrigger>()->OnDown.Append(this, &Board::OnDown);
class Collider : public Component {
public:
    static constexpr float Endless = std::numeric_limits<float>::infinity();

    Collider();
    ~Collider() override;

    // Against this one alone, whatever lies before it and whichever layer it is on. Not while it is off.
    bool CastRay(const Ray& ray, RayHit& hit, float length = Endless) const;
    // Against all on these layers, one bit each. Fills the list from its beginning with as many as it has room for, in
    // no order, and tells how many there are.
    //     List<RayHit> m_Hits = List<RayHit>::OfSize(100);
    //     for (int i = 0, count = Collider::CastRay(ray, m_Hits, 100); i < count; ++i) ...
    static int CastRay(const Ray& ray, List<RayHit>& hits, float length = Endless, uint32_t layers = ~0u);
    // The nearest one, or false.
    static bool FindNearest(const Ray& ray, RayHit& hit, float length = Endless, uint32_t layers = ~0u);

    // The middle of its shape in the world.
    Vector3 Middle() const;

protected:
    // In the coordinates of its object: how often the direction fits between the origin and the shape, or -1. The
    // direction may have any length but 0.
    virtual float Meet(Vector3 origin, Vector3 direction) const = 0;
    virtual Vector3 LocalMiddle() const = 0;

private:
    DESCRIBED(Collider);
};

} // namespace engine
