/*
 * Leads a walker along Points by setting its transform each frame, without a navigation agent.
 * Three routines share the path: one goes to the first point, one from there to the last, and one
 * back to the first. Each passes its stretch to Follow, which moves and turns the walker and has
 * PutOnGround correct the height after each step.
 */
#include "island/facilities/FacilityTargetPos.h"

#include "engine/colliders/Collider.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandItemColliderData.h"

#include <algorithm>

DESCRIBE(FacilityTargetPos::AnimationSet, FIELD(AnimationType), FIELD(EmotionType));
COMPONENT(FacilityTargetPos, FIELD(Points), FIELD(StartAnimations), FIELD(FinishAnimations), FIELD(TargetInAnimation),
          FIELD(TargetWaitAnimation), FIELD(TargetOutAnimation), FIELD(TargetEndAnimation), FIELD(WaitAnimationClip),
          FIELD(WaitSecond), FIELD(WaitAnimationSetting));

// Puts the walker on the ground. Without ground nearby, it stays at its height.
static void PutOnGround(Transform& walker) {
    // The ray starts 3 above the walker and is 5 long, so it finds ground up to 3 above and 2
    // below. Of several hits on ground the nearest to the start wins, and other colliders are
    // ignored.
    constexpr float Above = 3, Reach = 5;
    static List<RayHit> hits = List<RayHit>::OfSize(32);
    const Vector3 at = walker.Position();
    const int count = std::min(Collider::CastRay({at + Vector3(0, Above, 0), -Vector3::Up}, hits, Reach), hits.Count());
    const RayHit* ground = nullptr;
    for (int i = 0; i < count; ++i) {
        const auto data = hits[i].What->GetComponent<IslandItemColliderData>();
        if (data && data->mAttr == IslandItemColliderData::ENUM_ATTR::GROUND &&
            (!ground || hits[i].Distance < ground->Distance))
            ground = &hits[i];
    }
    if (ground) walker.SetPosition({at.x, ground->Point.y, at.z});
}

// Moves the walker along the path. The part of a step that goes beyond a point counts for the next stretch.
Routine FacilityTargetPos::Follow(Ref<Transform> walker, List<Vector3> way, float speed, float size) const {
    if (!walker) co_return;
    Vector3 from = walker->Position();
    float gone = 0;
    for (int32_t i = 0; i < way.Count();) {
        const bool isLast = i + 1 == way.Count();
        gone += speed * Time::Delta();
        float far = Distance(from, way[i]);
        // At the last point the walk ends size early: with 2 to go and a size of 0.5, once gone
        // exceeds 1.5. At other points the rest carries over: 1.1 gone of 1 leaves 0.1.
        if (isLast ? gone + size > far : gone > far) {
            if (isLast) co_return;
            gone -= far;
            // Starts from where the walker really is, since PutOnGround may have changed its
            // height.
            from = walker->Position();
            far = Distance(from, way[++i]);
        }
        const Vector3 stretch = way[i] - from;
        // Turns by the direction on the ground only, a tenth of the remaining angle each frame. A
        // vertical stretch has no such direction and leaves the rotation as it is.
        if (const Vector3 ahead(stretch.x, 0, stretch.z); ahead.LengthSquared() > 1e-6f)
            walker->SetRotation(Slerp(walker->Rotation(), Quaternion::LookRotation(ahead), 0.1f));
        // Two equal points give a distance of 0, which must not be divided by.
        walker->SetPosition(from + stretch * (far > 0 ? std::min(gone / far, 1.0f) : 1));
        PutOnGround(*walker);
        co_await Seconds(0);
        if (!walker) co_return;
    }
}

Routine FacilityTargetPos::WayEntranceRoutine(Ref<Transform> walker, float speed) const {
    if (!Points.IsEmpty()) co_await Follow(walker, List<Vector3>{Points.First()}, speed, 0);
}

Routine FacilityTargetPos::WayThereRoutine(Ref<Transform> walker, float speed, float size) const {
    List<Vector3> way = Points;
    // WayEntranceRoutine has already led to the first point.
    if (!way.IsEmpty()) way.RemoveAt(0);
    co_await Follow(walker, way, speed, size);
}

Routine FacilityTargetPos::WayBackRoutine(Ref<Transform> walker, float speed, float size) const {
    List<Vector3> way = List<Vector3>::Empty();
    // Begins at the last but one, as the walker comes from the last: three points give 1, then 0.
    // With fewer than two there is nothing to walk.
    for (int32_t i = Points.Count() - 2; i >= 0; --i) way.Add(Points[i]);
    co_await Follow(walker, way, speed, size);
}
