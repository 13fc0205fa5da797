/*
 * Finds sub-quests and tours by id, stage, reward or the condition that unlocks them. Most lookups
 * scan setlist and take the first match. The lookups by condition read two dictionaries instead,
 * which stay empty until Initialize has run. Tours are told from the island's sub-quests by their
 * id alone, and that decides which dictionary a set goes into.
 */
#include "design/missions/SubQuestData.h"

#include "core/master/WeightedDraw.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

DESCRIBE(SubQuestData::Item, FIELD(rewarditemid), FIELD(rewarditemnum), FIELD(rewardrate));
// Some fields have other names in the data. One of these, typeid, is a keyword in C++ and can't
// name a member.
DESCRIBE(SubQuestData::Set, FIELD(setid), FIELD(sectionid), FIELD(groupindex), FIELD(iconid),
         FIELD_AS(titlekey, "str_titlekey"), FIELD_AS(subtitlekey, "str_subtitlekey"), FIELD(releasekey),
         FIELD(introductionstoryid), FIELD(startstoryid), FIELD(endstoryid), FIELD(stageidlist), FIELD(iconimagename),
         FIELD_AS(tourtype, "typeid"), FIELD_AS(limitnum, "limitday"), FIELD(sortid), FIELD(itemlist),
         FIELD(rewardkey));
DESCRIBE(SubQuestData, FIELD(version), FIELD(setlist));

namespace {

template <class Test>
Shared<SubQuestData::Set> FindSet(const SubQuestData& table, Test test) {
    const auto* set = table.setlist.Find([&](const Shared<SubQuestData::Set>& entry) { return test(*entry); });
    return set ? *set : nullptr;
}

} // namespace

// A set id of 99999 is Normal whatever its tourtype says; from 100000 on, every tourtype but
// LimitedTour counts as MaterialTour, even MonsterTour.
SubQuestData::Set::SubQuestType SubQuestData::Set::type() const {
    if (!IsTour()) return SubQuestType::Normal;
    return tourtype == static_cast<int32_t>(SubQuestType::LimitedTour) ? SubQuestType::LimitedTour
                                                                       : SubQuestType::MaterialTour;
}

int32_t SubQuestData::Set::GetActionLogSubQuestType() const {
    if (!IsTour()) return 1;
    // Depends on the icon's name only, so limited and material tours aren't distinguished here.
    return iconimagename.View().find("stage_bg") != std::string_view::npos ? 2 : 3;
}

// Can be called again after setlist has changed, as it starts from empty dictionaries.
void SubQuestData::Initialize() {
    SetListReleaseCondition.Clear();
    MaterialTourSetListReleaseCondition.Clear();
    for (const Shared<Set>& set : setlist) {
        if (set->IsTour()) {
            // Several tours may share a stage, so each number has a list. A tour whose key isn't a
            // number is left out, but the scans of setlist still find it.
            if (const auto id = Parse<int32_t>(set->releasekey); id.HasValue())
                MaterialTourSetListReleaseCondition.GetOrAdd(id.Value()).Add(set);
        } else if (!SetListReleaseCondition.TryAdd(set->releasekey, set)) {
            Log::Warning(Format("{0} opens more than one sub-quest; the first counts.", set->releasekey));
        }
    }
}

Shared<SubQuestData::Set> SubQuestData::GetSubQuestSet(int32_t setid) const {
    return FindSet(*this, [&](const Set& set) { return set.setid == setid; });
}

Shared<SubQuestData::Set> SubQuestData::GetSubQuestSet(int32_t sectionId, int32_t groupIndex) const {
    return FindSet(*this, [&](const Set& set) { return set.sectionid == sectionId && set.groupindex == groupIndex; });
}

Shared<SubQuestData::Set> SubQuestData::GetSubQuestSetFromStageId(int32_t stageid) const {
    return FindSet(*this, [&](const Set& set) { return set.stageidlist.Contains(stageid); });
}

Shared<SubQuestData::Set> SubQuestData::GetReleaseSubQuest(const Text& releaseKey) const {
    return SetListReleaseCondition.Get(releaseKey);
}

List<Shared<SubQuestData::Set>> SubQuestData::GetReleaseMaterialTour(int32_t releaseId) const {
    return MaterialTourSetListReleaseCondition.Get(releaseId);
}

// Unlike the other scans, this one runs to the end and returns the last match. Only the first item
// of each tour is compared, so a material that is just a side reward isn't found.
Shared<SubQuestData::Set> SubQuestData::GetMaterialTourSet(int32_t materialID) const {
    Shared<Set> last;
    for (const Shared<Set>& set : setlist) {
        if (set->type() != Set::SubQuestType::MaterialTour || set->itemlist.IsEmpty()) continue;
        const Item& reward = *set->itemlist.First();
        if (reward.rewarditemid == materialID && reward.rewarditemnum >= 0) last = set;
    }
    return last;
}

// Takes the unlocking stage of the material's tour and returns everything filed under it. If that
// tour has the key "120", the result is the list for 120, including tours for other materials.
List<Shared<SubQuestData::Set>> SubQuestData::GetReleaseMaterialTourFromMaterialID(int32_t materialId) const {
    const Shared<Set> set = GetMaterialTourSet(materialId);
    const Nullable<int32_t> id = set ? Parse<int32_t>(set->releasekey) : nullptr;
    return id.HasValue() ? GetReleaseMaterialTour(id.Value()) : nullptr;
}

int32_t SubQuestData::GetActionLogQuestIdFromStageId(int32_t stageid) const {
    const Shared<Set> set = GetSubQuestSetFromStageId(stageid);
    return set ? set->setid : -1;
}

bool SubQuestData::IsLimitedTour(int32_t stageId) const {
    const Shared<Set> set = GetSubQuestSetFromStageId(stageId);
    return set && set->type() == Set::SubQuestType::LimitedTour;
}

Shared<SubQuestData::Item> SubQuestData::GetItem(int32_t setid) const {
    const Shared<Set> set = GetSubQuestSet(setid);
    return set && !set->itemlist.IsEmpty() ? set->itemlist.First() : nullptr;
}

// Draws one item by weight: with rates of 70 and 30, the first comes up in about 7 of 10 draws.
Shared<SubQuestData::Item> SubQuestData::GetItemLottery(int32_t setid) const {
    const Shared<Set> set = GetSubQuestSet(setid);
    return set ? Data::Master::DrawBy(&Item::rewardrate, set->itemlist) : nullptr;
}
