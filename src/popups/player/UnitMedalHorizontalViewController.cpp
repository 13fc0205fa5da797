/*
 * Turns a server's list of rewards into a scrolling row of medals. Show filters and sorts them
 * into row data, and each cell receives its row through UpdateItemData. A cell keeps that row,
 * both to recognize icons that arrive late and to open the right description on a click.
 */
#include "popups/player/UnitMedalHorizontalViewController.h"

#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/player/MedalDescriptionPopup.h"
#include "server/records/FriendRecords.h"

COMPONENT(UnitMedalController, FIELD(Icon), FIELD(TextNum), OPERATION(OnClicked));
COMPONENT(UnitMedalHorizontalViewController, BASE(ViewBaseController));

void UnitMedalController::UpdateItemData(const Shared<UnitMedalHorizontalViewData>& row) {
    Data = row;
    TextNum->SetText(ToText(row->num));
    // Stays hidden until the new icon arrives, so that a reused cell doesn't show the previous
    // medal's picture with the new number.
    Icon->SetEnabled(false);
    const auto show = [this, row](const Shared<Sprite>& icon) {
        if (row != Data) return; // the cell shows another medal by now
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(row->id, {this, show});
}

void UnitMedalController::OnClicked() {
    if (Data) StartTask(this, MedalDescriptionPopup::Show(Data->id));
}

void UnitMedalHorizontalViewController::Show(const List<tavro_App_API::HonorReward>& medals) {
    ClearData();
    // Drops rewards that aren't medals or whose amount isn't positive: medals with amounts 3, 0
    // and 1 give two cells.
    for (const auto& medal : medals)
        if (ItemHelper::IsHonorRewardItem(medal.HonorID) && medal.Amount > 0)
            AddData(New<UnitMedalHorizontalViewData>(medal.HonorID, medal.Amount));
    // Must come before UpdateView, which displays the rows in their present order.
    GetItemListData().Sort([](const Row& a, const Row& b) { return a->id < b->id; });
    UpdateView();
    ResetScrollPosition(0); // the last player's row may have been scrolled
}
