#pragma once

#include "engine/colliders/RayHit.h"
#include "engine/values/Ray.h"
#include "island/IslandInputManager.h"
#include "island/IslandManager.h"

// What a tap on the island means: the nearest thing with a row in the table of IslandTouch.cpp answers, and says
// whether what lies behind it does, too. The marks over what can be rebuilt are widgets, which take their taps
// themselves.
class IslandTouch : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    static constexpr float LongestTap = 15; // in pixels of a screen of 1920 by 1080; further is a drag

    bool IsEnableTouchFunction = true;

    void CheckTouchFunctionCollider();
    // The ground in the middle of the view; the origin where there is none.
    Vector3 GetRayHitGroundPos() const;

private:
    // The nearest first.
    static List<RayHit> Hits(const Ray& ray, int32_t most);
    static bool IsDrag(const IslandInputManager::TouchInfo& finger);
    void Tap(Vector2 at);
};
