/*
 * Moves an island forward through its table of steps, and back again. SetProgress passes one step
 * and then the steps that it unlocks: a forced story first, then the kinds in s_Kinds. Each of
 * them goes through Pass, which points the island at the step and adds its id and key to the
 * island's lists. The ids passed automatically are noted in the lists of Released, which
 * RevertProgress reads to take them back, so these lists describe only the latest SetProgress.
 * FindNextSection only searches and changes nothing.
 */
#include "core/DateTimeUtil.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/missions/SubQuestData.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"

#include <ranges>

// The island's progress from step to step.
namespace Data::User {
namespace {

using Step = IslandData::ProgressData;
using Event = IslandData::eProgressType;
using Released = Island::ReleasedSteps;

// The first is compared with whole object names, the second is searched for within mission
// keywords.
constexpr std::string_view NextSectionKey = "S0000_18", NextSectionKeyword = "NextSection";

// Steps with these events are passed automatically after the steps that they require. In the order in which the island
// shows them.
constexpr struct {
    Event Kind;
    // Set once steps of this kind were passed. RevertProgress skips kinds without it.
    bool Released::*Mark;
    // The ids that the latest SetProgress passed for this kind. Steps passed earlier aren't in it,
    // so they aren't taken back.
    List<int32_t> Released::*Steps;
} s_Kinds[] = {
    {Event::ReleaseNextSection, &Released::IsReleaseNextSection, &Released::ProgressReleaseNextSectionList},
    {Event::AppearDrubbo, &Released::IsReleaseDrubbo, &Released::ProgressReleaseDrubboList},
    {Event::ForceProgress, &Released::IsForceProgress, &Released::ProgressForceProgressList},
    {Event::ForceOpenMirelArea, &Released::IsForceMirel, &Released::ProgressForceMirelProgressList},
};

// Overwrites Progress and MissionKeyword, so after several calls in a row the island stands at the
// last step.
void Pass(Island::InfoPerIsland& island, const Step& step) {
    island.Progress = step.id;
    island.MissionKeyword = step.missionkeyword;
    island.AddProgress(step.id, step.objectname);
}

// Returns whether the step requires this key, and all steps that it requires are passed.
bool IsReleasedBy(const Text& key, const Step& step, const Island::InfoPerIsland& island) {
    // Asking for the key itself limits the result to steps that this key completes. If a step
    // requires A and B, A doesn't release it while B is missing from KeyList, but B does once both
    // are there. The key must be in KeyList already, so its step has to be passed first.
    return step.unlockconditions.Contains(key) &&
           !step.unlockconditions.Find([&](const Text& before) { return !island.KeyList.Contains(before); });
}

// Returns whether the heroine's area opens. It also requires a stage, so any step may trigger it.
bool IsMirelReleased(const Step& step, const IslandData& table) {
    const Shared<UserData> data = UserData::Instance();
    const auto isOpen = [&](const Text& before) {
        const int32_t id = table.GetProgressIdFromObjectName(before);
        // An object name without an id counts as not passed, and keeps the area closed.
        return id != -1 && data->mIsland->IsPassedProgressId(id);
    };
    // The stage must be beyond the param of the step's first event: if that is 100, stage 100
    // isn't enough, but 101 is. Until the remote data is loaded, the area stays closed.
    return MasterDataLoader::IsRemoteDataLoaded &&
           data->mPlayer->CurrentStageDisplayID() > step.eventlist.First().param &&
           !step.unlockconditions.Find([&](const Text& before) { return !isOpen(before); });
}

// Returns the story that the island must play right after this step, or null.
Shared<Step> FindForcedStory(const IslandData& table, const Island::InfoPerIsland& island, const Text& key) {
    // The last match in the group wins. Whether the story was passed before isn't checked, so
    // RevertProgress can find it again.
    Shared<Step> story;
    for (const Shared<Step>& step : table.ProgressGroupDic.Get(island.MissionKeyword))
        if (step->FindEvent(Event::ForceIslandStory) && IsReleasedBy(key, *step, island)) story = step;
    return story;
}

Shared<SubQuestData::Set> FindSubQuest(const Step& step) {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    return table ? table->GetReleaseSubQuest(step.objectname) : nullptr;
}

} // namespace

// A step that is passed again keeps its place in the list, but gets a new clear time.
void Island::InfoPerIsland::AddProgressId(int32_t id) {
    if (!ProgressList.Contains(id)) ProgressList.Add(id);
    ProgressClearTimeDict.Put(id, DateTimeUtil::NowSeconds());
}

void Island::InfoPerIsland::AddProgressKey(const Text& key) {
    if (!KeyList.Contains(key)) KeyList.Add(key);
}

void Island::InfoPerIsland::AddProgress(int32_t id, const Text& key) {
    AddProgressId(id);
    AddProgressKey(key);
}

void Island::InfoPerIsland::RevertProgress(int32_t id, const Text& key) {
    ProgressList.Remove(id);
    KeyList.Remove(key);
    // Falls back to the last step left in the list, or to 0 and an empty keyword if none is left.
    // With 10, 11 and 12 in the list, reverting 12 leads back to 11.
    Progress = 0;
    MissionKeyword = "";
    if (ProgressList.IsEmpty()) return;
    Progress = ProgressList.Last();
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (const Shared<Step> step = table ? table->GetProgressDataFromId(Progress) : nullptr)
        MissionKeyword = step->missionkeyword;
}

void Island::SetProgress(int32_t islandId, int32_t id, bool isVersionUp) {
    const Shared<InfoPerIsland> island = GetInfoPerIsland(islandId);
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Step> step = table ? table->GetProgressDataFromId(id) : nullptr;
    if (!island || !step) return;
    // Kept for the end of the method, since every Pass overwrites both.
    const int32_t progressBefore = island->Progress;
    const Text keywordBefore = island->MissionKeyword;
    Pass(*island, *step);

    // A negative number means that the step completes no section.
    const int32_t section = IslandHooks::SectionCompletedBy(id);
    if (section >= 0 && !island->ClearedSectionList.Contains(section)) {
        island->ClearedSectionList.Add(section);
        UserData::Instance()->mItem->UpdateListRequiredMaterialYet(); // its designs are on sale from now on
    }
    if (const auto quest = FindSubQuest(*step)) UserData::Instance()->mSubQuest->RegisterClearedInfo(quest->sectionid);

    // Finds all steps before passing any, since they could unlock each other.
    const Shared<Step> story = FindForcedStory(*table, *island, step->objectname);
    for (const auto& [kind, mark, steps] : s_Kinds) {
        (Released.*steps).Clear();
        for (const Shared<Step>& next : table->GetEventProgressDataList(kind)) {
            // Also keeps these steps out of the lists, so that RevertProgress doesn't take back
            // what this call hasn't passed.
            if (IsPassedProgressId(next->id)) continue;
            if (kind == Event::ReleaseNextSection && next->objectname != NextSectionKey) continue;
            if (kind == Event::ForceOpenMirelArea ? IsMirelReleased(*next, *table)
                                                  : IsReleasedBy(step->objectname, *next, *island))
                (Released.*steps).Add(next->id);
        }
    }
    if (story) {
        Released.IsForceStory = true;
        Pass(*island, *story);
    }
    // These follow the story, so if there are any, the last of them and not the story becomes the
    // island's Progress.
    for (const auto& [kind, mark, steps] : s_Kinds) {
        if ((Released.*steps).IsEmpty()) continue;
        Released.*mark = true;
        for (const int32_t next : Released.*steps) Pass(*island, *table->GetProgressDataFromId(next));
    }

    // Puts back only the position. The steps, keys and sections added above stay.
    if (isVersionUp && IslandHooks::IsSectionProgressing()) {
        island->Progress = progressBefore;
        island->MissionKeyword = keywordBefore;
    }
}

// Expects the id last given to SetProgress, because the lists in Released belong to that call.
// Works backwards: the automatic kinds, the story, then the step itself.
void Island::RevertProgress(int32_t islandId, int32_t id) {
    const Shared<InfoPerIsland> island = GetInfoPerIsland(islandId);
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<Step> step = table ? table->GetProgressDataFromId(id) : nullptr;
    if (!island || !step) return;

    for (const auto& [kind, mark, steps] : s_Kinds | std::views::reverse) {
        if (!(Released.*mark)) continue;
        for (const int32_t next : Released.*steps)
            island->RevertProgress(next, table->GetProgressObjectNameFromId(next));
        Released.*mark = false;
        (Released.*steps).Clear();
    }
    // Released holds only a flag for the story, not its id, so it is looked up again. That needs
    // the step's key in KeyList, so the step itself must be reverted later.
    if (const Shared<Step> story = FindForcedStory(*table, *island, step->objectname))
        island->RevertProgress(story->id, story->objectname);
    Released.IsForceStory = false;

    if (const auto quest = FindSubQuest(*step))
        UserData::Instance()->mSubQuest->DeregisterClearedInfo(quest->sectionid);
    island->RevertClearedSection(IslandHooks::SectionCompletedBy(id));
    island->RevertProgress(id, step->objectname);
}

// Searches the selected island in the order of the table, and returns the first match or -1.
int32_t Island::FindNextSection(bool isFirstOnly) const {
    const Shared<InfoPerIsland> island = GetInfoPerIslandSelected();
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!island || !table) return -1;
    for (const Shared<Step>& step : table->progressList) {
        if (IsPassedProgressId(step->id) || !step->missionkeyword.Contains(NextSectionKeyword)) continue;
        if (isFirstOnly && step->objectname != NextSectionKey) continue;
        // Skips steps that require several others. They open together with the last of these.
        const List<Text>& before = step->unlockconditions;
        // The test for an empty list comes first because First is used here and below. The same
        // key listed twice counts as one.
        if (before.IsEmpty() || before.Find([&](const Text& key) { return key != before.First(); })) continue;
        if (island->KeyList.Contains(before.First())) return step->id;
    }
    return -1;
}

} // namespace Data::User
