#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SpriteRenderer;
}

// The token of an event on a coloured piece.
class PuzzleTokenBase : public Component {
public:
    void Init(int32_t itemId); // whose icon it shows

private:
    Ref<SpriteRenderer> m_Icon;
    DESCRIBED(PuzzleTokenBase);
};
