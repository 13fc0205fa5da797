#include "island/designs/ObjectSelectUISelector.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"

COMPONENT(ObjectSelectUISelector, FIELD(ImageItem), FIELD(IconBuyCostType), FIELD(TextName), FIELD(TextBuyCost),
          FIELD(BlockBuy), FIELD(BlockOwned), FIELD(Selected), OPERATION(OnClickedSelect));

void ObjectSelectUISelector::UpdateItemData(const Shared<Row>& row) {
    const bool isOther = std::exchange(m_Row, row) != row;
    const ItemSale sale = IslandDesigns::SaleOf(*row->Info);
    const bool costs = sale.Cost > 0 && !IslandEditModeData::IsOwned(*row->Info);
    if (isOther) ShowPicture();
    TextName->SetText(row->Info->LocalizedName());
    TextBuyCost->SetText(Format("{0}", sale.Cost));
    TextBuyCost->SetColor(sale.CanPay() ? Color(0.42f, 0.26f, 0.15f) : Color(0.9f, 0.25f, 0.2f));
    BlockBuy->SetActive(costs);
    BlockOwned->SetActive(!costs);
    Selected->SetActive(row->IsSelect);
}

// One that arrives late may belong to another design.
void ObjectSelectUISelector::ShowPicture() {
    const auto load = [this](const Ref<Image>& place, int32_t item) {
        place->SetEnabled(false);
        const auto show = [this, place, row = m_Row](const Shared<Sprite>& picture) {
            if (row != m_Row) return;
            place->SetSprite(picture);
            place->SetEnabled(true);
        };
        ItemHelper::GetIconSprite(item, {this, show});
    };
    load(ImageItem, m_Row->Info->id);
    if (m_Row->Info->cost > 0) load(IconBuyCostType, m_Row->Info->costtype);
}
