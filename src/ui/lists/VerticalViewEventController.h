#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

// Drops all drags on a scroll view or its bar while the owner is rebuilding the list.
class VerticalViewEventController : public engine::Component, public engine::DragHandler {
public:
    bool IsCancel = false;

    void OnBeginDrag(engine::PointerEvent& event) override { OnDrag(event); }
    void OnDrag(engine::PointerEvent& event) override {
        if (IsCancel) event.DragTarget = nullptr;
    }
    void OnEndDrag(engine::PointerEvent& /*event*/) override { IsCancel = false; }
    DESCRIBED(VerticalViewEventController);
};
