#pragma once

#include "ui/lists/TableViewController.h"

namespace engine {
class Image;
class Label;
} // namespace engine
namespace tavro_App_API {
struct HonorReward;
}

// A kind of medal, and how many of them the player has.
struct UnitMedalHorizontalViewData {
    int32_t id = -1, num = -1;
};

class UnitMedalController : public TableViewCellBase<UnitMedalHorizontalViewData> {
public:
    void UpdateItemData(const Shared<UnitMedalHorizontalViewData>& row) override;

private:
    void OnClicked(); // explains what the medal was given for

    Ref<Image> Icon;
    Ref<Label> TextNum;
    Shared<UnitMedalHorizontalViewData> Data;
    DESCRIBED(UnitMedalController);
};

// A row with a player's medals.
class UnitMedalHorizontalViewController : public HorizontalViewController<UnitMedalHorizontalViewData> {
public:
    void Show(const List<tavro_App_API::HonorReward>& medals); // sorted by their numbers
    DESCRIBED(UnitMedalHorizontalViewController);
};
