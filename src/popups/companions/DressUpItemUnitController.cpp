/*
 * Draws one piece of clothing from its row, the save and the price table, and passes clicks on to
 * the row's callback. Setup runs again whenever the cell gets another row, so it sets or hides
 * each part anew. Icons arrive later through callbacks, which compare the row they were asked for
 * with the current one. Showing a piece as selected also ends its time as a new one, and this is
 * saved at once.
 */
#include "popups/companions/DressUpItemUnitController.h"

#include "assets/LocalizeManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/items/Item.h"
#include "shop/ClothesShop.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(DressUpItemUnitController, FIELD(ItemNameText), FIELD(CurrencyNumText), FIELD(IconImage), FIELD(IconMaterial),
          FIELD(BlockBuy), FIELD(BlockOwned), FIELD(Notice), FIELD(Selected), FIELD(BuyButton), FIELD(BookMarkOnButton),
          FIELD(BookMarkOffButton), FIELD(ItemButton), OPERATION(OnClickedIcon), OPERATION(OnClickedBuy),
          OPERATION(OnClickedMark), OPERATION(OnClickedUnmark));

using namespace Extensions;

void DressUpItemUnitController::Setup(const Shared<Row>& row) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const auto clothes = table ? table->GetMyMewkinClothesInfo(row->ClothesType, row->ItemId) : nullptr;
    // Without a table or a matching entry nothing changes, and the cell keeps its earlier row.
    if (!clothes) return;
    // Has to come before ShowIcon, which remembers the current row to recognize late icons.
    ItemData = row;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const bool isOwned = data->mItem->HasDressUpItem(row->ItemId), isSelected = row->IsSelect && !row->IsOnlyDisp;
    if (ItemNameText) ItemNameText->SetText(LocalizeManager::GetWording(clothes->itemnamekey));
    ShowIcon(IconImage, row->ItemId);
    // The currency is drawn as the icon of an item, and only needed while the piece can still be
    // bought.
    if (!isOwned) ShowIcon(IconMaterial, clothes->currencytype);
    CurrencyNumText->SetText(Format("{0}", clothes->price));
    const bool canPay = ClothesShop::CanPay(*clothes);
    // Brown if the player can pay, red if not. In the dialog the label keeps the colour it has.
    if (!row->IsOnlyDisp) CurrencyNumText->SetColor(canPay ? Color(0.42f, 0.26f, 0.15f) : Color(0.9f, 0.25f, 0.2f));
    const Ref<Image> plate = BlockBuy ? BlockBuy->GetComponent<Image>() : nullptr;
    // Only a selected piece that the player can pay for goes without the plate.
    if (plate) plate->SetEnabled(!isSelected || !canPay); // the plate would hide the button below the price

    SafeSetActive(BlockBuy, !isOwned && !row->IsOnlyDisp);
    SafeSetActive(BlockOwned, isOwned && !row->IsOnlyDisp);
    SafeSetActive(Selected, isSelected);
    SafeSetActive(BuyButton, isSelected && !isOwned);
    if (ItemButton) ItemButton->SetEnabled(!row->IsOnlyDisp);
    // Comes before the badge is set, so that IsNotice is asked after the change.
    if (isSelected) ClearNotice();
    SafeSetActive(Notice, !row->IsOnlyDisp && data->mDressUp->IsNotice(row->ItemId));
    const bool isMarked = data->mDressUp->BookMarkDressItemIdList.Contains(row->ItemId);
    // Only owned pieces can be marked. At most one of the two buttons shows, depending on whether
    // the item is in the bookmarks.
    const bool canMark = row->HasBookMark && isOwned && !row->IsOnlyDisp;
    SafeSetActive(BookMarkOnButton, canMark && isMarked);
    SafeSetActive(BookMarkOffButton, canMark && !isMarked);
}

// Ignores icons that arrive after the cell was reused for another row.
void DressUpItemUnitController::ShowIcon(const Ref<Image>& place, int32_t itemId) {
    if (!place) return;
    // Hides the picture of the previous row until the new one is there.
    place->SetEnabled(false);
    const auto show = [this, place, row = ItemData](const Shared<Sprite>& icon) {
        if (row != ItemData) return;
        place->SetSprite(icon);
        place->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(itemId, {this, show});
}

void DressUpItemUnitController::ClearNotice() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Redrawing a selected piece that isn't new neither saves nor tells the list again.
    if (!data->mDressUp->IsNotice(ItemData->ItemId)) return;
    data->mDressUp->ChangeNotice(ItemData->ItemId);
    data->SaveDressUpData(false, true);
    Tell(Row::Act::Noticed);
}
