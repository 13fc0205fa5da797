#pragma once

#include "engine/objects/Transform.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"

namespace engine {

// A rectangle that is anchored to its parent's rectangle: size = parent size * (anchor maximum - anchor minimum) + size
// delta. Changing only the anchors or the pivot therefore moves or resizes it.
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
    // The vector from the anchor point to the pivot.
    Vector2 AnchoredPosition() const { return m_AnchoredPosition; }
    void SetAnchoredPosition(Vector2 position) { Change(m_AnchoredPosition, position); }

    // The distance of the lower left corner from the lower left anchor.
    Vector2 OffsetMin() const;
    void SetOffsetMin(Vector2 offset);
    Vector2 OffsetMax() const;
    void SetOffsetMax(Vector2 offset);

    // The current size. If pending layouts affect it, they run first.
    Vector2 Size() const {
        BringUpToDate();
        return PresentSize();
    }
    // Sets the size, whatever the anchors are.
    void SetSize(Vector2 size);
    // The rectangle in local coordinates, with the pivot as the origin.
    Rect GetRect() const;

    Vector3 LocalPosition() const override;
    void SetLocalPosition(Vector3 position) override;

    // Called when the size, the children or the components of a rectangle have changed. Used by layouts.
    static inline void (*s_WhenChanged)(RectTransform& rect) = nullptr;
    // Set while layouts are pending. Called before a size is read.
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
    // The point to which AnchoredPosition is relative, seen from the parent's pivot.
    Vector2 AnchorPoint() const;

    Vector2 m_AnchorMin{0.5f, 0.5f};
    Vector2 m_AnchorMax{0.5f, 0.5f};
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector2 m_SizeDelta{100, 100};
    Vector2 m_AnchoredPosition{0, 0};
    // Cached. If it is outdated, so are the sizes of all children that depend on it.
    mutable Vector2 m_Size;
    mutable bool m_SizeHolds = false;
    // False if the layout of this rectangle is pending. Then the groups above it are pending, too.
    bool m_LayoutHolds = true;

    DESCRIBED(RectTransform);
};

} // namespace engine
