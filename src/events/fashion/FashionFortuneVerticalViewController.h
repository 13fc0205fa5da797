#pragma once

#include "engine/tween/Tween.h"
#include "events/fashion/FashionFortuneVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The list of the attic's shelves, with the highest grade at the top.
class FashionFortuneVerticalViewController : public VerticalViewController<FashionFortuneVerticalViewDatas> {
public:
    // Scrolls a shelf to a place slightly below the upper edge. A touch stops the movement.
    void SetScrollPosition(int32_t index, float duration);

    void OnUpdate() override;

protected:
    void AfterVisibleRectCalcCalBack() override;

private:
    Tween m_Scrolling;
    DESCRIBED(FashionFortuneVerticalViewController);
};
