#pragma once

#include "island/designs/SelectBuildingHorizontalScrollViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The list entry for a design, with its picture and its price.
class ObjectSelectUISelector : public TableViewCellBase<SelectBuildingHorizontalScrollViewData> {
public:
    using Row = SelectBuildingHorizontalScrollViewData;

    void UpdateItemData(const Shared<Row>& row) override;

private:
    void OnClickedSelect() { m_Row->OnClickSelect(m_Row->Info->choiceid); }
    void ShowPicture();

    Ref<Image> ImageItem, IconBuyCostType;
    Ref<Label> TextName, TextBuyCost;
    Ref<SceneObject> BlockBuy, BlockOwned, Selected;
    Ref<SceneObject> TutorialParent; // parent of a hand that points at the design in a lesson
    Shared<Row> m_Row;
    DESCRIBED(ObjectSelectUISelector);
};
