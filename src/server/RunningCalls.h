#pragma once

#include "engine/async/Task.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"

namespace tavro_App_API {

struct MaintenanceResponse;

// A call from its start until its caller has an answer.
struct RunningCall {
    Text Name;
    Shared<AppServer::RequestHandle> Handle;
    std::function<void(const Shared<ResponseBase>&)> Succeeded;
    Failed OnFailed;
    bool IsReleasedFirst = false;
    Ref<Object> Asker; // hears the answer

    bool IsLogin() const;
    bool IsActionLog() const;
    bool IsQuiet() const; // the player knows nothing of it
    void ShowSign() const; // if its caller has asked for one; whenever it is sent
};

// The state that the sources of ApiRequest share.
struct RunningCalls {
    List<Shared<RunningCall>> Calls; // log-ins first
    List<Text> Names;                // calls that may not be started now
    bool IsRebooting = false;
    bool IsResending = false;
    int32_t FailedComboCount = 0; // failures since the last success
    Shared<CancelSource> Tasks;   // made when it is needed

    void Add(const Shared<RunningCall>& call, const CallOptions& options);
    void Release(const Text& name);
    void Drop(const Shared<RunningCall>& call);
    bool Has(const Shared<RunningCall>& call) const;
    bool IsLoggingIn() const;
    // Ends what still waits when the game has started over.
    CancelToken Token();
};

RunningCalls& GetRunningCalls();

constexpr const char *LoginName = "PostLogin", *SessionRefreshName = "PostLogin_SessionRefresh",
                     *ActionLogName = "PutActionLog", *MaintenanceCheckName = "GetMaintenanceCheck", *Muted = "Mute";
constexpr int32_t MaintenanceStatus = 503;

// Answers a failed call as the table of network errors says.
void HandleFailure(const Shared<RunningCall>& call);
// Sends the aborted calls again when all others have ended.
void ResendAborted();

} // namespace tavro_App_API
