#pragma once

#include "engine/ui/LayoutItem.h"
#include "engine/values/Vector2.h"

namespace engine {

// Sets sizes for layout groups, which override those of the graphics on its object. Negative values are ignored.
class LayoutElement : public LayoutItem {
public:
    void SetMinSize(Vector2 size) { Set(m_MinSize, size); }
    void SetPreferredSize(Vector2 size) { Set(m_PreferredSize, size); }
    // The object's share of the remaining room.
    void SetFlexibleSize(Vector2 size) { Set(m_FlexibleSize, size); }
    // If true, layout groups don't move the object.
    bool IgnoresLayout() const { return m_IgnoresLayout; }
    void SetIgnoresLayout(bool ignores) { Set(m_IgnoresLayout, ignores); }

    LayoutSize Measure(Axis axis) const override;

private:
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = value;
        MeasureChanged();
    }

    Vector2 m_MinSize{-1, -1};
    Vector2 m_PreferredSize{-1, -1};
    Vector2 m_FlexibleSize{-1, -1};
    bool m_IgnoresLayout = false;

    DESCRIBED(LayoutElement);
};

} // namespace engine
