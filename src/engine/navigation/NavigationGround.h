#pragma once

#include "engine/navigation/NavigationMesh.h"
#include "engine/objects/Component.h"

namespace engine {

// Makes the mesh colliders of its object, and of everything below it, walkable. They are read when the first path is
// requested, and again after Renew(); otherwise only obstacles change the mesh. There is one ground at a time.
//     if (const NavigationMesh* ground = NavigationGround::Current()) place = ground->FindNearest(place, 2);
class NavigationGround : public Component {
public:
    // Returns null if there is no walkable ground.
    static NavigationMesh* Current();
    // Like Current(), but returns null if the mesh hasn't been computed yet.
    static NavigationMesh* Baked();

    // Must be called when parts of the ground were activated or deactivated.
    static void Renew();

    void OnEnable() override;
    void OnDisable() override;

private:
    void Bake();

    std::unique_ptr<NavigationMesh> m_Mesh;
    bool m_IsBaked = false;
    float m_Lowest = -1000; // everything below this height is under water
    float m_Radius = 0.25f; // of the agents
    DESCRIBED(NavigationGround);
};

} // namespace engine
