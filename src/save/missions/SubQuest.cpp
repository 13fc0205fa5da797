/*
 * Tracks two kinds of sub-quests: chains, which walk through the sets of an island section, and
 * tours, which repeat the stages of one set. Registering adds an entry, saves it and may request a
 * notice. A chain then needs its introduction seen before it counts as released, while a tour is
 * released at once. After a win, SetNextStageData moves on to the next stage, and at the end of a
 * set PlayNext gives the reward and moves to the next set. The design table supplies stages,
 * limits and rewards, so methods that need it do little or nothing while it isn't loaded.
 */
#include "save/missions/SubQuest.h"

#include "analytics/IslandLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/RestorePresentData.h"

namespace Data::User {
namespace {

using Set = SubQuestData::Set;

// Null if the table isn't loaded or has no such set; callers must check.
Shared<Set> FindSet(int32_t sectionId, int32_t groupIndex) {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    return table ? table->GetSubQuestSet(sectionId, groupIndex) : nullptr;
}

bool IsOpenedByIsland(const Set& set) { return UserData::Instance()->mIsland->IsPassedProgressKey(set.releasekey); }

} // namespace

DESCRIBE(SubQuest::UnitPerIndex, FIELD(IsNew), FIELD(IsSawIntroductionStory), FIELD(IsSawStartStory), FIELD(StageIndex),
         FIELD(StagePlayCount));
DESCRIBE(SubQuest::UnitPerSection, FIELD(Index), FIELD(UnitPerIndex));
// The stored names differ from the members' names and must stay as they are for existing saves to
// be read.
DESCRIBE(SubQuest::UnitPerMaterialTour, FIELD_AS(IsNew, "IsNewMaterialTour"),
         FIELD_AS(StageIndex, "StageIndexMaterialTour"), FIELD_AS(StagePlayCount, "StagePlayCountMaterialTour"),
         FIELD_AS(LimitPlayCount, "LimitTourPlayCount"), FIELD_AS(LimitRecoverTime, "LimitTourRecoverTime", Today));
DESCRIBE(SubQuest, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag),
         FIELD(NextTicketRecoveryTime, Anytime), FIELD(ClearedInfos),
         FIELD_AS(MaterialTourClearedInfos, "MaterialTourClearInfos"), FIELD(EndStoryId));

// Many methods use UnitPerIndex without a null check, so it has to exist once a section was read.
void SubQuest::UnitPerSection::AfterRead() { MakeMissing(UnitPerIndex); }

void SubQuest::AfterRead() {
    MakeMissing(ClearedInfos, MaterialTourClearedInfos);
    for (auto& [section, unit] : ClearedInfos) MakeMissing(unit);
    for (auto& [set, unit] : MaterialTourClearedInfos) MakeMissing(unit);
}

// --- Unlocking

bool SubQuest::RegisterClearedInfo(int32_t sectionId) {
    // Refusing a known section protects its progress, which a new unit would reset.
    if (sectionId < 0 || ClearedInfos.Contains(sectionId)) return false;
    ClearedInfos.Add(sectionId, New<UnitPerSection>())->UnitPerIndex->IsNew = true;
    UserData::Instance()->SaveSubQuestData();
    mSubQuestAddNoticeRequest = true;
    mSubQuestAddNoticeSetId = sectionId;
    return true;
}

bool SubQuest::DeregisterClearedInfo(int32_t sectionId) {
    // This drops the section's progress: registering it again starts at set 0, stage 0.
    if (!ClearedInfos.Remove(sectionId)) return false;
    UserData::Instance()->SaveSubQuestData();
    mSubQuestAddNoticeRequest = false;
    mSubQuestAddNoticeSetId = 0;
    return true;
}

bool SubQuest::RegisterMaterialTourClearedInfo(const Shared<Set>& set) {
    // The set must not be null. A known tour keeps its remaining plays, so registering again is no
    // way to refill them.
    if (set->setid < 0 || MaterialTourClearedInfos.Contains(set->setid)) return false;
    UnitPerMaterialTour& unit = *MaterialTourClearedInfos.Add(set->setid, New<UnitPerMaterialTour>());
    unit.LimitPlayCount = set->limitnum;
    unit.LimitRecoverTime = DateTimeUtil::GetDayChangeTime(1);
    ActionLog::Send_subquest_add({.quest_id = set->setid, .quest_type = set->GetActionLogSubQuestType()});
    // Only limited tours are announced as new; other tours are added without a notice.
    if (set->type() == Set::SubQuestType::LimitedTour) {
        unit.IsNew = mSubQuestAddNoticeRequest = true;
        mSubQuestAddNoticeSetId = set->setid;
    }
    UserData::Instance()->SaveSubQuestData();
    return true;
}

