#pragma once

#include "engine/colliders/RayHit.h"
#include "engine/values/Ray.h"
#include "island/IslandInputManager.h"
#include "island/IslandManager.h"

// Handles taps on the island. The nearest thing with a row in the table of IslandTouch.cpp gets the tap, and decides
// whether things behind it get it, too. The marks over what can be rebuilt are widgets, which handle their taps
// themselves.
class IslandTouch : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    static constexpr float LongestTap = 15; // in pixels of a screen of 1920 by 1080; further is a drag

    bool IsEnableTouchFunction = true;

    void CheckTouchFunctionCollider();
    // Returns the point of the ground in the middle of the view, or the origin if there is no ground.
    Vector3 GetRayHitGroundPos() const;

private:
    // Returns what the ray hits, the nearest first.
    static List<RayHit> Hits(const Ray& ray, int32_t most);
    static bool IsDrag(const IslandInputManager::TouchInfo& finger);
    void Tap(Vector2 at);
};
