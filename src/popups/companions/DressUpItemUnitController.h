#pragma once

#include "popups/companions/DressUpItemListVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class TavroButton;

// A piece of clothing with its price. Used as a cell of the wardrobe's list, and in the dialog that sells the piece.
class DressUpItemUnitController : public TableViewCellBase<DressUpItemListVerticalViewData> {
public:
    using Row = DressUpItemListVerticalViewData;

    void UpdateItemData(const Shared<Row>& row) override { Setup(row); }
    void Setup(const Shared<Row>& row);

private:
    void Tell(Row::Act act) {
        if (ItemData) ItemData->OnAct(ItemData->ItemId, act);
    }
    void OnClickedIcon() { Tell(Row::Act::Choose); }
    void OnClickedBuy() { Tell(Row::Act::Buy); }
    void OnClickedMark() { Tell(Row::Act::Mark); }
    void OnClickedUnmark() { Tell(Row::Act::Unmark); }
    void ClearNotice();
    void ShowIcon(const Ref<Image>& place, int32_t itemId);

    Shared<Row> ItemData;
    Ref<Label> ItemNameText, CurrencyNumText;
    Ref<Image> IconImage, IconMaterial;
    Ref<SceneObject> BlockBuy, BlockOwned, Notice, Selected, BuyButton, BookMarkOnButton, BookMarkOffButton;
    Ref<TavroButton> ItemButton;
    DESCRIBED(DressUpItemUnitController);
};
