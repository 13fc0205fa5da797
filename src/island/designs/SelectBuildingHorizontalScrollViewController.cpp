/*
 * Builds a row for each design and shows in the header what is needed for those still to be
 * bought. Fill throws away the old rows, and new ones start unselected, so a selection has to be
 * made again after it. Selected finds the mark by searching the rows.
 */
#include "island/designs/SelectBuildingHorizontalScrollViewController.h"

#include "island/designs/IslandEditModeData.h"
#include "ui/header/CockpitHeader.h"

COMPONENT(SelectBuildingHorizontalScrollViewController, BASE(ViewBaseController), FIELD(NormalHeader));

void SelectBuildingHorizontalScrollViewController::Fill(const IslandSelectBuildingData::Infos& designs,
                                                        const Callback<int32_t>& onSelect) {
    List<int32_t> materials = List<int32_t>::Empty();
    bool costsJewels = false;
    NormalHeader->AllHideMaterialNumArea();
    ClearData();
    for (const auto& design : designs) {
        const auto row = New<Row>();
        row->Info = design;
        row->OnClickSelect = onSelect;
        AddData(row);
        if (design->cost < 1 || IslandEditModeData::IsOwned(*design)) continue;
        costsJewels |= design->IsCostJewel();
        // Jewels have a display of their own, and a material gets one area however many designs
        // cost it: costtypes 5, 5 and 7 add two.
        if (design->IsCostJewel() || materials.Contains(design->costtype)) continue;
        materials.Add(design->costtype);
        NormalHeader->AddShowMaterialNumArea(design->costtype, false);
    }
    NormalHeader->ShowJewels(costsJewels);
    UpdateView();
}

void SelectBuildingHorizontalScrollViewController::Select(int32_t choiceId) {
    SetSelect([=](const Row& row) { return row.Info->choiceid == choiceId; });
}

Shared<SelectBuildingHorizontalScrollViewData> SelectBuildingHorizontalScrollViewController::Selected() {
    const auto* found = GetItemListData().Find([](const Shared<Row>& row) { return row->IsSelect; });
    return found ? *found : nullptr;
}
