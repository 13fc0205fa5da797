/*
 * Keeps a stack of resting objects for each address.
 */
#include "island/field/IslandObjectPool.h"

#include "engine/objects/Transform.h"

Ref<SceneObject> IslandObjectPool::Get(const Text& address) {
    List<Ref<SceneObject>>* resting = mDict.Find(address);
    if (!resting || resting->IsEmpty()) return nullptr;
    const Ref<SceneObject> object = resting->Last();
    resting->RemoveAt(resting->Count() - 1);
    // An object destroyed while resting gives null, and its entry is gone as well.
    if (object) object->SetActive(true);
    return object;
}

void IslandObjectPool::Set(const Text& address, Ref<SceneObject> object) {
    if (!object) return;
    object->SetActive(false);
    // Moved away from its former parent, so that it isn't destroyed together with it.
    if (mCemetery) object->GetTransform()->SetParent(mCemetery->GetTransform(), false);
    mDict.GetOrAdd(address).Add(object);
}
