#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

// Covers the canvas, and scales the HUD on it to fit the window.
class StageFrame : public Component {
public:
    void OnAwake() override { Fit(); }
    void OnLateUpdate() override { Fit(); }
    bool IsTall() const { return m_IsTall; }
    void Adopt(const Ref<SceneObject>& late) const; // positions elements that were added later

private:
    void Fit();

    Vector2 Tall;     // the least size of the area in tall windows; if 0, what the board leaves free
    Vector2 m_Canvas; // the size of the canvas for which the frame was last fitted
    bool m_IsTall = false;
    DESCRIBED(StageFrame);
};

// The position of a HUD element in tall windows. In wide windows, the element keeps its original rectangle.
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
    Vector2 Anchor{0.5f, 0.5f}, Position, Size; // with size 0, the element keeps its original size
    float Scale = 1;
    DESCRIBED(TallPlace);
};
