#include "island/designs/SelectBuildingHorizontalScrollViewController.h"

COMPONENT(SelectBuildingHorizontalScrollViewController, BASE(ViewBaseController));

void SelectBuildingHorizontalScrollViewController::Select(int32_t choiceId) {
    SetSelect([=](const Row& row) { return row.Info->choiceid == choiceId; });
}

Shared<SelectBuildingHorizontalScrollViewData> SelectBuildingHorizontalScrollViewController::Selected() {
    const auto* found = GetItemListData().Find([](const Shared<Row>& row) { return row->IsSelect; });
    return found ? *found : nullptr;
}
