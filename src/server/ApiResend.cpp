/*
 * Repeats aborted requests one at a time, aborts or drops running ones, and asks the server
 * whether the app must be updated or is under maintenance. Everything here works on the shared
 * list behind GetRunningCalls(). Resending runs as a task, with IsResending keeping a second one
 * from starting beside it. The version check reports both through its return value and through
 * flags in ServiceState.
 */
#include "engine/web/WebRequest.h"
#include "server/RunningCalls.h"
#include "server/ServerHooks.h"
#include "server/records/SessionRecords.h"
#include "session/ServiceState.h"

namespace tavro_App_API {
namespace {

constexpr float PauseSeconds = 0.1f; // between two requests

// Retry overwrites Result, so a call that was sent again stops matching unless it is aborted once
// more.
bool IsAborted(const Shared<RunningCall>& call) { return call->Handle->Result == int32_t(AppServer::State::ABORTED); }

Shared<RunningCall> NextAborted() {
    const Shared<RunningCall>* call = GetRunningCalls().Calls.Find(IsAborted);
    return call ? *call : nullptr;
}

// True if no request is running. Requests of the analytics don't count: they are never aborted, and nothing waits for
// them.
bool HaveAllEnded() {
    return !GetRunningCalls().Calls.Find(
        [](const auto& call) { return !call->Handle->IsDone() && !call->IsActionLog(); });
}

// Searches the list afresh in each round, so calls aborted while the task waits are picked up too,
// including one that was just retried.
Task<> Resend() {
    while (true) {
        // Sends nothing while the player answers a dialog.
        co_await Until([] { return HaveAllEnded() && !ServerHooks::IsErrorDialogOpen(); });
        const Shared<RunningCall> call = NextAborted();
        if (!call) break;
        co_await Until([&] { return !call->Handle->IsProcessing(); });
        // The request may have been sent again or dropped meanwhile. Sending it twice could have its effect twice.
        if (!IsAborted(call) || !GetRunningCalls().Has(call)) continue;
        AppServer::Retry(call->Handle);
        // The pause counts from the sending. An answer after 0.05 s still leaves 0.1 s before the
        // next round, while one after 2 s adds no pause.
        co_await Seconds(PauseSeconds);
        co_await Until([&] { return call->Handle->IsDone(); });
    }
    GetRunningCalls().IsResending = false;
}

} // namespace

void ResendAborted() {
    RunningCalls& calls = GetRunningCalls();
    if (calls.IsResending || calls.IsRebooting) return;
    // Set before the task starts, so that another call returns above until Resend has found no
    // aborted request left.
    calls.IsResending = true;
    StartTask(calls.Token(), Resend());
}

namespace ApiRequest {

void AbortAllConnection() {
    for (const Shared<RunningCall>& call : GetRunningCalls().Calls.Snapshot())
        if (!call->Handle->IsDone() && !call->IsLogin() && !call->IsActionLog()) call->Handle->Request->Abort();
}

void RemoveAllConnection() {
    AbortAllConnection();
    RunningCalls& calls = GetRunningCalls();
    // Walks a snapshot, since Drop changes the list during the loop.
    for (const Shared<RunningCall>& call : calls.Calls.Snapshot()) {
        // Keeps the unfinished requests that AbortAllConnection spares as well. Once done, they
        // are dropped like the others.
        if ((call->IsLogin() || call->IsActionLog()) && !call->Handle->IsDone()) continue;
        if (!IsAborted(call)) calls.Release(call->Name); // aborted requests have released their names already
        calls.Drop(call);
    }
}

Task<VERSIONCHECKRESULT> VersionCheck() {
    struct Outcome {
        bool IsAnswered = false, IsMaintenance = false;
        int32_t Status = 0;
    };
    // Shared with both callbacks, so their target stays valid however long they are kept.
    const Shared<Outcome> outcome = New<Outcome>();
    const bool started = GetVersionCheck({Process,
                                          [outcome](const Shared<VersionCheckResponse>& answer) {
                                              outcome->Status = answer->Status;
                                              outcome->IsAnswered = true;
                                          }},
                                         {Process,
                                          [outcome](const Shared<ErrorResponse>& error) {
                                              outcome->IsMaintenance = error->Code == MAINTENANCE_CODE;
                                              outcome->IsAnswered = true;
                                          }},
                                         {.Mute = true});
    // A dropped request calls no callback.
    const auto isRunning = [] {
        return GetRunningCalls().Calls.Find([](const auto& call) { return call->Name == GetVersionCheck.Name; });
    };
    if (started) co_await Until([&] { return outcome->IsAnswered || !isRunning(); });

    ServiceState& service = GetService();
    if (outcome->IsMaintenance) {
        service.RequestMaintenancePopup = true;
        co_return VERSIONCHECKRESULT::MAINTENANCE;
    }
    constexpr int32_t Newer = 2, Unsupported = 3;
    // Status 2 asks for an update but leaves the version supported, 3 asks for it and marks the
    // version unsupported. If the check didn't start, was dropped or failed without the
    // maintenance code, Status is still 0 and the result is NONE.
    const bool needsUpdate = outcome->Status == Newer || outcome->Status == Unsupported;
    service.RequestAppUpdatePopup = needsUpdate;
    if (needsUpdate) {
        service.IsSupportVersion = outcome->Status == Newer;
        co_return VERSIONCHECKRESULT::NEED_VERSIONUP;
    }
    service.RequestMaintenancePopup = false;
    co_return VERSIONCHECKRESULT::NONE;
}

} // namespace ApiRequest

} // namespace tavro_App_API
