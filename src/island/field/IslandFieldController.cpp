/*
 * Hands out effect objects by address. A request first asks the pool, and only if nothing rests
 * there loads the template and makes a new object. Both ways end in Place, which ties the object
 * to the pool, so that DestroyObject brings it back for the next request.
 */
#include "island/field/IslandFieldController.h"

#include "assets/ResManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/IslandManager.h"
#include "island/field/IslandObjectPool.h"

COMPONENT(IslandFieldController, FIELD(GoCemetery));

// Adds the controller to the effects' root on first use. The result is null if the island has no
// such root.
Ref<IslandFieldController> IslandFieldController::Of(const IslandManager& island) {
    const Ref<SceneObject>& effects = island.mEffectTemporaryRoot;
    return effects ? Extensions::GetOrAddComponent<IslandFieldController>(effects) : nullptr;
}

void IslandFieldController::OnAwake() {
    // Resting objects need a parent of their own; one is made below this object if none was
    // assigned.
    if (!GoCemetery) GoCemetery = SceneObject::Create("Resting", GetTransform());
    mIslandObjectPool = New<IslandObjectPool>(GoCemetery);
}

Ref<SceneObject> IslandFieldController::GetIslandPoolObject(const Text& address) {
    return mIslandObjectPool->Get(address);
}

void IslandFieldController::CreateIslandPoolObject(const Text& address, Ref<SceneObject> parent, Vector3 place,
                                                   const Callback<Ref<IslandPoolObject>>& placed) {
    // Without a parent nothing is created, and placed isn't called.
    if (!parent) return;
    if (const Ref<SceneObject> rested = mIslandObjectPool->Get(address)) {
        rested->GetTransform()->SetParent(parent->GetTransform(), false);
        return placed(Place(address, rested, place));
    }
    const auto make = [=, this](const Shared<Template>& made) {
        // Checked again, because the parent may have been destroyed while the template was
        // loading.
        if (parent) placed(Place(address, Instantiate(made->Root(), parent->GetTransform()), place));
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {this, make}, ResManager::CachePriority::Scene);
}

Ref<IslandPoolObject> IslandFieldController::Place(const Text& address, const Ref<SceneObject>& object, Vector3 place) {
    object->GetTransform()->SetLocalPosition(place);
    const Ref<IslandPoolObject> pooled = Extensions::GetOrAddComponent<IslandPoolObject>(object);
    // Repeated for reused objects, too, since DestroyObject needs the address and the pool. The
    // finish callback starts out empty.
    pooled->Init(address, mIslandObjectPool, {});
    return pooled;
}
