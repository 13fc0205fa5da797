#pragma once

#include "engine/ui/PointerEvent.h"

namespace engine {

// What a component takes on to hear of fingers on its object:
//     class Wheel : public Component, public DragHandler { void OnDrag(PointerEvent& event) override; ... };
// An event goes to the touched object or, when nothing there takes on its kind, to the next one above that does.

class PressHandler {
public:
    virtual void OnPointerDown(PointerEvent& /*event*/) {}
    // Also when the finger has left the object, or has begun to drag one further out.
    virtual void OnPointerUp(PointerEvent& /*event*/) {}
};

// A press and a release on the same object, whatever the press did.
class ClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

class DragHandler {
public:
    // A press that may become a drag.
    virtual void OnPotentialDrag(PointerEvent& /*event*/) {}
    virtual void OnBeginDrag(PointerEvent& /*event*/) {}
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent& /*event*/) {}
};

// The finger comes onto the object, moves there and leaves it. All objects above the touched one hear of it too.
class HoverHandler {
public:
    virtual void OnPointerEnter(PointerEvent& /*event*/) {}
    virtual void OnPointerMove(PointerEvent& /*event*/) {}
    virtual void OnPointerExit(PointerEvent& /*event*/) {}
};

// The object becomes the selected one, or another one takes its place.
class SelectHandler {
public:
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

} // namespace engine
