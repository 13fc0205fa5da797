#pragma once

#include "core/Prelude.h"
#include "core/define/Puzzle.h"
#include "engine/objects/Component.h"

namespace engine {
class SpriteRenderer;
}

// The sign over a generator of special pieces. It shows up to three of their kinds.
class PuzzleObjectGOSpplyBox : public Component {
public:
    void Setup(const List<Define::Puzzle::PO_KIND>& kinds);

private:
    Ref<SpriteRenderer> Icon1, Icon2, Icon3;
    DESCRIBED(PuzzleObjectGOSpplyBox);
};
