/*
 * Prepares the steps of an island and answers questions about their order, sections and prices.
 * Deserialize reads the table and calls Init, which sorts the steps by id and then builds the
 * indexes by id, key and section. A step is found by id with a binary search in the sorted list,
 * and by key by first translating the key into an id. Changing progressList afterwards therefore
 * requires another Init, or the indexes and the list disagree.
 */
#include "design/island/IslandData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"

#include <algorithm>
#include <utility>

DESCRIBE(IslandData::ProgressEvent, FIELD(eventtypeid), FIELD(param));
DESCRIBE(IslandData::ProgressData, FIELD(id), FIELD(releaseversion), FIELD(missionkeyword), FIELD(unlockconditions),
         FIELD(objectname), FIELD(price), FIELD(iconid), FIELD(textkey), FIELD(mewkintextkey), FIELD(mewkinanimekey),
         FIELD(islandvisittextkey), FIELD(islandvisitanimekey), FIELD(eventlist));
DESCRIBE(IslandData, FIELD(version), FIELD(islandid), FIELD_AS(progressList, "progresslist"));

Text IslandData::ProgressData::LocalizeText() const { return TextHooks::GetWording(textkey); }
Text IslandData::ProgressData::LocalizeMewkinText() const { return TextHooks::GetWording(mewkintextkey); }
Text IslandData::ProgressData::LocalizeIslandVisitMewkinText() const {
    return TextHooks::GetWording(islandvisittextkey);
}

const IslandData::ProgressEvent* IslandData::ProgressData::FindEvent(eProgressType kind) const {
    return eventlist.Find([kind](const ProgressEvent& event) { return event.eventtypeid == kind; });
}

Shared<IslandData> IslandData::Deserialize(ByteView bytes) {
    const Shared<IslandData> table = DesignTable::Deserialize(bytes);
    table->Init(false);
    return table;
}

bool IslandData::IsKeywordOfSection(const Text& keyword) {
    // Steps with these keywords may form several separate runs, so BeforeWrite doesn't check them.
    constexpr std::string_view Others[] = {"NextSection", "RepelQuest", "Drubbo", "BossQuest"};
    return std::ranges::find(Others, keyword.View()) == std::end(Others);
}

void IslandData::BeforeWrite() const {
    Set<Text> sections = Set<Text>::Empty();
    Text last;
    for (const Shared<ProgressData>& step : progressList) {
        const Text now = step->missionkeyword;
        // Stores the keyword for the next round while comparing it with the previous one, so only
        // the first step of a run is checked. For the keywords A, A, B, A, the fourth step starts
        // a second run of A; Add returns false and the error is thrown.
        const bool isNext = now != std::exchange(last, now);
        if (isNext && IsKeywordOfSection(now) && !sections.Add(now))
            ThrowError(ErrorKind::Format, step->objectname.Str() + ": the steps of " + now.Str() +
                                              " must follow each other. Give this one a keyword of its own");
    }
}

void IslandData::Init(bool isCheckReleaseVersion) {
    // Steps have to be removed before the indexes are built, or these would still contain them.
    if (isCheckReleaseVersion) RemoveUnreleased();
    // The binary searches below need ascending ids, and the order of the sections is taken from
    // the groups made of the sorted steps.
    progressList.Sort([](const Shared<ProgressData>& a, const Shared<ProgressData>& b) { return a->id < b->id; });
    ProgressGroupDic = Data::Master::GroupBy(&ProgressData::missionkeyword, progressList);
    MissionKeywordList = ProgressGroupDic.Keys();
    ProgressIdToObjectNameDic = Dict<int32_t, Text>::Empty();
    ProgressObjectNameToIdDic = Dict<Text, int32_t>::Empty();
    AddPurrletCapThrList = List<int32_t>::Empty();
    AddPurrletCapDic = Dict<int32_t, List<int32_t>>::Empty();
    for (const Shared<ProgressData>& step : progressList) {
        // If an id or a key occurs twice, TryAdd keeps the first entry.
        ProgressIdToObjectNameDic.TryAdd(step->id, step->objectname);
        ProgressObjectNameToIdDic.TryAdd(step->objectname, step->id);
        for (const ProgressEvent& event : step->eventlist) {
            if (event.eventtypeid != eProgressType::CompleteSection) continue;
            AddPurrletCapDic.GetOrAdd(step->id).Add(event.param);
            // A step with two CompleteSection events appears here twice, while AddPurrletCapDic
            // holds both parameters under its one id.
            AddPurrletCapThrList.Add(step->id);
        }
    }
}

