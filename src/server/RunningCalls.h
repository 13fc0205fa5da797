#pragma once

#include "engine/async/Task.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"

namespace tavro_App_API {

struct MaintenanceResponse;

// A request, from sending until its caller has got the result.
struct RunningCall {
    Text Name;
    Shared<AppServer::RequestHandle> Handle;
    std::function<void(const Shared<ResponseBase>&)> Succeeded;
    Failed OnFailed;
    bool IsReleasedFirst = false;
    Ref<Object> Asker; // the owner of the callbacks

    bool IsLogin() const;
    bool IsActionLog() const;
    bool IsQuiet() const; // true if the player doesn't notice the request
    void ShowSign() const; // shows the indicator if the caller wants one; called whenever the request is sent
};

// The state that is shared by the sources of ApiRequest.
struct RunningCalls {
    List<Shared<RunningCall>> Calls; // log-ins come first
    List<Text> Names;                // kinds of requests that can't be sent now, since one is running
    bool IsRebooting = false;
    bool IsResending = false;
    int32_t FailedComboCount = 0; // failures since the last success
    Shared<CancelSource> Tasks;   // created on first use

    void Add(const Shared<RunningCall>& call, const CallOptions& options);
    void Release(const Text& name);
    void Drop(const Shared<RunningCall>& call);
    bool Has(const Shared<RunningCall>& call) const;
    bool IsLoggingIn() const;
    // Returns the token for tasks that must end when the game has restarted.
    CancelToken Token();
};

RunningCalls& GetRunningCalls();

constexpr const char *LoginName = "PostLogin", *SessionRefreshName = "PostLogin_SessionRefresh",
                     *ActionLogName = "PutActionLog", *MaintenanceCheckName = "GetMaintenanceCheck", *Muted = "Mute";
constexpr int32_t MaintenanceStatus = 503;

// Handles a failed request according to the table of network errors.
void HandleFailure(const Shared<RunningCall>& call);
// Sends the aborted requests again when all others have ended.
void ResendAborted();

} // namespace tavro_App_API
