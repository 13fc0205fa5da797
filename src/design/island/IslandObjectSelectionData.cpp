/*
 * Describes the table of choices and finds the row of a step by progressid; costpaidselectionlist
 * has the outside name "costpaidselection", so the two must not be mixed up.
 */
#include "design/island/IslandObjectSelectionData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(IslandObjectSelectionData::SelectionData, FIELD(progressid), FIELD(selectionnum),
         FIELD_AS(costpaidselectionlist, "costpaidselection"));
DESCRIBE(IslandObjectSelectionData, FIELD(version), FIELD(selectionlist));

Shared<IslandObjectSelectionData::SelectionData> IslandObjectSelectionData::GetSelectionData(int32_t progressId) const {
    return Data::Master::FindBy(&SelectionData::progressid, selectionlist, progressId);
}
