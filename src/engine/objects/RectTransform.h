#pragma once

#include "engine/objects/Transform.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"

namespace engine {

// A rectangle that hangs on its parent's: size = parent size * (anchor maximum - anchor minimum) + size delta.
// Changing only the anchors or the pivot therefore moves or resizes it.
class RectTransform : public Transform {
public:
    Vector2 AnchorMin() const { return m_AnchorMin; }
    void SetAnchorMin(Vector2 anchor) { Change(m_AnchorMin, anchor); }
    Vector2 AnchorMax() const { return m_AnchorMax; }
    void SetAnchorMax(Vector2 anchor) { Change(m_AnchorMax, anchor); }
    Vector2 Pivot() const { return m_Pivot; }
    void SetPivot(Vector2 pivot) { Change(m_Pivot, pivot); }
    Vector2 SizeDelta() const { return m_SizeDelta; }
    void SetSizeDelta(Vector2 size) { Change(m_SizeDelta, size); }
    // From the anchors' point to the pivot.
    Vector2 AnchoredPosition() const { return m_AnchoredPosition; }
    void SetAnchoredPosition(Vector2 position) { Change(m_AnchoredPosition, position); }

    // The distances of the corners from the anchors.
    Vector2 OffsetMin() const;
    void SetOffsetMin(Vector2 offset);
    Vector2 OffsetMax() const;
    void SetOffsetMax(Vector2 offset);

    Vector2 Size() const;
    // In local space: the pivot is the origin.
    Rect GetRect() const;

    Vector3 LocalPosition() const override;
    void SetLocalPosition(Vector3 position) override;

private:
    DESCRIBED(RectTransform);

    void Change(Vector2& part, Vector2 value) {
        part = value;
        Moved();
    }
    // Where the anchors and the pivot meet, seen from the parent's pivot.
    Vector2 AnchorPoint() const;

    Vector2 m_AnchorMin{0.5f, 0.5f};
    Vector2 m_AnchorMax{0.5f, 0.5f};
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector2 m_SizeDelta{100, 100};
    Vector2 m_AnchoredPosition{0, 0};
};

} // namespace engine
