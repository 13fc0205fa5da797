#pragma once

#include "engine/navigation/NavigationMesh.h"
#include "engine/objects/Component.h"

namespace engine {

// Lets agents walk on the mesh colliders of its object and all below it. They are looked at when the first one asks for
// a way; the obstacles of the scene make holes in them at any time. There is one ground at a time.
//     if (const NavigationMesh* ground = NavigationGround::Current()) place = ground->FindNearest(place, 2);
class NavigationGround : public Component {
public:
    // None where nobody can walk.
    static NavigationMesh* Current();
    // The same, if somebody has asked for it already.
    static NavigationMesh* Baked();

    // More of it is active now, or less.
    static void Renew();

    void OnEnable() override;
    void OnDisable() override;

private:
    void Bake();

    std::unique_ptr<NavigationMesh> m_Mesh;
    bool m_IsBaked = false;
    float m_Lowest = -1000; // what lies lower is under water
    float m_Radius = 0.25f; // of those who walk
    DESCRIBED(NavigationGround);
};

} // namespace engine
