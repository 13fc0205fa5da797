/*
 * Prepares the table of building designs and forms the keys for their templates and names.
 * Deserialize calls Init, which sorts the rows and groups their ids by payment item; the lookups
 * by place and by material build on both.
 */
#include "design/island/IslandSelectBuildingData.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(IslandSelectBuildingData::IslandSelectBuildingInfo, FIELD(id), FIELD(sectionid), FIELD(indexselection),
         FIELD(choiceid), FIELD(cost), FIELD(costtype), FIELD(templatekey), FIELD(imagekey), FIELD(templatenum),
         FIELD(conversionitemid), FIELD(releaseconditiontype), FIELD(releaseconditionparam));
DESCRIBE(IslandSelectBuildingData, FIELD(version), FIELD(data));

// With three parts and the key "House", part 2 gives "House_2", while -1 or 3 falls back to
// "House_0". With fewer than two parts, the key has no suffix.
Text IslandSelectBuildingData::IslandSelectBuildingInfo::Templatekey(int32_t partIndex) const {
    if (templatenum < 2) return templatekey;
    return Format("{0}_{1}", templatekey, partIndex >= 0 && partIndex < templatenum ? partIndex : 0);
}

Text IslandSelectBuildingData::IslandSelectBuildingInfo::KeyName() const { return Format("{0}{1}", prefixname, id); }

Text IslandSelectBuildingData::IslandSelectBuildingInfo::LocalizedName() const {
    return TextHooks::GetWording(KeyName());
}

Shared<IslandSelectBuildingData> IslandSelectBuildingData::Deserialize(ByteView bytes) {
    const Shared<IslandSelectBuildingData> table = DesignTable::Deserialize(bytes);
    table->Init();
    return table;
}

void IslandSelectBuildingData::Init() {
    List<int32_t> ids = data.Keys();
    ids.Sort();
    auto sorted = Dict<int32_t, Shared<IslandSelectBuildingInfo>>::Empty();
    // Starting afresh keeps a second Init from adding the ids twice.
    RequiredMaterialForBuildingDict = Dict<int32_t, List<int32_t>>::Empty();
    for (const int32_t id : ids) {
        const auto& info = sorted.Add(id, data[id]);
        // Row 0 stays in data but isn't listed under a material.
        if (id != 0) RequiredMaterialForBuildingDict.GetOrAdd(info->costtype).Add(id);
    }
    data = std::move(sorted);
}
