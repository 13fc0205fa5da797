/*
 * Describes the table of materials, resolves their texts and finds them by id. Initialize must run
 * once infolist is filled, because GetTapEventReward reads only InfoDic.
 */
#include "design/island/IslandMaterialData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"

DESCRIBE(IslandMaterialData::Info, FIELD(id), FIELD(namekey), FIELD(detailkey), FIELD(piececolorid));
DESCRIBE(IslandMaterialData, FIELD(version), FIELD(infolist));

Text IslandMaterialData::Info::LocalizedName() const { return TextHooks::GetWording(namekey); }
Text IslandMaterialData::Info::LocalizedDetail() const { return TextHooks::GetWording(detailkey); }

void IslandMaterialData::Initialize() { InfoDic = Data::Master::IndexBy(&Info::id, infolist); }

// Searches infolist itself, so it also works before Initialize; an unknown id gives null.
Shared<IslandMaterialData::Info> IslandMaterialData::GetData(int32_t id) const {
    const Shared<Info>* found = infolist.Find([id](const Shared<Info>& info) { return info->id == id; });
    return found ? *found : nullptr;
}
