#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class IslandObjectPool;

// Returns its object to the pool that it came from. Without a pool, the object is destroyed.
class IslandPoolObject : public Component {
public:
    virtual void Init(const Text& address, const Shared<IslandObjectPool>& pool, const Callback<>& finished);
    void DestroyObject();

private:
    Text mAddressKey = "";
    Shared<IslandObjectPool> mPool;
    Callback<> mFinishCb;
    DESCRIBED(IslandPoolObject);
};
