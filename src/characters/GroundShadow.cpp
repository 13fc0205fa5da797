#include "characters/GroundShadow.h"

#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"

#include <cmath>

COMPONENT(GroundShadow);

void GroundShadow::OnLateUpdate() {
    constexpr float Reach = 0.4f, Above = 0.04f, Farthest = 0.2f;
    const Ref<Transform> owner = GetTransform()->Parent();
    if (!owner) return;
    Vector3 at = owner->Position(), up = Vector3::Up;
    const NavigationMesh* const ground = NavigationGround::Baked();
    const auto height = [&](float x, float z) { return ground->HeightAt(at.x + x, at.z + z, at.y); };
    if (ground && std::abs(height(0, 0) - at.y) < Farthest) {
        up = {height(-Reach, 0) - height(Reach, 0), 2 * Reach, height(0, -Reach) - height(0, Reach)};
        at.y = height(0, 0);
    }
    up = up.Normalized();
    GetTransform()->SetPosition(at + up * Above);
    GetTransform()->SetRotation(Quaternion::FromTo(Vector3::Forward, up));
}