void SubQuest::RecheckReleaseSubquestMewkin() {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    // The mark is set only once the table is there, so a call that comes too early can be
    // repeated.
    if (m_IsReleaseRechecked || !table) return;
    m_IsReleaseRechecked = true;
    // Several sets can share a section. Once the first open one has registered it, the Contains
    // test passes over the others.
    for (const Shared<Set>& set : table->setlist)
        if (!ClearedInfos.Contains(set->sectionid) && IsOpenedByIsland(*set)) RegisterClearedInfo(set->sectionid);
}

bool SubQuest::IsReleased(int32_t id) const {
    const Shared<UnitPerSection> unit = GetUnitPerSection(id);
    return (unit && unit->UnitPerIndex->IsSawIntroductionStory) || MaterialTourClearedInfos.Contains(id);
}

bool SubQuest::IsOpen(int32_t id) const {
    if (!IsReleased(id)) return false;
    // An id without a unit is a tour here. It uses index 0 and skips the island's condition below,
    // which applies to chains only.
    const Shared<UnitPerSection> unit = GetUnitPerSection(id);
    const Shared<Set> set = FindSet(id, unit ? unit->Index : 0);
    // A chain whose Index finds no set in the table has nothing left to play and isn't open.
    return set && (!unit || IsOpenedByIsland(*set));
}

int32_t SubQuest::GetNumOpened() const {
    int32_t count = 0;
    for (const auto& [section, unit] : ClearedInfos) count += IsOpen(section);
    for (const auto& [set, unit] : MaterialTourClearedInfos) count += IsOpen(set);
    return count;
}

bool SubQuest::IsSubQuestType(int32_t id, Set::SubQuestType type) const {
    const Shared<Set> set = FindSet(id, 0);
    return set && set->tourtype == static_cast<int32_t>(type);
}

int32_t SubQuest::GetSubQuestSortNum(int32_t id) const {
    const Shared<Set> set = FindSet(id, 0);
    return set ? set->sortid : 0;
}

// --- Stories and notices

void SubQuest::RegisterCallbackIntroductionStory() {
    if (!IslandHooks::CanPlaySubQuestStory()) return;
    for (const auto& [section, unit] : ClearedInfos) {
        const Shared<Set> set = FindSet(section, unit->Index);
        if (!set || set->type() != Set::SubQuestType::Normal || !IsOpenedByIsland(*set) ||
            unit->UnitPerIndex->IsSawIntroductionStory)
            continue;
        // The hook is asked to play the story and the flag isn't set here. While it stays false,
        // later calls ask again.
        if (set->introductionstoryid >= 0) {
            IslandHooks::PlaySubQuestStory(section, unit->Index);
            continue;
        }
        const Shared<UserData> data = UserData::Instance();
        // Without a story there is nothing to wait for, so the chain counts as introduced at once.
        // The flag must be set before the island is updated, because IsReleased depends on it.
        unit->UnitPerIndex->IsSawIntroductionStory = true;
        data->SaveSubQuestData();
        IslandHooks::UpdateIslandProgress(data->mIsland->GetProgressNow());
        ActionLog::Send_subquest_add({.quest_id = set->setid, .quest_type = set->GetActionLogSubQuestType()});
    }
}

void SubQuest::SetIsSawStartStory(int32_t sectionId) {
    if (const Shared<UnitPerSection> unit = GetUnitPerSection(sectionId)) unit->UnitPerIndex->IsSawStartStory = true;
}

bool SubQuest::IsSawStartStory(int32_t sectionId) const {
    const Shared<UnitPerSection> unit = GetUnitPerSection(sectionId);
    return unit && unit->UnitPerIndex->IsSawStartStory;
}

void SubQuest::SetIsNew(int32_t sectionId) {
    if (const Shared<UnitPerSection> unit = GetUnitPerSection(sectionId)) unit->UnitPerIndex->IsNew = false;
}

bool SubQuest::IsNew(int32_t sectionId) const {
    const Shared<UnitPerSection> unit = GetUnitPerSection(sectionId);
    return unit && unit->UnitPerIndex->IsNew;
}

void SubQuest::SetIsNewMaterialTour(int32_t setId) {
    if (const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(setId)) unit->IsNew = false;
}

bool SubQuest::IsNewMaterialTour(int32_t setId) const {
    const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(setId);
    return unit && unit->IsNew;
}

// --- Playing

void SubQuest::SetNextStageData(int32_t id) {
    // Chains come first: an id that has a section unit never reaches the tour code below.
    if (const Shared<UnitPerSection> unit = GetUnitPerSection(id)) return PlayNext(*unit, id);
    const Shared<UnitPerMaterialTour> tour = GetUnitPerMaterialTour(id);
    if (!tour) return;
    tour->StagePlayCount = 0;
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    if (!table) return;
    // Tours start over after their last stage: with 3 stages, index 2 becomes (2 + 1) % 3 = 0. The
    // test for an empty list also prevents a division by zero.
    for (const Shared<Set>& set : table->setlist)
        if (set->sectionid == id && !set->stageidlist.IsEmpty())
            tour->StageIndex = (tour->StageIndex + 1) % set->stageidlist.Count();
}

