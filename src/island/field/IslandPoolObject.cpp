/*
 * Remembers an object's address and pool, so that whoever ends it needs neither.
 */
#include "island/field/IslandPoolObject.h"

#include "island/field/IslandObjectPool.h"

COMPONENT(IslandPoolObject);

void IslandPoolObject::Init(const Text& address, const Shared<IslandObjectPool>& pool, const Callback<>& finished) {
    mAddressKey = address;
    mPool = pool;
    mFinishCb = finished;
}

void IslandPoolObject::DestroyObject() {
    // Emptied before the call, so that the callback can't run twice.
    std::exchange(mFinishCb, {})();
    if (mPool) mPool->Set(mAddressKey, GetSceneObject());
    else Destroy(GetSceneObject());
}
