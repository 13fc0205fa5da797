#pragma once

#include "design/DesignTable.h"

// The number of choices at each step of the island. Not used.
struct IslandObjectSelectionData : DesignTable<IslandObjectSelectionData> {
    struct SelectionData {
        int32_t progressid = 0;
        int32_t selectionnum = 0;
        List<int32_t> costpaidselectionlist;
        DESCRIBED(SelectionData);
    };

    int32_t version = 0;
    List<Shared<SelectionData>> selectionlist = List<Shared<SelectionData>>::Empty();

    Shared<SelectionData> GetSelectionData(int32_t progressId) const;
    DESCRIBED(IslandObjectSelectionData);
};
