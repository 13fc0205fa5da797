#pragma once

#include "island/designs/SelectBuildingHorizontalScrollViewData.h"
#include "ui/lists/TableViewController.h"

class CockpitHeader;

// The designs of a building, side by side.
class SelectBuildingHorizontalScrollViewController
    : public HorizontalViewController<SelectBuildingHorizontalScrollViewData> {
public:
    using Row = SelectBuildingHorizontalScrollViewData;

    // Shows these designs, and above them how much the player has of everything that they cost.
    void Fill(const IslandSelectBuildingData::Infos& designs, const Callback<int32_t>& onSelect);
    // Marks the design with this number; -1 marks none.
    void Select(int32_t choiceId);
    Shared<Row> Selected(); // null if none is selected

private:
    Ref<CockpitHeader> NormalHeader;
    DESCRIBED(SelectBuildingHorizontalScrollViewController);
};
