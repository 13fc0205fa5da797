/*
 * Fills one entry of the list of losses with either an icon and a count, or a box for a power-up
 * level. Setup picks the form by the reason of the loss, then requests a picture by that reason
 * or, failing that, by the item. The picture comes through the callback from Taker, which keeps
 * the icon hidden until then.
 */
#include "popups/puzzle/UnitLostItemController.h"

#include "assets/ResManager.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/events/PowUpItemBox.h"
#include "popups/puzzle/LostRewards.h"

COMPONENT(UnitLostItemController, FIELD(Icon), FIELD(NumText), FIELD(PowUpBonus));

namespace {

using Define::Item::ItemDispType;

// Pictures for rewards that aren't items. All others have the icon of their item.
constexpr struct {
    ItemDispType Why;
    const char* Picture;
} Pictures[] = {
    {ItemDispType::BonusChance, "HudAtlas/reward_box_00"}, // the same box for every such prize
    {ItemDispType::SPRankingPoint, "HudAtlas/IconPointSPRanking"},
    {ItemDispType::EatingContestPoint, "PuzzleBoardAtlas/piece_color_orange"},
    {ItemDispType::MasterRankingPoint, "HudAtlas/icon_master_point"},
};

// Chances and clothes are shown without a number. For PowerUpBonus the number is a level, which
// the box displays instead. Any other loss of 3 reads "x3".
bool IsCounted(const LostReward& lost) {
    switch (lost.Why) {
        case ItemDispType::BonusChance:
        case ItemDispType::MewkinChance:
        case ItemDispType::EnvironmentBiologyChance:
        case ItemDispType::PowerUpBonus: return false;
        default: return !ItemHelper::IsDressUpItem(lost.ItemId);
    }
}

} // namespace

void UnitLostItemController::Setup(const LostReward& lost) {
    constexpr float Width = 130, BoxWidth = 250;
    const bool isLevel = lost.Why == ItemDispType::PowerUpBonus;
    const Ref<RectTransform> place = GetTransform()->AsRect();
    // Only the width changes, since the box for a level needs more room than an icon.
    place->SetSizeDelta({isLevel ? BoxWidth : Width, place->SizeDelta().y});
    PowUpBonus->GetSceneObject()->SetActive(isLevel);
    Icon->GetSceneObject()->SetActive(!isLevel);
    NumText->SetText(IsCounted(lost) ? "x" + ToText(lost.Num) : Text(""));
    // A level needs no icon, so no picture is requested for it.
    if (isLevel) return PowUpBonus->SetItemBox(lost.Num);

    // The search goes by reason, not by item, so a reason in the table wins over any ItemId.
    const auto* row = std::ranges::find(Pictures, lost.Why, [](const auto& each) { return each.Why; });
    if (row == std::end(Pictures)) return ItemHelper::GetIconSprite(lost.ItemId, Taker());
    ResManager::Instance()->AddressableLoadAsset<Sprite>(row->Picture, Taker(), ResManager::CachePriority::Scene);
}

Callback<Shared<Sprite>> UnitLostItemController::Taker() {
    // A unit can be set up again, and without this the previous picture would be visible until the
    // new one arrives.
    Icon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& picture) {
        Icon->SetSprite(picture);
        Icon->SetEnabled(true);
    };
    return {this, show};
}
