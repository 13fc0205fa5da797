/*
 * Checks rays against single colliders, against all colliders of the scene, and as the way a touch
 * finds its object. The shapes are measured by the distance to the hit, also after the collider
 * was moved, turned and scaled. The scene-wide casts filter by distance, layer and activity and
 * write into a buffer of the caller. The last case sends touches through a camera, where canvases
 * cover colliders and nearer colliders cover farther ones.
 */
#include "engine/colliders/BoxCollider.h"
#include "engine/colliders/CapsuleCollider.h"
#include "engine/colliders/MeshCollider.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

struct ColliderTest : GameTest {
    template <class T>
    Ref<T> Put(const char* name, Vector3 at = {}) {
        const Ref<T> collider = SceneObject::Create(name)->AddComponent<T>();
        collider->GetTransform()->SetPosition(at);
        return collider;
    }
    // Returns the distance at which the ray hits the collider, or -1.
    static float Cast(const Ref<Collider>& collider, Vector3 from, Vector3 to) {
        RayHit hit;
        // The direction is normalized, so the distance is in units of the scene. "to" only gives
        // the direction and doesn't limit the ray.
        return collider->CastRay({from, (to - from).Normalized()}, hit) ? hit.Distance : -1;
    }
};

TEST_F(ColliderTest, RaysMeetEveryShape) {
    const Ref<BoxCollider> box = Put<BoxCollider>("box");
    box->SetSize({2, 4, 0});
    const Ref<CapsuleCollider> capsule = Put<CapsuleCollider>("capsule");
    capsule->SetHeight(4);
    const Shared<Mesh> mesh = New<Mesh>();
    // The triangle covers the points with x + y up to 2 in the plane z = 0.
    mesh->SetVertices({{{0, 0, 0}}, {{0, 2, 0}}, {{2, 0, 0}}});
    mesh->AddPart({0, 1, 2});
    const Ref<MeshCollider> triangle = Put<MeshCollider>("triangle");
    EXPECT_EQ(Cast(triangle, {0.5f, 0.5f, -3}, {0.5f, 0.5f, 0}), -1) << "it has no mesh yet";
    triangle->SetMesh(mesh);

    // The box reaches 1 to each side and 2 up and down, so x = 0.9 hits and 1.1 misses, and its
    // depth of 0 doesn't matter. The capsule has a radius of 0.5 and reaches up to y = 2: from y =
    // 5 the distance is 3. Its upper end is rounded about y = 1.5, so the point 0.4, 1.9 is about
    // 0.57 away and misses. The triangle is hit from both sides.
    const struct {
        Ref<Collider> What;
        Vector3 From, To;
        float Distance;
    } cases[] = {
        {box, {0.9f, 1.9f, -3}, {0.9f, 1.9f, 0}, 3},
        {box, {1.1f, 0, -3}, {1.1f, 0, 0}, -1},
        {box, {0, 0, -3}, {0, 0, -4}, -1},
        {capsule, {0, 0, -3}, {0, 0, 0}, 2.5f},
        {capsule, {0, 5, 0}, {0, 0, 0}, 3},
        {capsule, {0.4f, 1.9f, -3}, {0.4f, 1.9f, 0}, -1}, // the ends are round
        {capsule, {0, 1, 0}, {0, 5, 0}, -1},              // starts inside
        {triangle, {0.5f, 0.5f, -3}, {0.5f, 0.5f, 0}, 3},
        {triangle, {0.5f, 0.5f, 3}, {0.5f, 0.5f, 0}, 3},
        {triangle, {1.5f, 1.5f, -3}, {1.5f, 1.5f, 0}, -1},
    };
    for (const auto& [what, from, to, distance] : cases)
        EXPECT_NEAR(Cast(what, from, to), distance, 1e-5f) << what->Name().Str() << " from " << from.x << " " << from.y;

    capsule->SetAxis(CapsuleAxis::X);
    // The capsule now lies along x and ends at 2, which is 3 away from 5.
    EXPECT_NEAR(Cast(capsule, {5, 0, 0}, {0, 0, 0}), 3, 1e-5f);
    capsule->GetTransform()->SetPosition({0, 7, 0});
    capsule->GetTransform()->SetEulerAngles({0, 0, 90});
    capsule->GetTransform()->SetLocalScale({2, 2, 2});
    // The turn by 90 degrees sets the capsule upright again, and the scale doubles its half length
    // to 4. Around y = 7 it begins at 3.
    EXPECT_NEAR(Cast(capsule, {0, 0, 0}, {0, 7, 0}), 3, 1e-5f) << "it has moved, turned and grown";
    capsule->GetTransform()->SetLocalScale({});
    // A collider that is scaled to nothing can't be hit, and the cast must get along with a scale
    // of 0.
    EXPECT_EQ(Cast(capsule, {0, 0, 0}, {0, 7, 0}), -1);
}

