#pragma once

#include "island/designs/SelectBuildingHorizontalScrollViewData.h"
#include "ui/lists/TableViewController.h"

class CockpitHeader;

// The designs of a building, side by side.
class SelectBuildingHorizontalScrollViewController
    : public HorizontalViewController<SelectBuildingHorizontalScrollViewData> {
public:
    using Row = SelectBuildingHorizontalScrollViewData;

    // Shows these, and over them how much the player has of what pays for those that are still to be bought.
    void Fill(const IslandSelectBuildingData::Infos& designs, const Callback<int32_t>& onSelect);
    // Marks the design with this number; -1 marks none.
    void Select(int32_t choiceId);
    Shared<Row> Selected(); // or none

private:
    Ref<CockpitHeader> NormalHeader;
    DESCRIBED(SelectBuildingHorizontalScrollViewController);
};
