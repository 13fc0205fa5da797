/*
 * Describes the table of creatures, localizes their texts from keys and looks up rows. Initialize
 * builds an index by id and the list for the picture book from the same shared rows. Find goes
 * from the loaded tables to that index, so it needs Initialize to have run, whereas the two other
 * lookups here read the list itself.
 */
#include "design/island/EnvironmentBiologyData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"
#include "design/DesignTables.h"

DESCRIBE(EnvironmentBiologyData::EnvironmentBiologyInfo, FIELD(id), FIELD(namekey), FIELD(templateid),
         FIELD(conversionitemid), FIELD(pictsortid), FIELD(pictdisptype), FIELD(pictbg), FIELD(pictwaitanimation),
         FIELD(waitanimation), FIELD(unlocktextkey1), FIELD(unlocktextkey2), FIELD(unlocktextkey3),
         FIELD(activatetimeid));
DESCRIBE(EnvironmentBiologyData, FIELD(version), FIELD(environmentbiologyinfolist));

using Info = EnvironmentBiologyData::EnvironmentBiologyInfo;

Text Info::LocalizeName() const { return TextHooks::GetWording(namekey); }
Text Info::LocalizeUnlockTextKey1() const { return TextHooks::GetWording(unlocktextkey1); }
Text Info::LocalizeUnlockTextKey2() const { return TextHooks::GetWording(unlocktextkey2); }
Text Info::LocalizeUnlockTextKey3() const { return TextHooks::GetWording(unlocktextkey3); }

void EnvironmentBiologyData::Initialize() {
    EnvironmentBiologyIdDict = Data::Master::IndexBy(&Info::id, environmentbiologyinfolist);
    EnvironmentBiologyPictBookList = Data::Master::IndexBy(&Info::pictsortid, environmentbiologyinfolist).Values();
    // Rows outside the book are removed only after indexing: if three rows have position 0, the
    // index keeps one of them, and that one is dropped here.
    EnvironmentBiologyPictBookList.RemoveIf([](const Shared<Info>& info) { return info->pictsortid < 1; });
}

Shared<Info> EnvironmentBiologyData::GetEnvironmentBiologyInfo(int32_t id) const {
    const auto* found = environmentbiologyinfolist.Find([id](const Shared<Info>& info) { return info->id == id; });
    return found ? *found : nullptr;
}

Shared<Info> EnvironmentBiologyData::GetEnvironmentBiologyInfoFromIndex(int32_t index) const {
    // The index counts rows from 0 and is independent of a creature's id.
    const bool isThere = index >= 0 && index < environmentbiologyinfolist.Count();
    return isThere ? environmentbiologyinfolist[index] : nullptr;
}

Shared<EnvironmentBiologyData::EnvironmentBiologyInfo> EnvironmentBiologyData::Find(int32_t id) {
    // Without a loaded table the result is null, the same as for an unknown id.
    const Shared<EnvironmentBiologyData> table = GetTables().EnvironmentBiologyMasterData;
    return table ? table->GetEnvironmentBiologyInfoFromDictWithId(id) : nullptr;
}
