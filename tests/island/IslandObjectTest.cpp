#include "IslandSceneTest.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/IslandObjectController.h"

using Kind = IslandObjectController::CreateAnimKind;

struct IslandObjectTest : IslandSceneTest {};

TEST_F(IslandObjectTest, ComesInEveryWay) {
    for (int32_t kind = 0; kind <= static_cast<int32_t>(Kind::NONE); ++kind) {
        const Ref<SceneObject> thing = SceneObject::Create("Thing", Island->IslandRoot->GetTransform());
        const Vector3 place(3, 0, -2), size(2, 2, 2);
        thing->GetTransform()->SetLocalPosition(place);
        thing->GetTransform()->SetLocalScale(size);
        const auto body = thing->AddComponent<IslandObjectController>();
        body->mCreateAnimKind = static_cast<Kind>(kind);
        if (body->mCreateAnimKind == Kind::USE_ANIMATOR) body->Animator = thing->AddComponent<Animator>();
        // This kind has no state before it is built.
        if (body->mCreateAnimKind != Kind::BUILDING_PARTICLE) body->InitOff();
        int calls = 0;
        body->PlayScaleAnimationCreate({Process, [&] { ++calls; }});
        RunUntil([&] { return calls > 0; });
        EXPECT_TRUE(body->IsShown()) << kind;
        EXPECT_EQ(thing->GetTransform()->LocalScale(), size) << kind;
        EXPECT_LT(Distance(thing->GetTransform()->LocalPosition(), place), 0.001f) << kind;
        Frames(200);
        EXPECT_EQ(calls, 1) << kind;
        Destroy(thing);
    }
}