TEST_F(ColliderTest, FillsTheBufferOfTheCaller) {
    Put<BoxCollider>("far", {0, 0, 8});
    const Ref<BoxCollider> near = Put<BoxCollider>("near", {0, 0, 2});
    Put<BoxCollider>("hidden", {0, 0, 4})->GetSceneObject()->SetLayer(5);
    // This one and the next two stand nearest to the start of the ray, so each would be counted if
    // its state were ignored.
    Put<BoxCollider>("off", {0, 0, 1})->SetEnabled(false);
    Put<BoxCollider>("gone", {0, 0, 1})->GetSceneObject()->SetActive(false);
    Destroy(Put<BoxCollider>("destroyed", {0, 0, 1}));
    const Ray ray{};
    List<RayHit> hits = List<RayHit>::OfSize(10);
    // The mask leaves out layer 5 and with it "hidden", so "near" and "far" remain.
    EXPECT_EQ(Collider::CastRay(ray, hits, 100, ~(1u << 5)), 2);
    EXPECT_EQ(Collider::CastRay(ray, hits, 100), 3);
    // "far" begins at 7.5, beyond the limit of 5. With a single hit, the checks of hits[0] don't
    // depend on an order in the buffer.
    EXPECT_EQ(Collider::CastRay(ray, hits, 5, ~(1u << 5)), 1);
    EXPECT_EQ(hits[0].What, near);
    EXPECT_EQ(hits[0].Point, Vector3(0, 0, 1.5f));
    RayHit hit;
    EXPECT_TRUE(Collider::FindNearest(ray, hit));
    EXPECT_EQ(hit.What, near);
    hits.Resize(1);
    // Three colliders lie on the ray, but the count stops at the size of the buffer.
    EXPECT_EQ(Collider::CastRay(ray, hits), 1);
}

TEST_F(ColliderTest, IsTouchedThroughItsCameraBelowTheCanvases) {
    const Ref<Camera> eye = SceneObject::Create("eye")->AddComponent<Camera>();
    eye->GetTransform()->SetPosition({0, 0, -10});
    const Ref<BoxCollider> piece = Put<BoxCollider>("piece", {2, 1, 0});
    // A wide wall behind the piece: it must not take the touch as long as the piece is nearer to
    // the camera.
    Put<BoxCollider>("panel", {0, 0, 3})->SetSize({20, 20, 0.1f});
    Text story;
    const Ref<EventTrigger> events = piece->AddComponent<EventTrigger>();
    events->OnDown.Append(piece, [&](PointerEvent& event) {
        EXPECT_EQ(event.EventCamera, eye);
        story += "down ";
    });
    events->OnDrag.Append(piece, [&](PointerEvent&) { story += "drag "; });
    events->OnUp.Append(piece, [&](PointerEvent&) { story += "up "; });
    events->OnClick.Append(piece, [&](PointerEvent&) { story += "click "; });

    Press("piece");
    EXPECT_EQ(std::exchange(story, ""), "down up click ");
    TouchDown("piece");
    // The drag still goes to the piece that was touched first, and after it no click follows.
    TouchMove({900, 0});
    TouchUp();
    EXPECT_EQ(std::exchange(story, ""), "down drag up ") << "wherever the finger goes";

    const Ref<SceneObject> lid =
        SceneObject::CreateRect("lid", SceneObject::CreateRect("screen")->AddComponent<Canvas>()->GetTransform());
    lid->AddComponent<Image>();
    lid->GetRect()->SetSizeDelta({2000, 2000});
    // Press throws when the touch would not reach the named object; here the image on the canvas
    // covers the piece.
    EXPECT_THROW(Press("piece"), Error);
    lid->SetActive(false);
    // At z = 5 the piece is farther from the camera than the panel at 3.
    piece->GetTransform()->SetPosition({2, 1, 5});
    EXPECT_THROW(Press("piece"), Error) << "it is behind the panel";
}

} // namespace
} // namespace engine
