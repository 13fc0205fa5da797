#pragma once

#include "island/designs/SelectBuildingHorizontalScrollViewData.h"
#include "ui/lists/TableViewController.h"

// The designs of a building, side by side.
class SelectBuildingHorizontalScrollViewController
    : public HorizontalViewController<SelectBuildingHorizontalScrollViewData> {
public:
    using Row = SelectBuildingHorizontalScrollViewData;

    // Marks the design with this number; -1 marks none.
    void Select(int32_t choiceId);
    Shared<Row> Selected(); // or none

private:
    DESCRIBED(SelectBuildingHorizontalScrollViewController);
};
