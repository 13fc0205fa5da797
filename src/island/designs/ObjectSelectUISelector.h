#pragma once

#include "island/designs/SelectBuildingHorizontalScrollViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A design with its picture and what it costs.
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
    Ref<SceneObject> TutorialParent; // a hand that points at it
    Shared<Row> m_Row;
    DESCRIBED(ObjectSelectUISelector);
};
