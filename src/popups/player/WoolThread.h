#pragma once

#include "core/Prelude.h"
#include "engine/ui/Graphic.h"

namespace engine {
class Sprite;
}
class FriendListVerticalViewController;

// A thread from the photograph to the row of the player that it shows, or to the edge of the list if the row is out of
// sight. When another player is selected, the thread jumps over.
class WoolThread : public engine::Graphic {
public:
    void OnUpdate() override;
    void Draw(engine::DrawList& list) override;

private:
    Nullable<Vector2> FindEnd() const;
    bool IsBeside() const;

    Ref<Transform> Photo; // the thread starts at its pin
    Ref<FriendListVerticalViewController> Players;
    Shared<engine::Sprite> Piece; // a texture of a straight thread
    int32_t m_Row = -1;
    Vector2 m_From, m_End; // the previous and the current end
    float m_Way = 1;       // progress of the jump, from 0 to 1
    bool m_IsShown = false;
    DESCRIBED(WoolThread);
};
