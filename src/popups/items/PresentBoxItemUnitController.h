#pragma once

#include "popups/items/RewardUnit.h"
#include "puzzle/results/WinEntries.h"
#include "ui/lists/TableViewController.h"

// An item of a present, with a badge for clothes, companions and buildings.
class PresentBoxItemUnitController : public RewardUnit {
public:
    // If the present needs a newer version of the game, the item is shown as unknown. The version is -1 for items that
    // the player has got already.
    void SetItem(int32_t itemId, int32_t num, WinEntry::ItemType type, int32_t version = -1);

private:
    // The badges; null if the template has none.
    Ref<SceneObject> mEquipIconParent, mMewkinIconParent, mBuildingIconParent;
    DESCRIBED(PresentBoxItemUnitController);
};

// A row in the list of all items that the player has just got.
struct GetItemAllVerticalViewData {
    WinEntry Data;
};

class GetItemAllVerticalViewCell : public TableViewCellBase<GetItemAllVerticalViewData> {
public:
    void UpdateItemData(const Shared<GetItemAllVerticalViewData>& row) override;

private:
    Ref<PresentBoxItemUnitController> Controller;
    DESCRIBED(GetItemAllVerticalViewCell);
};

class GetItemAllVerticalViewController : public VerticalViewController<GetItemAllVerticalViewData> {
    DESCRIBED(GetItemAllVerticalViewController);
};
