/*
 * Keeps ended effects in one stack per key, so that they can be used again. Set deactivates an
 * effect and moves it under the cemetery object; Get takes the latest one that still exists and
 * activates it.
 */
#include "puzzle/effects/PuzzleEffectPool.h"

#include "engine/objects/Transform.h"
#include "puzzle/effects/PuzzlePoolObject.h"

Ref<PuzzlePoolObject> PuzzleEffectPool::Get(int32_t id) {
    const auto found = mDict.find(id);
    if (found == mDict.end()) return nullptr;
    std::vector<Ref<PuzzlePoolObject>>& waiting = found->second;
    while (!waiting.empty()) {
        const Ref<PuzzlePoolObject> effect = waiting.back();
        waiting.pop_back();
        if (!effect) continue; // destroyed with its scene
        effect->GetSceneObject()->SetActive(true);
        return effect;
    }
    return nullptr;
}

void PuzzleEffectPool::Set(int32_t id, const Ref<PuzzlePoolObject>& effect) {
    if (!effect) return;
    const Ref<SceneObject> object = effect->GetSceneObject();
    std::vector<Ref<PuzzlePoolObject>>& waiting = mDict[id];
    // An active effect can't be in the pool, so there is no need to search for it.
    if (!object->IsActive() && std::find(waiting.rbegin(), waiting.rend(), effect) != waiting.rend()) return;
    object->SetActive(false);
    if (mCemetery) object->GetTransform()->SetParent(mCemetery->GetTransform(), false);
    waiting.push_back(effect);
}

void PuzzleEffectPool::Destroy() {
    for (const auto& [id, waiting] : mDict)
        for (const Ref<PuzzlePoolObject>& effect : waiting)
            if (effect) engine::Destroy(effect->GetSceneObject());
    mDict.clear();
}
