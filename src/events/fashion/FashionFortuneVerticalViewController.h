#pragma once

#include "engine/tween/Tween.h"
#include "events/fashion/FashionFortuneVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The shelves of the attic, the highest grade above.
class FashionFortuneVerticalViewController : public VerticalViewController<FashionFortuneVerticalViewDatas> {
public:
    // Brings a shelf near the upper edge, a little below it. A finger on the list stops that.
    void SetScrollPosition(int32_t index, float duration);

    void OnUpdate() override;

protected:
    void AfterVisibleRectCalcCalBack() override;

private:
    Tween m_Scrolling;
    DESCRIBED(FashionFortuneVerticalViewController);
};
