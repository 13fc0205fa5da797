#pragma once

#include "engine/objects/Transform.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"

namespace engine {

// A rectangle that hangs on its parent's: size = parent size * (anchor maximum - anchor minimum) + size delta.
// Changing only the anchors or the pivot therefore moves or resizes it.
class RectTransform : public Transform {
public:
    static constexpr uint8_t Roles = IsRect;

    Vector2 AnchorMin() const { return m_AnchorMin; }
    void SetAnchorMin(Vector2 anchor) { ChangeSize(m_AnchorMin, anchor); }
    Vector2 AnchorMax() const { return m_AnchorMax; }
    void SetAnchorMax(Vector2 anchor) { ChangeSize(m_AnchorMax, anchor); }
    Vector2 Pivot() const { return m_Pivot; }
    void SetPivot(Vector2 pivot) { Change(m_Pivot, pivot); }
    Vector2 SizeDelta() const {
        BringUpToDate();
        return m_SizeDelta;
    }
    void SetSizeDelta(Vector2 size) { ChangeSize(m_SizeDelta, size); }
    // From the anchors' point to the pivot.
    Vector2 AnchoredPosition() const { return m_AnchoredPosition; }
    void SetAnchoredPosition(Vector2 position) { Change(m_AnchoredPosition, position); }

    // The distances of the corners from the anchors.
    Vector2 OffsetMin() const;
    void SetOffsetMin(Vector2 offset);
    Vector2 OffsetMax() const;
    void SetOffsetMax(Vector2 offset);

    // A layout that waits for its turn and has a say in it runs first.
    Vector2 Size() const {
        BringUpToDate();
        return PresentSize();
    }
    // Whatever the anchors are.
    void SetSize(Vector2 size);
    // In local space: the pivot is the origin.
    Rect GetRect() const;

    Vector3 LocalPosition() const override;
    void SetLocalPosition(Vector3 position) override;

    // For layouts: told of each rectangle that has another size, other children or other components.
    static inline void (*s_WhenChanged)(RectTransform& rect) = nullptr;
    // Set while layouts wait; called before a size is read.
    static inline void (*s_BringUpToDate)(const RectTransform& rect) = nullptr;

private:
    friend class Layout;
    friend class Transform;

    void Change(Vector2& part, Vector2 value);
    void ChangeSize(Vector2& part, Vector2 value);
    void Resized();
    void BringUpToDate() const {
        if (s_BringUpToDate) s_BringUpToDate(*this);
    }
    Vector2 PresentSize() const;
    RectTransform* ParentRect() const { return m_Parent ? m_Parent->AsRect() : nullptr; }
    // Where the anchors and the pivot meet, seen from the parent's pivot.
    Vector2 AnchorPoint() const;

    Vector2 m_AnchorMin{0.5f, 0.5f};
    Vector2 m_AnchorMax{0.5f, 0.5f};
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector2 m_SizeDelta{100, 100};
    Vector2 m_AnchoredPosition{0, 0};
    // Computed when somebody asks; while it does not hold, that of no child which hangs on it holds.
    mutable Vector2 m_Size;
    mutable bool m_SizeHolds = false;
    // Its own layout is what it should be; while it does not hold, those of the groups that it lies in don't either.
    bool m_LayoutHolds = true;

    DESCRIBED(RectTransform);
};

} // namespace engine
