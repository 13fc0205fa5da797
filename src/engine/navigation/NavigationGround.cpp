/*
 * Collects the triangles of the mesh colliders below its object in world space and builds a
 * NavigationMesh from them on demand. A static reference holds the ground enabled last. Renew()
 * only clears a flag; the next Current() bakes again and then lets the obstacles carve their
 * holes, while Baked() does neither.
 */
#include "engine/navigation/NavigationGround.h"

#include "engine/colliders/MeshCollider.h"
#include "engine/draw/Mesh.h"
#include "engine/navigation/NavigationArea.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "engine/values/Static.h"

namespace engine {

COMPONENT(NavigationGround, FIELD_AS(m_Lowest, "Lowest"), FIELD_AS(m_Radius, "Radius"));

static Static<Ref<NavigationGround>> s_Current;

void NavigationGround::OnEnable() { s_Current = Ref<NavigationGround>(this); }
void NavigationGround::OnDisable() {
    // Another ground may have been enabled since, and must stay current.
    if (s_Current == this) s_Current = Ref<NavigationGround>();
}

void NavigationGround::Renew() {
    if (s_Current) s_Current->m_IsBaked = false;
}

NavigationMesh* NavigationGround::Baked() { return s_Current ? s_Current->m_Mesh.get() : nullptr; }

NavigationMesh* NavigationGround::Current() {
    if (!s_Current) return nullptr;
    // The flag is set even if baking yields no mesh, so ground without triangles isn't read again
    // on each call.
    if (!std::exchange(s_Current->m_IsBaked, true)) s_Current->Bake();
    NavigationMesh* const mesh = Baked();
    if (mesh) NavigationObstacle::CarveAll(*mesh);
    return mesh;
}

void NavigationGround::Bake() {
    NavigationMesh::Ground ground;
    for (const Ref<MeshCollider>& collider : GetSceneObject()->GetComponents<MeshCollider>(Search::Below)) {
        if (!collider->GetMesh()) continue;
        // Indices count from 0 in each collider's mesh. After 100 collected points, index 5 of the
        // next mesh becomes 105.
        const auto first = static_cast<uint32_t>(ground.Points.size());
        for (const Vertex& vertex : collider->GetMesh()->Vertices())
            ground.Points.push_back(collider->GetTransform()->ToWorld(vertex.Position));
        const std::vector<uint32_t>& corners = collider->GetMesh()->Triangles();
        for (size_t i = 0; i + 2 < corners.size(); i += 3) {
            const uint32_t triangle[] = {first + corners[i], first + corners[i + 1], first + corners[i + 2]};
            // A single corner below the limit drops the whole triangle.
            if (std::ranges::all_of(triangle, [&](uint32_t point) { return ground.Points[point].y >= m_Lowest; }))
                ground.Triangles.insert(ground.Triangles.end(), std::begin(triangle), std::end(triangle));
        }
    }
    m_Mesh.reset();
    if (ground.Triangles.empty()) return;
    std::vector<NavigationMesh::Area> areas;
    for (const Ref<NavigationArea>& area : GetSceneObject()->GetComponents<NavigationArea>(Search::Below))
        areas.push_back({area->Area(), area->Box()});
    m_Mesh = std::make_unique<NavigationMesh>(ground, areas, NavigationMesh::Walker{.Radius = m_Radius});
}

} // namespace engine
