#pragma once

#include "engine/ui/PointerEvent.h"

namespace engine {

// Interfaces for components that handle touches of their object:
//     class Wheel : public Component, public DragHandler { void OnDrag(PointerEvent& event) override; ... };
// An event goes to the touched object, or else to the nearest object above it that implements the interface.

class PressHandler {
public:
    virtual void OnPointerDown(PointerEvent& /*event*/) {}
    // Called even if the finger has left the object. Also called when a drag of an object above this one begins.
    virtual void OnPointerUp(PointerEvent& /*event*/) {}
};

// Called after a press and a release on the same object.
class ClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

class DragHandler {
public:
    // Called for a press that may become a drag.
    virtual void OnPotentialDrag(PointerEvent& /*event*/) {}
    virtual void OnBeginDrag(PointerEvent& /*event*/) {}
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent& /*event*/) {}
};

// Called when the finger enters the object, moves on it and leaves it. All objects above the touched one are called,
// too.
class HoverHandler {
public:
    virtual void OnPointerEnter(PointerEvent& /*event*/) {}
    virtual void OnPointerMove(PointerEvent& /*event*/) {}
    virtual void OnPointerExit(PointerEvent& /*event*/) {}
};

// Called when the object is selected, and when another one is selected instead.
class SelectHandler {
public:
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

} // namespace engine
