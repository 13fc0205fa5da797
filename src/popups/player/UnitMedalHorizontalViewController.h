#pragma once

#include "ui/lists/TableViewController.h"

namespace engine {
class Image;
class Label;
} // namespace engine
namespace tavro_App_API {
struct HonorReward;
}

// A medal, and how many of them a player has.
struct UnitMedalHorizontalViewData {
    int32_t id = -1, num = -1;
};

class UnitMedalController : public TableViewCellBase<UnitMedalHorizontalViewData> {
public:
    void UpdateItemData(const Shared<UnitMedalHorizontalViewData>& row) override;

private:
    void OnClicked(); // tells what it was given for

    Ref<Image> Icon;
    Ref<Label> TextNum;
    Shared<UnitMedalHorizontalViewData> Data;
    DESCRIBED(UnitMedalController);
};

// The medals of a player, side by side.
class UnitMedalHorizontalViewController : public HorizontalViewController<UnitMedalHorizontalViewData> {
public:
    void Show(const List<tavro_App_API::HonorReward>& medals); // in the order of their numbers
    DESCRIBED(UnitMedalHorizontalViewController);
};
