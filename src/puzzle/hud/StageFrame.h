#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

// Covers the canvas, in units by which the displays on it suit the window.
class StageFrame : public Component {
public:
    void OnAwake() override { Fit(); }
    void OnLateUpdate() override { Fit(); }
    bool IsTall() const { return m_IsTall; }
    void Adopt(const Ref<SceneObject>& late) const; // what has come since lies where it belongs, too

private:
    void Fit();

    Vector2 Tall;     // what a tall window has room for at least; as much as a board leaves free until it is set
    Vector2 m_Canvas; // that it fits
    bool m_IsTall = false;
    DESCRIBED(StageFrame);
};

// Where a display lies in tall windows. In others its rectangle is what it was made with.
class TallPlace : public Component {
public:
    void Take(bool isTall);

private:
    struct Place {
        Vector2 AnchorMin, AnchorMax, Position, Size;
        float Scale = 1;
    };
    Place m_Wide;
    bool m_IsTall = false;
    Vector2 Anchor{0.5f, 0.5f}, Position, Size; // of size 0, it keeps its own
    float Scale = 1;
    DESCRIBED(TallPlace);
};
