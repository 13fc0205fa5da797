/*
 * Draws a design in the list with its name, its price or owned mark, and its selection.
 * UpdateItemData keeps the given row in m_Row and loads pictures only when that row is another
 * object than before. Clicks and late pictures both go back to m_Row, so it has to be set before
 * either can happen.
 */
#include "island/designs/ObjectSelectUISelector.h"

#include "core/define/IslandTutorialData.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "save/UserData.h"
#include "save/player/Player.h"

COMPONENT(ObjectSelectUISelector, FIELD(ImageItem), FIELD(IconBuyCostType), FIELD(TextName), FIELD(TextBuyCost),
          FIELD(BlockBuy), FIELD(BlockOwned), FIELD(Selected), FIELD(TutorialParent), OPERATION(OnClickedSelect));

// True if a hand has to point at this design. The first ticket for a house pays for it, and the player hasn't used that
// yet.
static bool IsForFirstTicket(int32_t design) {
    using Id = Define::IslandTutorialData::Id;
    const auto& lessons = Data::UserData::Instance()->mPlayer->IslandTutorialFlag;
    return design == IslandDesigns::ForFirstTicket && lessons.IsOn(Id::MirelBuildingTicketGet2) &&
           !lessons.IsOn(Id::MirelBuildingTicketGet3);
}

void ObjectSelectUISelector::UpdateItemData(const Shared<Row>& row) {
    // The exchange stores the new row at once, because ShowPicture reads m_Row. The same row
    // again, say after a change of selection, keeps its pictures without a new load.
    const bool isOther = std::exchange(m_Row, row) != row;
    const ItemSale sale = IslandDesigns::SaleOf(*row->Info);
    // A design with cost 0 counts as owned here, so it shows BlockOwned.
    const bool costs = sale.Cost > 0 && !IslandEditModeData::IsOwned(*row->Info);
    if (isOther) ShowPicture();
    TextName->SetText(row->Info->LocalizedName());
    TextBuyCost->SetText(Format("{0}", sale.Cost));
    TextBuyCost->SetColor(sale.CanPay() ? Color(0.42f, 0.26f, 0.15f) : Color(0.9f, 0.25f, 0.2f));
    BlockBuy->SetActive(costs);
    BlockOwned->SetActive(!costs);
    Selected->SetActive(row->IsSelect);
    if (TutorialParent) TutorialParent->SetActive(costs && IsForFirstTicket(row->Info->id));
}

// Loads the pictures. One that arrives late may belong to another design, and is dropped.
void ObjectSelectUISelector::ShowPicture() {
    const auto load = [this](const Ref<Image>& place, int32_t item) {
        // Hidden first, or a reused entry would show the former design's picture while the new one
        // loads.
        place->SetEnabled(false);
        // The callback holds its own copy of the row, to compare with the one shown when the
        // picture arrives.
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
