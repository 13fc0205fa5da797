/*
 * Keeps a list of the enabled obstacles and cuts a hole for each into the mesh. CarveAll() goes
 * through the list and renews a hole if it belongs to another mesh or its object has moved.
 * Carve() records mesh, placement and hole together, and the later checks rely on these three
 * matching.
 */
#include "engine/navigation/NavigationObstacle.h"

#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"

#include <cmath>
#include <numbers>

namespace engine {

COMPONENT(NavigationObstacle, FIELD_AS(m_Center, "Center"), FIELD_AS(m_Size, "Size"));

static std::vector<NavigationObstacle*>& All() {
    static std::vector<NavigationObstacle*> all;
    return all;
}

void NavigationObstacle::OnEnable() { All().push_back(this); }

void NavigationObstacle::OnDisable() {
    std::erase(All(), this);
    // Baked() is used because disabling an obstacle shouldn't cause a mesh to be computed.
    NavigationMesh* const mesh = NavigationGround::Baked();
    // A hole's number means something only in the mesh that returned it.
    if (mesh && mesh->Number() == m_Mesh) mesh->Remove(m_Hole);
    // No mesh has the number 0, so the hole is cut again after the obstacle is enabled.
    m_Mesh = 0;
}

void NavigationObstacle::Change(Vector3& value, Vector3 to) {
    if (value == to) return;
    value = to;
    m_Place = Matrix4::Placement({}, {}, {}); // an impossible placement, so that it counts as moved
}

void NavigationObstacle::CarveAll(NavigationMesh& mesh) {
    for (NavigationObstacle* obstacle : All())
        if (obstacle->m_Mesh != mesh.Number() || obstacle->HasMoved()) obstacle->Carve(mesh);
}

// Ignores moves of up to 0.1: the mesh's cells are larger.
bool NavigationObstacle::HasMoved() const {
    const Matrix4& now = GetTransform()->LocalToWorld();
    if (now == m_Place) return false;
    // Weighs changes of an axis by half the size along it, and the position by 1. With a width of
    // 4, an entry that changes by 0.06 counts as 0.12 and renews the hole. Slow moves add up,
    // since m_Place changes only in Carve().
    const float reach[] = {m_Size.x / 2, m_Size.y / 2, m_Size.z / 2, 1};
    float most = 0;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 4; ++column)
            most = std::max(most, std::abs(now.m[row][column] - m_Place.m[row][column]) * reach[column]);
    return most > 0.1f;
}

void NavigationObstacle::Carve(NavigationMesh& mesh) {
    if (m_Mesh == mesh.Number()) mesh.Remove(m_Hole);
    m_Mesh = mesh.Number();
    m_Place = GetTransform()->LocalToWorld();
    const Vector3 forward = m_Place.Direction(Vector3::Forward);
    const auto half = [&](Vector3 axis, float size) { return m_Place.Direction(axis).Length() * std::abs(size) / 2; };
    // Only the turn about the y axis is kept: a forward of (1, 0, 0) gives 90 degrees.
    m_Hole = mesh.Add(
        {.Center = m_Place.Point(m_Center),
         .Extents = {half(Vector3::Right, m_Size.x), half(Vector3::Up, m_Size.y), half(Vector3::Forward, m_Size.z)},
         .Degrees = std::atan2(forward.x, forward.z) * 180 / std::numbers::pi_v<float>});
}

} // namespace engine
