#include "engine/web/WebRequest.h"
#include "server/RunningCalls.h"
#include "server/ServerHooks.h"
#include "server/records/SessionRecords.h"
#include "session/ServiceState.h"

namespace tavro_App_API {
namespace {

constexpr float PauseSeconds = 0.1f; // between the calls that are sent again

bool IsAborted(const Shared<RunningCall>& call) { return call->Handle->Result == int32_t(AppServer::State::ABORTED); }

Shared<RunningCall> NextAborted() {
    const Shared<RunningCall>* call = GetRunningCalls().Calls.Find(IsAborted);
    return call ? *call : nullptr;
}

// Records of the analytics are never stopped, and hold up nobody.
bool HaveAllEnded() {
    return !GetRunningCalls().Calls.Find(
        [](const auto& call) { return !call->Handle->IsDone() && !call->IsActionLog(); });
}

Task<> Resend() {
    while (true) {
        // While the player answers a dialog nothing more goes to the server.
        co_await Until([] { return HaveAllEnded() && !ServerHooks::IsErrorDialogOpen(); });
        const Shared<RunningCall> call = NextAborted();
        if (!call) break;
        co_await Until([&] { return !call->Handle->IsProcessing(); });
        // Someone else may have sent or dropped it meanwhile: twice would count twice.
        if (!IsAborted(call) || !GetRunningCalls().Has(call)) continue;
        AppServer::Retry(call->Handle);
        co_await Seconds(PauseSeconds);
        co_await Until([&] { return call->Handle->IsDone(); });
    }
    GetRunningCalls().IsResending = false;
}

} // namespace

void ResendAborted() {
    RunningCalls& calls = GetRunningCalls();
    if (calls.IsResending || calls.IsRebooting) return;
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
    for (const Shared<RunningCall>& call : calls.Calls.Snapshot()) {
        if ((call->IsLogin() || call->IsActionLog()) && !call->Handle->IsDone()) continue;
        if (!IsAborted(call)) calls.Release(call->Name); // the others were free already
        calls.Drop(call);
    }
}

Task<VERSIONCHECKRESULT> VersionCheck() {
    struct Outcome {
        bool IsAnswered = false, IsMaintenance = false;
        int32_t Status = 0;
    };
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
    // Dropped calls are not answered any more.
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
