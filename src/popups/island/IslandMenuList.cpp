/*
 * Draws the cells of the menu's list. UpdateItemData can be called again for the same row, for
 * instance to refresh its marks, and then leaves the icon alone.
 */
#include "popups/island/IslandMenuList.h"

#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(IslandMenuList, BASE(ViewBaseController));
COMPONENT(IslandMenuCell, FIELD(Icon), FIELD(TextNum), FIELD(Selected), FIELD(Notice), OPERATION(OnClicked));

void IslandMenuCell::UpdateItemData(const Shared<IslandMenuRow>& row) {
    const bool isOther = std::exchange(m_Row, row) != row;
    // A negative number means that the row has none; 0 is still shown.
    TextNum->SetText(row->Num < 0 ? Text("") : Format("{0}", row->Num));
    Selected->SetActive(row->IsSelect);
    Notice->SetActive(row->IsNew);
    Icon->SetColor(row->IsOpen ? Color(1, 1, 1) : Shadow);
    if (!isOther) return;
    // Hides the former row's icon until the new one has arrived.
    Icon->SetEnabled(false);
    const auto show = [this, row](const Shared<Sprite>& icon) {
        if (row != m_Row) return; // the cell was reused for another row meanwhile
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(row->Icon, {this, show});
}
