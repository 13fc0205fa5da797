#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"

// Objects that are used again and again, such as effects. Unused ones are inactive, below one parent.
class IslandObjectPool {
public:
    explicit IslandObjectPool(Ref<SceneObject> cemetery) : mCemetery(cemetery) {}

    Ref<SceneObject> Get(const Text& address); // the object that was returned last, or null
    void Set(const Text& address, Ref<SceneObject> object);

private:
    Dict<Text, List<Ref<SceneObject>>> mDict = Dict<Text, List<Ref<SceneObject>>>::Empty();
    Ref<SceneObject> mCemetery;
};
