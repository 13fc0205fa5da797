#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

#include <unordered_map>
#include <vector>

class PuzzlePoolObject;

// Effects that have ended, by the asset keys of their templates. They wait switched off below the cemetery.
class PuzzleEffectPool {
public:
    explicit PuzzleEffectPool(const Ref<SceneObject>& cemetery) : mCemetery(cemetery) {}

    // The one that came back last, switched on, or none.
    Ref<PuzzlePoolObject> Get(int32_t id);
    void Set(int32_t id, const Ref<PuzzlePoolObject>& effect);
    void Destroy(); // all that wait

private:
    std::unordered_map<int32_t, std::vector<Ref<PuzzlePoolObject>>> mDict;
    Ref<SceneObject> mCemetery;
};
