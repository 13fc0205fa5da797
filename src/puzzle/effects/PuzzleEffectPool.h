#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

#include <unordered_map>
#include <vector>

class PuzzlePoolObject;

// A pool of effects that have ended, by the asset keys of their templates. They are inactive children of the "cemetery"
// object.
class PuzzleEffectPool {
public:
    explicit PuzzleEffectPool(const Ref<SceneObject>& cemetery) : mCemetery(cemetery) {}

    // Activates and returns the effect that was put back last, or null.
    Ref<PuzzlePoolObject> Get(int32_t id);
    void Set(int32_t id, const Ref<PuzzlePoolObject>& effect);
    void Destroy(); // destroys all effects in the pool

private:
    std::unordered_map<int32_t, std::vector<Ref<PuzzlePoolObject>>> mDict;
    Ref<SceneObject> mCemetery;
};
