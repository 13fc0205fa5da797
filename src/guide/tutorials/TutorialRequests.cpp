/*
 * Collects requests for island tutorials and tells when a step is over. Requests go into one list
 * without duplicates, and the first of them also becomes the current tutorial. Those from the
 * backup list take the same path once CheckTutorialRequest is called without isCheck.
 */
#include "guide/tutorials/TutorialRequests.h"

#include "core/define/IslandTutorialData.h"
#include "engine/async/Wait.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"

using Id = TutorialRequests::IslandId;

namespace {

bool IsDone(Id id) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    return data && data->mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(id));
}

// Returns the second tutorial about new buildings, if it is due. There are two of them, and each player sees only one.
Id SecondOfBuildings() {
    // Once either of the second tutorials is done, neither is due any more. Before that, the first
    // one that was done decides which follows, and MirelBuildingGet takes precedence if both were.
    const bool isOver = IsDone(Id::MirelBuildingGet2) || IsDone(Id::MirelBuildingTicketGet2);
    if (isOver) return Id::None;
    return IsDone(Id::MirelBuildingGet)         ? Id::MirelBuildingGet2
           : IsDone(Id::MirelBuildingTicketGet) ? Id::MirelBuildingTicketGet2
                                                : Id::None;
}

} // namespace

void TutorialRequests::RequestTutorial(Id id) {
    if (id == Id::None || Untaught.Contains(id)) return;
    // Only a request that finds nothing waiting or playing becomes the current one. If A and then
    // B are requested while idle, RequestFunction stays A and the list holds A and B.
    if (!IsRequestWait && !IsRequestProcessing) {
        RequestFunction = id;
        IsRequestWait = true;
    }
    if (!FindRequest(id)) RequestFunctionList.Add(id);
}

void TutorialRequests::RequestTutorialBackup(Id id) {
    if (id != Id::None && !RequestFunctionBackupList.Contains(id)) RequestFunctionBackupList.Add(id);
}

bool TutorialRequests::CheckTutorialRequest(bool isCheck) {
    // A mere check must leave the backup list as it is, so it answers before the list is emptied
    // below.
    if (isCheck && !RequestFunctionBackupList.IsEmpty()) return true;
    for (const Id id : std::exchange(RequestFunctionBackupList, Ids::Empty())) RequestTutorial(id);
    using Feature = FunctionReleaseManager::eFunction;
    FunctionReleaseManager::Instance()->ReleaseFunctionPuzzleProgress(Feature::Cashbox, true);
    const Id due = SecondOfBuildings();
    if (isCheck) return due != Id::None;
    RequestTutorial(due);
    return false;
}

void TutorialRequests::ClearTutorialRequest() {
    IsRequestWait = IsRequestProcessing = false;
    RequestFunction = Id::None;
    RequestFunctionList.Clear();
}

Routine TutorialRequests::WaitTutorialPhase() {
    // The flag is consumed here, so each step needs its own signal. One that was set before the
    // wait began ends it at once.
    co_await Until([this] { return std::exchange(m_IsNextPhase, false); });
}
