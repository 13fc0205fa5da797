#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Vector3.h"

namespace engine {

class NavigationMesh;

// Keeps agents off its box, wherever its object goes, as long as it is on.
class NavigationObstacle : public Component {
public:
    Vector3 Center() const { return m_Center; }
    void SetCenter(Vector3 center) { Change(m_Center, center); }
    Vector3 Size() const { return m_Size; }
    void SetSize(Vector3 size) { Change(m_Size, size); }

    void OnEnable() override;
    void OnDisable() override;

    // Makes the holes of all that have come or moved since, before somebody asks for a way.
    static void CarveAll(NavigationMesh& mesh);

private:
    void Change(Vector3& value, Vector3 to);
    void Carve(NavigationMesh& mesh);
    bool HasMoved() const;

    Vector3 m_Center;
    Vector3 m_Size{1, 1, 1};
    uint32_t m_Hole = 0;
    uint32_t m_Mesh = 0; // in which it is, by its number
    Matrix4 m_Place;     // where it was made
    DESCRIBED(NavigationObstacle);
};

} // namespace engine
