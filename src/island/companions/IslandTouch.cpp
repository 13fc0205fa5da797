/*
 * Turns a tap of the first finger into the reaction of the companion under it. A ray from the
 * island's camera through the finger collects the colliders there, and the nearest one that is
 * tagged as a companion decides; colliders without such a tag don't block it.
 */
#include "island/companions/IslandTouch.h"

#include "engine/colliders/Collider.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "island/IslandInputManager.h"
#include "island/IslandItemColliderData.h"
#include "island/companions/MewkinBaseController.h"

static constexpr int MostHits = 32;
static constexpr float TapLength = 100;

// Measures the way in pixels of a 1920 by 1080 screen, so that a tap means the same on all
// resolutions. On a screen 960 wide, 10 pixels sideways count as 20, which is more than 15 and so
// a drag.
static bool IsDrag(const IslandInputManager::TouchInfo& finger) {
    const Vector3 way = finger.mCurrentPosition - finger.mStartPosition;
    const float x = way.x * 1920 / static_cast<float>(std::max(Screen::Get().Width, 1));
    const float y = way.y * 1080 / static_cast<float>(std::max(Screen::Get().Height, 1));
    return x * x + y * y > IslandTouch::LongestTap * IslandTouch::LongestTap;
}

void IslandTouch::CheckTouchFunctionCollider() {
    const auto* finger = IsEnableTouchFunction ? IslandInputManager::Instance()->GetTouchInfo(0) : nullptr;
    if (!finger || !finger->mIsTouch || IsDrag(*finger) || !mIsland.Camera) return;
    List<RayHit> hits = List<RayHit>::OfSize(MostHits);
    const Ray ray = mIsland.Camera->ScreenRay(Vector2(finger->mCurrentPosition));
    hits.Resize(Collider::CastRay(ray, hits, TapLength));
    hits.Sort([](const RayHit& a, const RayHit& b) { return a.Distance < b.Distance; });
    for (const RayHit& hit : hits) {
        const Ref<IslandItemColliderData> tag = hit.What ? hit.What->GetComponent<IslandItemColliderData>() : nullptr;
        if (!tag || tag->mAttr != IslandItemColliderData::ENUM_ATTR::PURRLET || !tag->mParent) continue;
        if (const Ref<MewkinBaseController> companion = tag->mParent->GetComponent<MewkinBaseController>())
            return companion->CallTapReaction();
    }
}
