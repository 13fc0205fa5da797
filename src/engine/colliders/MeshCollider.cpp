/*
 * Finds the first triangle of a mesh that a ray meets. Meet rules out rays that miss the mesh's
 * bounds, then runs MeetTriangle on each triangle and keeps the smallest time that isn't negative.
 */
#include "engine/colliders/MeshCollider.h"

#include "engine/colliders/BoxMeeting.h"
#include "engine/draw/Mesh.h"

namespace engine {

COMPONENT(MeshCollider, BASE(Collider), FIELD_AS(m_Mesh, "Mesh"));

Vector3 MeshCollider::LocalMiddle() const { return m_Mesh ? m_Mesh->GetBounds().center : Vector3(); }

// Returns how often the direction fits between the origin and a triangle, or -1 if the ray misses.
static float MeetTriangle(Vector3 origin, Vector3 direction, Vector3 a, Vector3 b, Vector3 c) {
    const Vector3 toB = b - a, toC = c - a, across = Cross(direction, toC);
    const float volume = Dot(toB, across);
    if (volume == 0) return -1; // the ray is parallel to the triangle
    const Vector3 fromA = origin - a, turned = Cross(fromA, toB);
    // The shares place the hit at a + toB * shareOfB + toC * shareOfC. Dividing by the signed
    // volume cancels its sign, so both sides of a triangle can be hit.
    const float shareOfB = Dot(fromA, across) / volume, shareOfC = Dot(direction, turned) / volume;
    // For corners (0, 0, 0), (1, 0, 0), (0, 1, 0), a start at (0.25, 0.25, -2) and the direction
    // (0, 0, 1), both shares are 0.25 and the result is 2. It is negative for a triangle behind
    // the start.
    return shareOfB >= 0 && shareOfC >= 0 && shareOfB + shareOfC <= 1 ? Dot(toC, turned) / volume : -1;
}

float MeshCollider::Meet(Vector3 origin, Vector3 direction) const {
    if (!m_Mesh || !MeetBox(m_Mesh->GetBounds(), origin, direction).IsMet()) return -1;
    const std::vector<Vertex>& vertices = m_Mesh->Vertices();
    const std::vector<uint32_t>& corners = m_Mesh->Triangles();
    float first = -1;
    for (size_t i = 0; i < corners.size(); i += 3) {
        const float time = MeetTriangle(origin, direction, vertices[corners[i]].Position,
                                        vertices[corners[i + 1]].Position, vertices[corners[i + 2]].Position);
        if (time >= 0 && (first < 0 || time < first)) first = time;
    }
    return first;
}

} // namespace engine
