#pragma once

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "engine/objects/Ref.h"

#include <vector>

namespace engine {
class SceneObject;
}

class PuzzleObjectGO;

// A pool of views, by template. They are children of an object that is always inactive.
class PuzzleObjectGOPool {
public:
    using Kind = Define::Puzzle::PO_TEMPLATE_KIND;

    // Returns the view that was put back last, or null.
    Ref<PuzzleObjectGO> Get(Kind kind);
    void Set(Kind kind, const Ref<PuzzleObjectGO>& view, const Ref<engine::SceneObject>& cemetery);
    void Keep(Kind kind, size_t most); // frees all views of this kind but this number

private:
    std::vector<Ref<PuzzleObjectGO>> mLists[static_cast<size_t>(Kind::NUM)];
};
