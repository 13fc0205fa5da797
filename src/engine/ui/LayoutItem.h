#pragma once

#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {

ENUM(Axis, int32_t, Horizontal = 0, Vertical);

// How much room something wants along one axis. What is left over is shared out by the flexible sizes.
struct LayoutSize {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;
};

// Base of all that has a say in how large its object should be: graphics, layout groups and layout elements.
class LayoutItem : public Component {
public:
    static constexpr uint8_t Roles = IsLayoutItem;

    // Heights are asked for when the width stands, so that a text knows its lines.
    virtual LayoutSize Measure(Axis /*axis*/) const { return {}; }

protected:
    // To be called when Measure would give another answer: the groups above lay out anew.
    void MeasureChanged();
};

} // namespace engine