void SubQuest::PlayNext(UnitPerSection& section, int32_t sectionId) {
    const Shared<Set> set = FindSet(sectionId, section.Index);
    // Without the set, the number of stages is unknown, so the progress stays untouched.
    if (!set) return;
    UnitPerIndex& unit = *section.UnitPerIndex;
    unit.StagePlayCount = 0;
    unit.StageClear = false;
    // With 3 stages, the wins at index 0 and 1 return here with 1 and 2. The win at index 2 gives
    // 3, which ends the set.
    if (++unit.StageIndex < set->stageidlist.Count()) return;

    unit.StageIndex = 0;
    // From here on Index names the next set, while the local set is still the finished one. The
    // story, reward and log below must use the latter.
    ++section.Index;
    unit.IsSawStartStory = false;
    // The next set is shown as new but counts as introduced. That keeps the chain released, and
    // RegisterCallbackIntroductionStory passes over it.
    unit.IsNew = unit.IsSawIntroductionStory = true;
    // A negative id means no story and is stored as 0, the value for nothing to show.
    EndStoryId = std::max(set->endstoryid, 0);
    if (!set->itemlist.IsEmpty()) {
        // Only the first item is given, and at least one of it: an amount of 0 becomes 1.
        const SubQuestData::Item& reward = *set->itemlist.First();
        UserData::Instance()->mItem->AddItemWithActionLog(reward.rewarditemid, std::max(reward.rewarditemnum, 1),
                                                          Define::ActionLog::GET_SPOT::SubQuest, set->setid, 0, false);
    }
    ActionLog::Send_subquest_finishes({.quest_id = set->setid, .quest_type = set->GetActionLogSubQuestType()});
}

int32_t SubQuest::GetMaterialTourLimitCount(int32_t setId) const {
    const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(setId);
    return unit ? unit->LimitPlayCount : 0;
}

int64_t SubQuest::GetMaterialTourLimitRecoverSec(int32_t setId) const {
    const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(setId);
    // With a refill at 1000, this gives 11 at 990 and 1 at 1000, the first second at which
    // SubQuestLimitedCountRecover refills.
    return unit ? unit->LimitRecoverTime - DateTimeUtil::NowSeconds() + 1 : -1;
}

void SubQuest::SubQuestLimitedCountSub(int32_t setId) {
    const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(setId);
    // The count stops at 0 and never becomes negative.
    if (unit && unit->LimitPlayCount > 0) --unit->LimitPlayCount;
}

void SubQuest::SubQuestLimitedCountRecover() {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    // The refill compares stored times with the current one, so it waits until the time is known.
    if (!table || !DateTimeUtil::IsTimeKnown()) return;
    const int64_t now = DateTimeUtil::NowSeconds();
    bool isChanged = false;
    for (const Shared<Set>& set : table->setlist) {
        const Shared<UnitPerMaterialTour> unit = GetUnitPerMaterialTour(set->setid);
        // A time equal to now is already due. The refill sets the count rather than adding to it:
        // with a limit of 3 and 1 play left, the result is 3, however many days have passed.
        if (!unit || set->type() != Set::SubQuestType::LimitedTour || unit->LimitRecoverTime > now) continue;
        unit->LimitRecoverTime = DateTimeUtil::GetDayChangeTime(1);
        unit->LimitPlayCount = set->limitnum;
        isChanged = true;
    }
    if (isChanged) UserData::Instance()->SaveSubQuestData();
}

void SubQuest::BringBackRecoverTimes() {
    // Only a device's clock that was ahead can have set a later time.
    const int64_t latest = TimeMarks::NextChangeOfDay();
    // Times are only moved earlier. One that has already passed stays, so a refill that is due
    // still happens.
    for (const auto& [set, unit] : MaterialTourClearedInfos)
        unit->LimitRecoverTime = std::min(unit->LimitRecoverTime, latest);
}

void SubQuest::RestoreCleardInfo(const RestorePresentData& data) {
    if (!data.SubQuestData) return;
    for (const auto& [section, from] : *data.SubQuestData->ClearedInfos.Dictionary()) {
        // The names are bound by position and must follow the order of the members in
        // RestorePresentData::SubQuest::UnitPerIndex.
        const auto& [isNew, isSawIntroduction, isSawStart, stage, plays] = from.UnitPerIndex;
        // Starting from a new unit leaves nothing of the section's former state; StageClear is
        // false again. Sections that the data doesn't mention, and all tours, keep their progress.
        UnitPerSection& unit = *ClearedInfos.Put(section, New<UnitPerSection>());
        unit.Index = from.Index;
        *unit.UnitPerIndex = {isNew, isSawIntroduction, isSawStart, stage, plays};
    }
}

} // namespace Data::User
