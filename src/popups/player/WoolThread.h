#pragma once

#include "core/Prelude.h"
#include "engine/ui/Graphic.h"

namespace engine {
class Sprite;
}
class FriendListVerticalViewController;

// Leads from a photograph to the row of whom it shows, as long as the row is in sight, and else to the edge of the
// list. It whips over to another one.
class WoolThread : public engine::Graphic {
public:
    void OnUpdate() override;
    void Draw(engine::DrawList& list) override;

private:
    Nullable<Vector2> FindEnd() const;
    bool IsBeside() const;

    Ref<Transform> Photo; // its pin
    Ref<FriendListVerticalViewController> Players;
    Shared<engine::Sprite> Piece; // of a straight thread
    int32_t m_Row = -1;
    Vector2 m_From, m_End; // where it lay before, and where it lies
    float m_Way = 1;       // the part of the way between rows that is behind it
    bool m_IsShown = false;
    DESCRIBED(WoolThread);
};
