#pragma once

#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {

ENUM(Axis, int32_t, Horizontal = 0, Vertical);

// The size that something needs along one axis. The remaining room is divided in proportion to the flexible sizes.
struct LayoutSize {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;
};

// The base class of everything that affects the size of its object: graphics, layout groups and layout elements.
class LayoutItem : public Component {
public:
    static constexpr uint8_t Roles = IsLayoutItem;

    // The height is measured after the width has been set, so that a text can be wrapped.
    virtual LayoutSize Measure(Axis /*axis*/) const { return {}; }

protected:
    // Must be called when Measure would return a different result, so that the groups above are updated.
    void MeasureChanged();
};

} // namespace engine
