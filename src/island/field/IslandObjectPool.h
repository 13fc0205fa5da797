#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"

// Things that are used again and again, such as effects. In between they rest under one object.
class IslandObjectPool {
public:
    explicit IslandObjectPool(Ref<SceneObject> cemetery) : mCemetery(cemetery) {}

    Ref<SceneObject> Get(const Text& address); // the one that came to rest last, or none
    void Set(const Text& address, Ref<SceneObject> object);

private:
    Dict<Text, List<Ref<SceneObject>>> mDict = Dict<Text, List<Ref<SceneObject>>>::Empty();
    Ref<SceneObject> mCemetery;
};
