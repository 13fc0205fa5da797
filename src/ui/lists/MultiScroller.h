#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

// Passes its drags on to all scroll views that contain it. If these are registered with each other as
// ExclusionScrollRects, only one of them moves.
class MultiScroller : public Component, public engine::DragHandler {
public:
    void OnStart() override;
    void OnBeginDrag(engine::PointerEvent& event) override { Tell(&DragHandler::OnBeginDrag, event); }
    void OnDrag(engine::PointerEvent& event) override { Tell(&DragHandler::OnDrag, event); }
    void OnEndDrag(engine::PointerEvent& event) override { Tell(&DragHandler::OnEndDrag, event); }

private:
    void Tell(void (engine::DragHandler::*act)(engine::PointerEvent& event), engine::PointerEvent& event) const;

    List<Ref<Component>> m_Around = List<Ref<Component>>::Empty();
    DESCRIBED(MultiScroller);
};
