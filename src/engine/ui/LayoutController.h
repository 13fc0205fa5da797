#pragma once

#include "engine/ui/LayoutItem.h"

namespace engine {

// The base class of components that set the size or position of their object or its children.
class LayoutController : public LayoutItem {
public:
    static constexpr uint8_t Roles = IsLayoutItem | IsLayoutController;

protected:
    friend class Layout;

    // Called in the first pass, for the innermost objects first.
    virtual void MeasureChildren(Axis /*axis*/) {}
    virtual void FitOwnSize(Axis /*axis*/) {}
    // Called in the second pass, for the outermost objects first.
    virtual void PlaceChildren(Axis /*axis*/) {}
};

} // namespace engine
