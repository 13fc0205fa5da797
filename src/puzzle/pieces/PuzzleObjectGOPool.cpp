/*
 * Keeps unused views in one stack per template. Set() resets a view and parks it under the
 * cemetery, and Get() hands it out again still parked there, so the caller has to give it a new
 * parent.
 */
#include "puzzle/pieces/PuzzleObjectGOPool.h"

#include "engine/objects/Transform.h"
#include "puzzle/pieces/PuzzleObjectGO.h"

Ref<PuzzleObjectGO> PuzzleObjectGOPool::Get(Kind kind) {
    auto& waiting = mLists[static_cast<size_t>(kind)];
    while (!waiting.empty()) {
        const Ref<PuzzleObjectGO> view = waiting.back();
        waiting.pop_back();
        if (view) return view; // null if it was destroyed with its scene
    }
    return nullptr;
}

void PuzzleObjectGOPool::Set(Kind kind, const Ref<PuzzleObjectGO>& view, const Ref<SceneObject>& cemetery) {
    view->ToRecycle();
    if (cemetery) view->GetTransform()->SetParent(cemetery->GetTransform(), false);
    mLists[static_cast<size_t>(kind)].push_back(view);
}

void PuzzleObjectGOPool::Keep(Kind kind, size_t most) {
    auto& waiting = mLists[static_cast<size_t>(kind)];
    // Entries whose view is already destroyed count towards the limit too, and are just dropped.
    for (; waiting.size() > most; waiting.pop_back())
        if (waiting.back()) Destroy(waiting.back()->GetSceneObject());
}
