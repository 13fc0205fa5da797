/*
 * Writes progress into the player's island save and has the island built from it. Build() builds
 * the save as it is first, then completes the wanted steps and builds again.
 */
#include "development/IslandViewer.h"

#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "island/IslandBuild.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace IslandViewer {
namespace {

using Step = Shared<IslandData::ProgressData>;

// Completes a step after completing all steps that it requires.
void Pass(const IslandData& table, const Step& step) {
    // Null ends the recursion for names that the table doesn't contain. Steps that are already
    // passed end it too, so a requirement shared by several steps is recorded once.
    const Shared<Data::User::Island> save = Data::UserData::Instance()->mIsland;
    if (!step || save->IsPassedProgressKey(step->objectname)) return;
    for (const Text& before : step->unlockconditions) {
        // The first empty entry ends the list of requirements; entries after it are ignored.
        if (before.IsEmpty()) break;
        Pass(table, table.GetProgressDataFromObjectName(before));
    }
    // Recorded after the requirements, so that Progress ends at the wanted step and not at an
    // earlier one.
    const auto record = save->GetInfoPerIslandSelected();
    record->AddProgress(step->id, step->objectname);
    record->Progress = step->id;
    record->MissionKeyword = step->missionkeyword;
    // A negative number means that the step completes no section.
    const int32_t section = IslandHooks::SectionCompletedBy(step->id);
    if (section >= 0 && !record->ClearedSectionList.Contains(section)) record->ClearedSectionList.Add(section);
}

} // namespace

void DebugInitProgress(const Text& name) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!table) return;
    for (const Step& step : table->progressList)
        if (name == "all" || step->objectname == name) Pass(*table, step);
}

Task<> Build(Text step, Text hour) {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    if (!island) co_return;
    if (!hour.IsEmpty()) Data::UserData::Instance()->mIsland->IslandHour = std::strtof(hour.Str().c_str(), nullptr);
    // Builds the island twice, since it must exist before the steps can be completed: they also complete sections.
    for (const bool isPassed : {false, true}) {
        if (isPassed && step.IsEmpty()) break;
        if (isPassed) DebugInitProgress(step);
        island->Build->Begin();
        // The island may be destroyed during the wait, which then has to end as well.
        co_await Until([island] { return !island || island->IsEndInit; });
    }
}

} // namespace IslandViewer
