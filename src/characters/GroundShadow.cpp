/*
 * Places the shadow anew in each late update, tilted to the ground around its parent and lifted
 * just above it.
 */
#include "characters/GroundShadow.h"

#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"

#include <algorithm>
#include <cmath>

COMPONENT(GroundShadow);

void GroundShadow::OnLateUpdate() {
    // Overgrown yards lie on the ground, up to 0.05 above it.
    constexpr float Edge = 0.4f, Above = 0.06f, Farthest = 0.2f;
    const Ref<Transform> owner = GetTransform()->Parent();
    if (!owner) return;
    Vector3 at = owner->Position(), up = Vector3::Up;
    const NavigationMesh* const ground = NavigationGround::Baked();
    const auto height = [&](float x, float z) { return ground->HeightAt(at.x + x, at.z + z, at.y); };
    // If the ground is farther away or there is no mesh, the shadow stays level at the parent's
    // height.
    if (ground && std::abs(height(0, 0) - at.y) < Farthest) {
        const Vector3 size = GetTransform()->WorldScale();
        const float reach = Edge * std::max(size.x, size.y);
        // The normal of the slope, from the heights on opposite sides.
        up = {height(-reach, 0) - height(reach, 0), 2 * reach, height(0, -reach) - height(0, reach)};
        float highest = height(0, 0); // a wide shadow lies on top of bumps below its edge
        // The added term takes out the slope: on an even one, each sample gives the height at the
        // centre, and only bumps raise it.
        for (const float x : {-reach, 0.0f, reach})
            for (const float z : {-reach, 0.0f, reach})
                highest = std::max(highest, height(x, z) + (up.x * x + up.z * z) / up.y);
        at.y = highest;
    }
    up = up.Normalized();
    GetTransform()->SetPosition(at + up * Above);
    GetTransform()->SetRotation(Quaternion::FromTo(Vector3::Forward, up));
}
