/*
 * Picks the ad settings for a network and kind from the loaded manifests. Only those for "android"
 * count, the market must match exactly, and the first match in list order wins.
 */
#include "design/events/AdSettingManifest.h"

#include "design/DesignTables.h"

DESCRIBE(AdSettingManifest::AdUnitInfo, FIELD(useType), FIELD(adtype), FIELD(UnitID));
DESCRIBE(AdSettingManifest::AdChildUnitInfo, FIELD(useType), FIELD(cmp), FIELD(UnitID));
DESCRIBE(AdSettingManifest, FIELD(market), FIELD(os), FIELD(kind), FIELD(adMobUnitInfos), FIELD(childUnitInfos));

Shared<AdSettingManifest> AdSettingManifest::Find(const Text& market, Kind kind) {
    for (const Shared<AdSettingManifest>& setting : GetTables().mAdSettingManifestList)
        if (setting->market == market && setting->os == "android" && setting->kind == kind) return setting;
    return nullptr;
}
