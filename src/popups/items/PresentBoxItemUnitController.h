#pragma once

#include "popups/items/RewardUnit.h"
#include "puzzle/results/WinEntries.h"
#include "ui/lists/TableViewController.h"

// An item of a present, with a mark for what is worn, built or lives on the island.
class PresentBoxItemUnitController : public RewardUnit {
public:
    // A present for a newer game shows nothing of what it holds. The version is -1 for what the player has already.
    void SetItem(int32_t itemId, int32_t num, WinEntry::ItemType type, int32_t version = -1);

private:
    Ref<SceneObject> mEquipIconParent, mMewkinIconParent, mBuildingIconParent; // a template may have none
    DESCRIBED(PresentBoxItemUnitController);
};

// All that the player has just got.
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
