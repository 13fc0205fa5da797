/*
 * Keeps a list of all colliders and casts rays against them. The member CastRay takes the ray into
 * the object's coordinates, lets the shape's Meet measure it, and reports the hit in world
 * coordinates; the static functions apply it to every collider on the wanted layers. FindTouched
 * uses them to find the object under a pointer, and is handed to Pointers at startup.
 */
#include "engine/colliders/Collider.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Pointers.h"

namespace engine {

DESCRIBE(Collider);

static std::vector<Collider*>& All() {
    static std::vector<Collider*> all;
    return all;
}

// Registered from construction on, enabled or not, so CastRay has to check the state itself.
Collider::Collider() { All().push_back(this); }
Collider::~Collider() { std::erase(All(), this); }

Vector3 Collider::Middle() const { return GetTransform()->ToWorld(LocalMiddle()); }

bool Collider::CastRay(const Ray& ray, RayHit& hit, float length) const {
    if (!IsOn() || !IsLive()) return false;
    const Matrix4 toLocal = GetTransform()->LocalToWorld().Inverse();
    const Vector3 direction = toLocal.Direction(ray.direction);
    // An object that is scaled to 0 can't be hit.
    if (direction == Vector3::Zero) return false;
    // The direction is transformed but not normalized, so the result counts lengths of the world
    // direction too and can be used with ray.At.
    const float distance = Meet(toLocal.Point(ray.origin), direction);
    if (!(distance >= 0 && distance <= length)) return false;
    hit = {const_cast<Collider*>(this), ray.At(distance), distance};
    return true;
}

int Collider::CastRay(const Ray& ray, List<RayHit>& hits, float length, uint32_t layers) {
    int count = 0;
    for (const Collider* collider : All()) {
        // Checked before hits[count] is used, so a full or empty list is never exceeded.
        if (count == hits.Count()) break;
        if (layers >> collider->GetSceneObject()->Layer() & 1 && collider->CastRay(ray, hits[count], length)) ++count;
    }
    return count;
}

bool Collider::FindNearest(const Ray& ray, RayHit& hit, float length, uint32_t layers) {
    bool isFound = false;
    for (const Collider* collider : All())
        if (layers >> collider->GetSceneObject()->Layer() & 1 && collider->CastRay(ray, hit, length)) {
            // Shortens the ray for the rest: after hits at 10 and 4, one at 7 is out of reach. The
            // hit is written only on success, so the last one written is the nearest.
            length = hit.Distance;
            isFound = true;
        }
    return isFound;
}

// Objects seen by the last camera are in front.
static Ref<SceneObject> FindTouched(Vector2 point, Ref<Camera>& seenBy) {
    const List<Ref<Camera>> cameras = Camera::InOrder();
    for (int i = cameras.Count() - 1; i >= 0 && !cameras[i]->Target(); --i) {
        RayHit hit;
        if (!Collider::FindNearest(cameras[i]->ScreenRay(point), hit, cameras[i]->FarPlane(), cameras[i]->LayerMask()))
            continue;
        seenBy = cameras[i];
        return hit.What->GetSceneObject();
    }
    return nullptr;
}
// The comma expression installs the function while static variables are initialized.
[[maybe_unused]] static const bool s_TakesPart = (Pointers::s_FindInScene = &FindTouched, true);

} // namespace engine
