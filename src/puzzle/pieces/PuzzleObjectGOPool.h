#pragma once

#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "engine/objects/Ref.h"

#include <vector>

namespace engine {
class SceneObject;
}

class PuzzleObjectGO;

// Views that wait for their next piece, by template. They lie below an object that is never active.
class PuzzleObjectGOPool {
public:
    using Kind = Define::Puzzle::PO_TEMPLATE_KIND;

    // The one that came back last, or none.
    Ref<PuzzleObjectGO> Get(Kind kind);
    void Set(Kind kind, const Ref<PuzzleObjectGO>& view, const Ref<engine::SceneObject>& cemetery);
    void Keep(Kind kind, size_t most); // and frees the others that wait

private:
    std::vector<Ref<PuzzleObjectGO>> mLists[static_cast<size_t>(Kind::NUM)];
};
