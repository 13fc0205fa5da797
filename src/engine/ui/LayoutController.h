#pragma once

#include "engine/ui/LayoutItem.h"

namespace engine {

// Base of what gives sizes or places to its object or to the children.
class LayoutController : public LayoutItem {
public:
    static constexpr uint8_t Roles = IsLayoutItem | IsLayoutController;

protected:
    friend class Layout;

    // First for the innermost objects.
    virtual void MeasureChildren(Axis /*axis*/) {}
    virtual void FitOwnSize(Axis /*axis*/) {}
    // Then for the outermost ones first.
    virtual void PlaceChildren(Axis /*axis*/) {}
};

} // namespace engine
