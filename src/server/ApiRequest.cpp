/*
 * Keeps the running requests and takes each one from sending to its end. ApiCallKind::Start()
 * refuses or sends a request, takes its name and passes it to RunningCalls::Add(), which makes the
 * handle report to Finish(). Finish() calls the success callback or turns to HandleFailure(). Two
 * states are kept apart: Names tells which kinds are taken, while Calls holds the requests that
 * aren't resolved, including failed ones that wait for a dialog or a log-in.
 */
#include "server/ApiRequest.h"

#include "engine/files/Log.h"
#include "engine/values/Static.h"
#include "engine/web/WebRequest.h"
#include "server/ConnectingPanel.h"
#include "server/RunningCalls.h"
#include "server/records/SessionRecords.h"

namespace tavro_App_API {
namespace {

// Makes the next request use a new connection, after this one has failed or returned damaged data.
void CloseConnectionNextTime(engine::WebRequest& request) {
    // Only headers that the request already has are changed; none are added.
    constexpr const char* Values[][2] = {{"Proxy-Connection", "Close"}, {"Connection", "Close, TE"}};
    for (const auto& [name, value] : Values)
        if (request.Headers.Has(name)) request.Headers.Set(name, value);
}

void Finish(const Shared<RunningCall>& call) {
    RunningCalls& calls = GetRunningCalls();
    const AppServer::RequestHandle& handle = *call->Handle;
    const Shared<ResponseBase> answer = handle.ResponseObject;
    const Shared<MaintenanceResponse> maintenance = answer ? answer.As<MaintenanceResponse>() : nullptr;
    // A maintenance notice is the expected answer to the maintenance check. It therefore goes to
    // the success callback, although the status tells of a failure.
    const bool tellsMaintenance = call->Name == MaintenanceCheckName && handle.Result == MaintenanceStatus &&
                                  maintenance && maintenance->Code == ApiRequest::MAINTENANCE_CODE;
    if (handle.IsSuccess() || tellsMaintenance) {
        if (handle.IsSuccess()) calls.FailedComboCount = 0;
        else ApiRequest::AbortAllConnection();
        // Kinds marked ReleaseFirst become free before the callback, so it can send the same
        // request again. For the others, such an attempt is refused until the callback has
        // returned.
        if (call->IsReleasedFirst) calls.Release(call->Name);
        if (call->Succeeded) call->Succeeded(answer);
        if (!call->IsReleasedFirst) calls.Release(call->Name);
        // Dropped only after the callback, which still sees this call in ConnectionCount() and
        // IsAwaitedBy().
        calls.Drop(call);
        return;
    }
    const bool isAborted = handle.Result == int32_t(AppServer::State::ABORTED); // because another request has failed
    // Aborted requests must not abort further ones, and failures of muted requests and analytics
    // leave the others running.
    if (!isAborted && !call->IsActionLog() && handle.CallOption != Muted) ApiRequest::AbortAllConnection();
    if (handle.Result == int32_t(AppServer::State::ERROR) || handle.Result == int32_t(AppServer::State::JSONERROR))
        CloseConnectionNextTime(*handle.Request);
    HandleFailure(call);
}

} // namespace

bool RunningCall::IsLogin() const { return Name == LoginName || Name == SessionRefreshName; }
bool RunningCall::IsActionLog() const { return Name == ActionLogName; }
// A muted request that shows the indicator isn't quiet, because the player sees that it is
// running.
bool RunningCall::IsQuiet() const { return Handle->CallOption == Muted && !Handle->IsShowConnectingPanel; }

void RunningCall::ShowSign() const {
    const Ref<ConnectingPanel> panel = Handle->IsShowConnectingPanel ? ConnectingPanel::Find() : nullptr;
    if (panel) panel->Show(ConnectingPanel::ConnectType::ApiRequest, false);
}

RunningCalls& GetRunningCalls() {
    static Static<RunningCalls> s_Calls;
    return s_Calls;
}

void RunningCalls::Add(const Shared<RunningCall>& call, const CallOptions& options) {
    AppServer::RequestHandle& handle = *call->Handle;
    handle.CallMethodName = call->Name;
    if (options.Mute) handle.CallOption = Muted;
    handle.IsShowConnectingPanel = options.ShowConnect;
    // Finds the call by its handle, so a dropped call is ignored. The loop needs a snapshot
    // because Finish() changes the list.
    handle.OnFinished = [](const Shared<AppServer::RequestHandle>& handle) {
        for (const Shared<RunningCall>& call : GetRunningCalls().Calls.Snapshot())
            if (call->Handle == handle) Finish(call);
    };
    // Log-ins go to the front, so loops over the list meet them before other requests.
    if (call->IsLogin()) Calls.Insert(0, call);
    else Calls.Add(call);
    // There was no network. Callers expect their callbacks later, as for a response from the server.
    if (handle.IsDone())
        StartTask(Token(), [](Shared<RunningCall> call) -> Task<> {
            co_await Seconds(0);
            if (GetRunningCalls().Has(call)) Finish(call);
        }(call));
    call->ShowSign();
}

void RunningCalls::Release(const Text& name) { Names.Remove(name); }
void RunningCalls::Drop(const Shared<RunningCall>& call) { Calls.Remove(call); }
bool RunningCalls::Has(const Shared<RunningCall>& call) const { return Calls.Contains(call); }

// All tasks share one source, made when first needed. After RebootFinished() has cancelled and
// cleared it, the next task gets a new one.
CancelToken RunningCalls::Token() {
    if (!Tasks) Tasks = New<CancelSource>();
    return Tasks->Token();
}

// A failed log-in counts too, as long as it stays in the list.
bool RunningCalls::IsLoggingIn() const {
    return Calls.Find([](const auto& call) { return call->IsLogin(); }) != nullptr;
}

bool ApiCallKind::Start(std::initializer_list<AppServer::Input> inputs,
                        std::function<void(const Shared<ResponseBase>&)> succeeded, const Failed& failed,
                        const CallOptions& options, const Ref<Object>& asker) const {
    RunningCalls& calls = GetRunningCalls();
    // With IsCheckMultiConnect, even a kind marked SideBySide is refused while its name is taken.
    const bool maySideBySide = (Marks & SideBySide) && !options.IsCheckMultiConnect;
    if (calls.IsRebooting || (!maySideBySide && calls.Names.Contains(Name))) return false;
    CallOptions fixed = options;
    if (Shows == Never) fixed.ShowConnect = false;
    if (Shows == Always && !fixed.Mute) fixed.ShowConnect = true; // the player doesn't wait for muted requests
    // Mute alone makes a request quiet. Mute together with ShowConnect doesn't, unless the kind is
    // Never, which has just cleared ShowConnect.
    const bool isQuiet = fixed.Mute && !fixed.ShowConnect;
    const auto call = New<RunningCall>(Name, AppServer::Send(Api, inputs, isQuiet), std::move(succeeded), failed,
                                       (Marks & ReleaseFirst) != 0, asker);
    calls.Names.Add(Name);
    calls.Add(call, fixed);
    return true;
}

Task<> ApiCallKind::UntilFree() const {
    // Copied into the condition, so the wait doesn't depend on this object.
    const Text name = Name;
    co_await Until([=] { return !GetRunningCalls().Names.Contains(name); });
}

void ApiCallKind::ReportOtherRecord() const {
    Log::Error(std::string(Name) + ": ApiRequest.h names another record than Endpoint.cpp, so nobody gets the answer");
}

namespace ApiRequest {

int ConnectionCount() {
    int count = 0;
    for (const Shared<RunningCall>& call : GetRunningCalls().Calls) count += !call->IsActionLog();
    return count;
}

int AwaitedConnectionCount() {
    int count = 0;
    for (const Shared<RunningCall>& call : GetRunningCalls().Calls) count += !call->IsActionLog() && !call->IsQuiet();
    return count;
}

// Compares addresses. Start() gets the first owner of the success callback, or that of the failure
// callback if there is no other.
bool IsAwaitedBy(const Object& asker) {
    return GetRunningCalls().Calls.Find([&](const Shared<RunningCall>& call) { return call->Asker == &asker; });
}

// Finished requests are left out, since one that waits for a dialog is no longer connecting.
int ConnectionCountForConnectingPanel() {
    int count = 0;
    for (const Shared<RunningCall>& call : GetRunningCalls().Calls)
        count += call->Handle->IsShowConnectingPanel && !call->Handle->IsDone();
    return count;
}

bool Rebooting() { return GetRunningCalls().IsRebooting; }

// Cancels the tasks first, so that none goes on with a call removed below. Requests are accepted
// again only at the end, when the old state is gone.
void RebootFinished() {
    RunningCalls& calls = GetRunningCalls();
    if (calls.Tasks) calls.Tasks->Cancel();
    calls.Tasks = nullptr;
    // Failed requests will no longer be handled.
    calls.Calls.RemoveIf([](const Shared<RunningCall>& call) { return call->Handle->IsDone(); });
    calls.IsResending = false;
    calls.IsRebooting = false;
}

// The cancelled source isn't cleared, so tasks started later get a cancelled token as well. The
// flag also makes Restart() return at once.
void CloseForGood() {
    GetRunningCalls().IsRebooting = true;
    RemoveAllConnection();
    if (GetRunningCalls().Tasks) GetRunningCalls().Tasks->Cancel();
}

} // namespace ApiRequest

} // namespace tavro_App_API
