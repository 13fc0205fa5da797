#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Vector3.h"

namespace engine {

class NavigationMesh;

// Keeps agents off its box while it is enabled, wherever its object moves.
class NavigationObstacle : public Component {
public:
    Vector3 Center() const { return m_Center; }
    void SetCenter(Vector3 center) { Change(m_Center, center); }
    Vector3 Size() const { return m_Size; }
    void SetSize(Vector3 size) { Change(m_Size, size); }

    void OnEnable() override;
    void OnDisable() override;

    // Updates the holes of all obstacles that were added or moved. Called before a path is computed.
    static void CarveAll(NavigationMesh& mesh);

private:
    void Change(Vector3& value, Vector3 to);
    void Carve(NavigationMesh& mesh);
    bool HasMoved() const;

    Vector3 m_Center;
    Vector3 m_Size{1, 1, 1};
    uint32_t m_Hole = 0;
    uint32_t m_Mesh = 0; // the number of the mesh that contains its hole
    Matrix4 m_Place;     // the placement for which the hole was made
    DESCRIBED(NavigationObstacle);
};

} // namespace engine
