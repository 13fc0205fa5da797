#pragma once

#include "engine/ui/ScrollView.h"

// A scroll view inside of one that scrolls in the other direction. The first movement of a drag decides which of the
// two gets it.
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
