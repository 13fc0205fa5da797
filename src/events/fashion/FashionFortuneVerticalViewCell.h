#pragma once

#include "events/fashion/FashionFortuneVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class FashionFortuneUnitController;

// A shelf with three boxes. A locked shelf has cobwebs until the player finds its key.
class FashionFortuneVerticalViewCell : public TableViewCellBase<FashionFortuneVerticalViewDatas> {
public:
    void UpdateItemData(const Shared<FashionFortuneVerticalViewDatas>& row) override;
    void OnUpdate() override;

private:
    bool IsLocked() const;

    List<Ref<FashionFortuneUnitController>> Controllers; // right, centre, left
    Ref<Label> Grade;
    Ref<CanvasGroup> Locked;
    Shared<FashionFortuneVerticalViewDatas> m_Row;
    DESCRIBED(FashionFortuneVerticalViewCell);
};
