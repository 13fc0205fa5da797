/*
 * Finds rows of the companion table by id, list position, or name key and category, and turns
 * their text keys into wording. Initialize must run after the rows are loaded, because the
 * dictionary look-ups and the picture book use only what it builds. GetMewkinInfo and
 * GetMewkinInfoFromIndex read the row list itself and work without it.
 */
#include "design/companions/MewkinData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"
#include "design/DesignTables.h"
#include "engine/values/Random.h"

DESCRIBE(MewkinData::MewkinInfo, FIELD(mewkinid), FIELD(mewkinnamekey), FIELD(templateid), FIELD(conversionitemid),
         FIELD(dressupgroupid), FIELD(mewkincategory), FIELD(beforetapreactiontableid), FIELD(aftertapreactiontableid),
         FIELD(pictsortid), FIELD(pictdisptype), FIELD(pictreleasesectionid), FIELD(pictbg), FIELD(pictwaitanimation),
         FIELD(waitanimation), FIELD(chancewaitanimation), FIELD(chanceresultanimation), FIELD(walkanimation),
         FIELD(walkspeedmin), FIELD(walkspeedmax), FIELD(runanimation), FIELD(spanimation1), FIELD(spanimation2),
         FIELD(spanimation3), FIELD(unlocktextkey1), FIELD(unlocktextkey2), FIELD(unlocktextkey3),
         FIELD(activatetimeid), FIELD(periodreleasecondition), FIELD(periodalternativemewkinid), FIELD(periodstarttime),
         FIELD(periodendtime));
DESCRIBE(MewkinData, FIELD(version), FIELD(mewkininfolist));

Text MewkinData::MewkinInfo::LocalizeMewkinName() const { return TextHooks::GetWording(mewkinnamekey); }
Text MewkinData::MewkinInfo::LocalizeUnlockTextKey1() const { return TextHooks::GetWording(unlocktextkey1); }
Text MewkinData::MewkinInfo::LocalizeUnlockTextKey2() const { return TextHooks::GetWording(unlocktextkey2); }
Text MewkinData::MewkinInfo::LocalizeUnlockTextKey3() const { return TextHooks::GetWording(unlocktextkey3); }

// Empty names are removed before the draw, so a blank is returned only if all three are empty.
// With "a", "" and "c", the choice is between "a" and "c".
Text MewkinData::MewkinInfo::GetRandomSpAnimationName() const {
    List<Text> names = {spanimation1, spanimation2, spanimation3};
    names.RemoveIf([](const Text& name) { return name.IsEmpty(); });
    return names.IsEmpty() ? Text("") : names[Random::Range(0, names.Count())];
}

void MewkinData::Initialize() {
    MewkinIdDict = Data::Master::IndexBy(&MewkinInfo::mewkinid, mewkininfolist);
    MewkinCategoryDict = Data::Master::GroupBy(&MewkinInfo::mewkincategory, mewkininfolist);
    // Indexing leaves one row for each position. Rows outside the book have positions below 1 and
    // are still indexed here, so the next line removes them: positions 0, 0, 3 and 5 become 0, 3
    // and 5, then 3 and 5.
    MewkinPictBookList = Data::Master::IndexBy(&MewkinInfo::pictsortid, mewkininfolist).Values();
    MewkinPictBookList.RemoveIf([](const Shared<MewkinInfo>& info) { return info->pictsortid < 1; });
}

Shared<MewkinData::MewkinInfo> MewkinData::GetMewkinInfo(int32_t mewkinId) const {
    const auto* found = mewkininfolist.Find([=](const Shared<MewkinInfo>& info) { return info->mewkinid == mewkinId; });
    return found ? *found : nullptr;
}

Shared<MewkinData::MewkinInfo> MewkinData::GetMewkinInfoFromIndex(int32_t index) const {
    return index >= 0 && index < mewkininfolist.Count() ? mewkininfolist[index] : nullptr;
}

// The loop doesn't stop at a match, so the last one wins if several rows share the name key and
// category. Returning early would change which row is found.
Shared<MewkinData::MewkinInfo> MewkinData::GetMewkinInfoFromDictWithNameKey(const Text& nameKey,
                                                                            int32_t mewkinCategory) const {
    Shared<MewkinInfo> last;
    for (const auto& [id, info] : MewkinIdDict) {
        if (info->mewkinnamekey == nameKey && info->mewkincategory == mewkinCategory) last = info;
    }
    return last;
}

// The table may be null, which gives the same result as an unknown id.
Shared<MewkinData::MewkinInfo> MewkinData::Find(int32_t id) {
    const Shared<MewkinData> table = GetTables().MewkinMasterData;
    return table ? table->GetMewkinInfoFromDictWithId(id) : nullptr;
}
