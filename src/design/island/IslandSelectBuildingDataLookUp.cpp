/*
 * Answers which designs belong to a place or section and which of them the player owns or could
 * buy. The list queries share Select, which tests the rows of data in their order, so Init must
 * have sorted them. Ownership and progress are read from the save at the time of the call, and
 * nothing is stored here.
 */
#include "design/island/IslandSelectBuildingData.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

using Info = IslandSelectBuildingData::IslandSelectBuildingInfo;

namespace {

bool IsOwned(const Info& info) { return Data::UserData::Instance()->mItem->GetItemNum(info.id) > 0; }

template <class Test>
IslandSelectBuildingData::Infos Select(const IslandSelectBuildingData& table, Test test) {
    auto found = IslandSelectBuildingData::Infos::Empty();
    // The test gets a reference, so data must not contain a null row.
    for (const auto& [id, info] : table.data)
        if (test(*info)) found.Add(info);
    return found;
}

} // namespace

IslandSelectBuildingData::Infos IslandSelectBuildingData::GetInfosFromSectionIdAndSelection(int32_t sectionId,
                                                                                            int32_t selection,
                                                                                            bool isCostCheck) const {
    return Select(*this, [&](const Info& info) {
        return info.sectionid == sectionId && info.indexselection == selection &&
               ((isCostCheck && info.cost >= 0) || IsOwned(info));
    });
}

IslandSelectBuildingData::Infos IslandSelectBuildingData::GetSectionInfosFromMasterId(int32_t masterId) const {
    const Shared<Info> design = GetInfoFromMasterId(masterId);
    if (!design) return nullptr;
    return Select(*this, [&](const Info& info) {
        // Stricter than the check for a single place: a design that isn't owned also needs a
        // payment item other than -1.
        return info.sectionid == design->sectionid && ((info.costtype != -1 && info.cost >= 0) || IsOwned(info));
    });
}

Shared<Info> IslandSelectBuildingData::GetInfoFromSectionIdAndSelectionAndChoiceId(int32_t sectionId, int32_t selection,
                                                                                   int32_t choiceId) const {
    const Infos found = Select(*this, [&](const Info& info) {
        return info.sectionid == sectionId && info.indexselection == selection && info.choiceid == choiceId;
    });
    // Rows come in ascending order of id after Init, so if designs 7 and 12 share a number, 12 is
    // returned.
    return found.IsEmpty() ? nullptr : found.Last();
}

int32_t IslandSelectBuildingData::GetSectionInfoNum(int32_t sectionId, int32_t selection) const {
    return Select(*this,
                  [&](const Info& info) { return info.sectionid == sectionId && info.indexselection == selection; })
        .Count();
}

Text IslandSelectBuildingData::GetTemplateKey(int32_t sectionId, int32_t selection, int32_t choiceId,
                                              int32_t partIndex) const {
    const Shared<Info> info = GetInfoFromSectionIdAndSelectionAndChoiceId(sectionId, selection, choiceId);
    // A missing design gives an empty text; a part out of range is handled by Templatekey.
    return info ? info->Templatekey(partIndex) : "";
}

bool Info::IsMeetReleaseCondition() const {
    switch (static_cast<IslandSelectBuildingData::eReleaseConditionType>(releaseconditiontype)) {
        case IslandSelectBuildingData::eReleaseConditionType::NONE: return true;
        case IslandSelectBuildingData::eReleaseConditionType::ISLAND:
            return Data::UserData::Instance()->mIsland->IsPassedProgressKey(releaseconditionparam);
        // The type comes from the table as a plain number, so an unknown value is possible and
        // keeps the design locked.
        default: return false;
    }
}

bool IslandSelectBuildingData::IsRequiredMaterialYet(int32_t itemId) const {
    const List<int32_t>* designs = RequiredMaterialForBuildingDict.Find(itemId);
    const auto island = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected();
    // A material without designs ends here before the save's island is used. The ids come from the
    // keys of data in Init, so data and the dictionary must be changed together for data[id] to
    // find its row. One design that meets both conditions is enough.
    return designs && designs->Find([&](int32_t id) {
        return island->ClearedSectionList.Contains(data[id]->sectionid) &&
               !Data::UserData::Instance()->mItem->HasIslandSelectBuilding(id);
    });
}
