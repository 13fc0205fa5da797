#pragma once

#include "engine/ui/ScrollView.h"

// A list in another one that scrolls the other way. The first movement decides which of them has the drag.
class ScrollViewChildScrollRect : public engine::ScrollView {
public:
    Ref<engine::ScrollView> ParentScrollRect;

    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;

private:
    enum class Owner : uint8_t { Unknown, Mine, Parent };
    Owner m_Owner = Owner::Unknown;
    DESCRIBED(ScrollViewChildScrollRect);
};
