/*
 * Keeps residents at their work. A derived BeginWork() passes the work to Employ(), which starts a
 * loop that waits for the resident, does the work and begins again. The loops are gathered in
 * m_Work, so that SetOpen() can end them before it begins anew.
 */
#include "island/facilities/HostedFacilityController.h"

#include "core/hooks/IslandHooks.h"
#include "island/IslandManager.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"

COMPONENT(HostedFacilityController, BASE(FacilityBaseController));

void HostedFacilityController::Init() {
    FacilityBaseController::Init();
    m_Work.Clear();
    if (IsOpenFacility) BeginWork(false);
}

void HostedFacilityController::SetOpen() {
    FacilityBaseController::SetOpen();
    // Loops from before would otherwise go on beside the new ones, and a host would do its work
    // twice at once.
    for (const Routine& work : m_Work) work.Stop();
    m_Work.Clear();
    BeginWork(true);
}

void HostedFacilityController::BeginWork(bool /*isOpening*/) {}

HostedFacilityController::Host HostedFacilityController::Find(int32_t mewkinId) {
    if (!IslandManager::IsExist()) return nullptr;
    return IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(mewkinId);
}

Routine HostedFacilityController::Employ(int32_t mewkinId, bool isPatient, const std::function<Routine(Host)>& work) {
    // Drops routines that have ended, so that the list doesn't grow with each call.
    m_Work.RemoveIf([](const Routine& before) { return !before.IsRunning(); });
    return m_Work.Add(StartRoutine(Work(mewkinId, isPatient, work)));
}

// The work is taken by value, because the loop outlives the call of Employ() that passed it.
Routine HostedFacilityController::Work(int32_t mewkinId, bool isPatient, std::function<Routine(Host)> work) const {
    if (isPatient) co_await Until([] { return !IslandHooks::IsHomeBusy(); });
    while (true) {
        co_await Until([mewkinId] { return static_cast<bool>(Find(mewkinId)); });
        // Looked up in each round, since the resident may have gone since the last one.
        const Host host = Find(mewkinId);
        const MewkinResidentController::Work busy(host.As<MewkinResidentController>());
        co_await work(host);
        // Work that ends at once would otherwise repeat endlessly within one frame.
        co_await Seconds(0);
    }
}
