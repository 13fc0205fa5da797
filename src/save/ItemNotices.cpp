/*
 * Files a notice under its item id if the building table knows that item.
 */
#include "design/DesignTables.h"
#include "design/IslandSelectBuildingData.h"
#include "save/Item.h"

// New designs for the heroine's buildings.
namespace Data::User {

void Item::AddNoticeMirelBuildingDict(const Shared<NoticeMirelBuildingData>& data) {
    const Shared<IslandSelectBuildingData> table = GetTables().IslandSelectBuildingMasterData;
    // Without a table the id can't be checked, and the notice is accepted.
    if (!table || table->GetInfoFromMasterId(data->ItemId)) NoticeMirelBuildingDict.TryAdd(data->ItemId, data);
}

} // namespace Data::User