const IslandData::ProgressData* IslandData::At(int32_t position) const {
    return position >= 0 && position < progressList.Count() ? progressList[position].Get() : nullptr;
}

int32_t IslandData::GetGreaderProgressIndexFromId(int32_t id) const {
    const Shared<ProgressData>* steps = progressList.Data();
    // Finds the first id above the given one: with the ids 0, 1 and 2, looking for 1 gives
    // position 2, and looking for 2 gives -1 because nothing follows. The given id needn't exist.
    const auto after = std::partition_point(steps, steps + progressList.Count(),
                                            [id](const Shared<ProgressData>& step) { return step->id <= id; });
    const auto position = static_cast<int32_t>(after - steps);
    return position < progressList.Count() ? position : -1;
}

int32_t IslandData::GetProgressIndexFromId(int32_t id) const {
    const Shared<ProgressData>* steps = progressList.Data();
    const auto first = std::partition_point(steps, steps + progressList.Count(),
                                            [id](const Shared<ProgressData>& step) { return step->id < id; });
    const auto position = static_cast<int32_t>(first - steps);
    // The search stops at the first id that isn't smaller, which may be a greater one, so equality
    // is checked too.
    return position < progressList.Count() && progressList[position]->id == id ? position : -1;
}

Shared<IslandData::ProgressData> IslandData::GetProgressDataFromId(int32_t id) const {
    const int32_t position = GetProgressIndexFromId(id);
    return position >= 0 ? progressList[position] : nullptr;
}

Shared<IslandData::ProgressData> IslandData::GetProgressDataFromObjectName(const Text& key) const {
    return GetProgressDataFromId(GetProgressIdFromObjectName(key));
}

int32_t IslandData::GetProgressIdFromObjectName(const Text& key) const {
    return ProgressObjectNameToIdDic.Get(key, -1);
}

Text IslandData::GetProgressObjectNameFromId(int32_t id) const { return ProgressIdToObjectNameDic.Get(id, ""); }

int32_t IslandData::GetProgressPrice(int32_t position) const {
    const ProgressData* step = At(position);
    return step ? step->price : -1;
}

List<IslandData::ProgressEvent> IslandData::GetProgressEventList(int32_t position) const {
    const ProgressData* step = At(position);
    return step ? step->eventlist : nullptr;
}

bool IslandData::IsEnableCancel(int32_t position) const {
    return IsIncludeEventType(position, eProgressType::ObjectControl);
}

bool IslandData::IsIncludeEventType(int32_t position, eProgressType kind) const {
    const ProgressData* step = At(position);
    return step && step->FindEvent(kind);
}

// Walks back from the step and adds the prices of its conditions, but not its own. If step 2 needs
// step 1 (price 5), and that needs step 0 (price 3), the first round adds 5, the second adds 3,
// and step 0 ends the walk with 8.
int32_t IslandData::GetTotalCostAcorn(int32_t id, int32_t total) const {
    // Stops after as many steps as the table has, in case the conditions form a circle.
    for (int links = 0; links < progressList.Count(); ++links) {
        const Shared<ProgressData> step = GetProgressDataFromId(id);
        if (!step || step->id == 0 || step->unlockconditions.IsEmpty()) break;
        for (const Text& key : step->unlockconditions)
            if (const auto before = GetProgressDataFromObjectName(key)) total += before->price;
        // If the first condition names no step, the id becomes -1 and the next round stops.
        id = GetProgressIdFromObjectName(step->unlockconditions[0]);
    }
    return total;
}

int32_t IslandData::GetTotalCostAcorn(const Text& key, int32_t total) const {
    return GetTotalCostAcorn(GetProgressIdFromObjectName(key), total);
}

Text IslandData::GetStringCurrentMissionKeyword(const Text& keyword) const {
    return MissionKeywordList.Contains(keyword) ? keyword : "";
}

int32_t IslandData::GetIndexNextMissionKeyword(const Text& keyword) const {
    const int32_t index = GetIndexCurrentMissionKeyword(keyword);
    // Without the first test, an unknown keyword (-1) would lead to position 0, the first section.
    return index >= 0 && index + 1 < MissionKeywordList.Count() ? index + 1 : -1;
}

Text IslandData::GetStringNextMissionKeyword(const Text& keyword) const {
    const int32_t index = GetIndexNextMissionKeyword(keyword);
    return index >= 0 ? MissionKeywordList[index] : "";
}
