#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SpriteRenderer;
}

// Shows an event token on a coloured piece.
class PuzzleTokenBase : public Component {
public:
    void Init(int32_t itemId); // the item whose icon is shown

private:
    Ref<SpriteRenderer> m_Icon;
    DESCRIBED(PuzzleTokenBase);
};
