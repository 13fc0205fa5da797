/*
 * Decides what becomes of a request that has failed. HandleFailure() gives failures of analytics
 * straight to the caller, leaves aborted requests to ResendAborted() and starts Answer() for the
 * others. Answer() builds an error record, lets Judge() pick a row of the error table, and then
 * tells the caller, settles the matter silently or opens a dialog whose buttons start Settle().
 * Settle() restarts the game, or logs in if needed and sends the same handle again. Other code may
 * drop a call during any of the waits, so the steps look it up in RunningCalls again before they
 * act on it.
 */
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/player/NetworkErrorDatas.h"
#include "engine/files/Log.h"
#include "engine/web/WebRequest.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/RunningCalls.h"
#include "server/ServerHooks.h"
#include "server/records/SessionRecords.h"
#include "session/ServiceState.h"

namespace tavro_App_API {
namespace {

constexpr int32_t SilentLogins = 10; // up to this many failures in a row, logs in again without a dialog
constexpr int64_t FreshSession = 61; // seconds after a log-in in which a new one would be pointless
constexpr float LoginPauseSeconds = 0.5f;

// Never returns null. The server's own error record is passed on as it is; for other failures a
// new one is made, with the result of the request or the code of the maintenance notice.
Shared<ErrorResponse> ErrorOf(const AppServer::RequestHandle& handle) {
    const Shared<ResponseBase>& answer = handle.ResponseObject;
    Shared<ErrorResponse> error = answer ? answer.As<ErrorResponse>() : nullptr;
    if (!error) {
        error = New<ErrorResponse>();
        error->Code = handle.Result;
        if (const Shared<MaintenanceResponse> maintenance = answer ? answer.As<MaintenanceResponse>() : nullptr) {
            error->Code = maintenance->Code;
            error->ServerTime = maintenance->ServerTime;
        }
    }
    if (error->Message.IsAbsent()) error->Message = "";
    // For unreadable data, Result holds the JSONERROR state, so the status comes from the
    // response. Otherwise 500 stays 500, and a negative state becomes 0.
    const bool isUnreadable = handle.Result == int32_t(AppServer::State::JSONERROR);
    error->Status = isUnreadable ? handle.Response->Status : std::max(handle.Result, 0);
    return error;
}

// Retry remains if no row fits or if the row names an unknown dialog type.
struct Verdict {
    FailedDialogType Type = FailedDialogType::Retry;
    Text Message;
};

// The first row that fits in all five columns decides, and -1 fits everything. So a row with
// ServerErrorCode 33 and -1 elsewhere must stand before a row of only -1, or it is never reached.
Verdict Judge(const AppServer::RequestHandle& handle, const ErrorResponse& error) {
    const auto fitsText = [](const Text& wanted, const Text& value) { return wanted == "-1" || wanted == value; };
    const auto fits = [](int32_t wanted, int32_t value) { return wanted == -1 || wanted == value; };
    Verdict verdict{.Message = error.Message};
    const Shared<NetworkErrorDatas> table = GetTables().mNetworkErrorDatas;
    if (!table) return verdict;
    const Text state = ServerHooks::GameState();
    for (const auto& row : table->datas) {
        if (!fitsText(row->ApiName, handle.CallMethodName) || !fitsText(row->CallOption, handle.CallOption) ||
            !fitsText(row->SceneName, state) || !fits(row->NetworkErrorCode, handle.Result) ||
            !fits(row->ServerErrorCode, error.Code))
            continue;
        // A row without a text keeps the server's message. Otherwise the row's text replaces it,
        // with the error code on a second line.
        if (const Text message = row->LocalizedMessage(); !message.IsEmpty())
            verdict.Message =
                message + "\n" + LocalizeManager::GetWording("SYSTEM_ERRORCODE_FORMAT1") + ToText(error.Code);
        const Nullable<FailedDialogType> type = ParseEnum<FailedDialogType>(row->DialogType);
        if (type.HasValue()) verdict.Type = type.Value();
        break;
    }
    return verdict;
}

// Passes the failure to the caller without a dialog.
void TellCaller(const Shared<RunningCall>& call, const Shared<ErrorResponse>& error) {
    RunningCalls& calls = GetRunningCalls();
    // The call may have been dropped while its failure was waiting. Then its callbacks must not
    // run.
    if (!calls.Has(call)) return;
    const Shared<ResponseBase>& answer = call->Handle->ResponseObject;
    if (const Shared<MaintenanceResponse> maintenance = answer ? answer.As<MaintenanceResponse>() : nullptr;
        maintenance && maintenance->Code == ApiRequest::MAINTENANCE_CODE) {
        ServiceState& service = GetService();
        service.RequestMaintenancePopup = true;
        service.MaintenanceMessage = maintenance->Message;
        service.MaintenanceFinishedTime = maintenance->FinishedTime;
        service.MaintenanceURL = maintenance->URL;
    }
    // Dropped before the callback, so that the callback no longer finds this call among the
    // running ones. The name stays taken until after the callback, unless the kind is released
    // first.
    calls.Drop(call);
    if (call->IsReleasedFirst) calls.Release(call->Name);
    call->OnFailed(error);
    if (!call->IsReleasedFirst) calls.Release(call->Name);
}

bool HasFreshSession() {
    // Without a session id, the player hasn't logged in since the program started.
    if (LoginDevicesResponse::TavroSessionId().IsEmpty()) return false;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (!data || !data->mPlayer) return false;
    const int64_t passed = DateTimeUtil::NowSeconds() - data->mPlayer->LatestLoginTime;
    // The stored time comes from the server. If the clock here lags behind it, the difference is
    // negative and the session doesn't count as fresh. 60 seconds are fresh, 61 are not.
    return passed >= 0 && passed < FreshSession;
}

void Restart() {
    RunningCalls& calls = GetRunningCalls();
    if (calls.IsRebooting) return;
    // Set before the requests are removed, so that Start() and PostLogin() refuse new ones from
    // here on. The names are cleared because removed requests won't release theirs.
    calls.IsRebooting = true;
    calls.Names.Clear();
    ApiRequest::RemoveAllConnection();
    calls.FailedComboCount = 0;
    ServerHooks::RestartGame();
}

// Logs in without a dialog, and retries until that succeeds. Returns false if the server no longer knows the player. In
// that case the game restarts, and the title asks the player what to do.
Task<bool> LogInSilently() {
    // Shared with the callbacks, which may outlive this coroutine. A failure sets only IsAnswered
    // and leaves Answer null.
    struct Outcome {
        bool IsAnswered = false;
        Shared<LoginDevicesResponse> Answer;
    };
    while (true) {
        const Shared<Outcome> outcome = New<Outcome>();
        const bool started =
            ApiRequest::PostLogin(2,
                                  {Process,
                                   [outcome](const Shared<LoginDevicesResponse>& answer) {
                                       outcome->Answer = answer;
                                       outcome->IsAnswered = true;
                                   }},
                                  {Process, [outcome] { outcome->IsAnswered = true; }}, {.Mute = true}, true);
        // A refused log-in calls neither callback, so waiting for it would never end.
        if (started) co_await Until([&] { return outcome->IsAnswered; });
        if (outcome->Answer) {
            ServerHooks::HasLoggedInAgain();
            if (!outcome->Answer->IsNew) co_return true;
            Restart();
            co_return false;
        }
        // Also needed if PostLogin() was refused: without a pause, the loop would spin without
        // ever giving up control.
        co_await RealSeconds(LoginPauseSeconds);
    }
}

// Sends a failed request again. The caller gets the response as usual.
Task<> SendAgain(Shared<RunningCall> call) {
    co_await Until([&] { return !call->Handle->IsProcessing(); });
    // Aborted requests are sent again by ResendAborted.
    const bool waitsForAnswer = call->Handle->IsDone() && !call->Handle->IsSuccess();
    const bool isAborted = call->Handle->Result == int32_t(AppServer::State::ABORTED);
    if (!GetRunningCalls().Has(call) || !waitsForAnswer || isAborted) co_return;
    // Reuses the handle, so the callbacks and the entry in RunningCalls stay valid.
    AppServer::Retry(call->Handle);
    call->ShowSign();
}

// Carries out the choice of the dialog, or the silent log-in. Types other than Reboot and the two
// log-ins just send the request again.
Task<> Settle(Shared<RunningCall> call, FailedDialogType type) {
    co_await Until([] { return !ServerHooks::IsErrorDialogOpen(); });
    if (type == FailedDialogType::Reboot) {
        Restart();
        co_return;
    }
    if (type == FailedDialogType::ReLogin || type == FailedDialogType::MuteLogin) {
        // If two devices logged in automatically, they would take the session from each other forever. So after a
        // recent log-in, only the player can cause a new one.
        const bool mustLogIn = type == FailedDialogType::ReLogin && AppServer::IsOfPresentSession(*call->Handle);
        // If two requests fail because of the same old session, the first one logs in. The second
        // finds that log-in running or its session fresh, and only waits before it is sent again.
        const bool isKnown = GetRunningCalls().IsLoggingIn() || (HasFreshSession() && !mustLogIn);
        if (!isKnown) {
            const bool goesOn = co_await LogInSilently();
            if (!goesOn) co_return;
        }
        // A failed log-in is itself in the list of running calls, so it would wait for itself
        // here.
        co_await Until([&] { return call->IsLogin() || !GetRunningCalls().IsLoggingIn(); });
    }
    co_await SendAgain(call);
}

Task<> Answer(Shared<RunningCall> call) {
    // Shows one dialog at a time.
    co_await Until([] { return !ServerHooks::IsErrorDialogOpen(); });
    RunningCalls& calls = GetRunningCalls();
    if (calls.IsRebooting) calls.Drop(call); // otherwise the restart would wait for this request
    if (!calls.Has(call)) co_return;

    const Shared<ErrorResponse> error = ErrorOf(*call->Handle);
    Verdict verdict = Judge(*call->Handle, *error);
    error->Message = verdict.Message;
    ++calls.FailedComboCount;
    // The counter includes the present failure and returns to 0 with the next success. So the
    // tenth failure in a row still logs in silently, and the eleventh shows the dialog.
    if (verdict.Type == FailedDialogType::ReLogin && calls.FailedComboCount <= SilentLogins)
        verdict.Type = FailedDialogType::MuteLogin;
    const bool isIgnored = verdict.Type == FailedDialogType::Maintenance && GetService().OfflineMode;
    if (verdict.Type == FailedDialogType::None || isIgnored ||
        (verdict.Type != FailedDialogType::MuteLogin && !ServerHooks::ShowErrorDialog)) {
        co_await Seconds(0);
        TellCaller(call, error);
        co_return;
    }
    // Taken before the dialog opens. A button pressed after RebootFinished() then uses the
    // cancelled token and not that of the new run.
    const CancelToken token = calls.Token();
    if (verdict.Type == FailedDialogType::MuteLogin) {
        co_await Settle(call, verdict.Type);
        co_return;
    }
    const auto settle = [token, call](FailedDialogType type) { StartTask(token, Settle(call, type)); };
    ServerHooks::ShowErrorDialog(
        verdict.Type, call->Handle->RetryCount, verdict.Message,
        [settle, call, type = verdict.Type] {
            ++call->Handle->RetryCount;
            settle(type);
        },
        [settle] { settle(FailedDialogType::Reboot); });
}

} // namespace

// Called by Finish() for each call that hasn't succeeded.
void HandleFailure(const Shared<RunningCall>& call) {
    RunningCalls& calls = GetRunningCalls();
    if (call->IsActionLog()) {
        TellCaller(call, ErrorOf(*call->Handle));
    } else if (call->Handle->Result == int32_t(AppServer::State::ABORTED)) {
        // Only the name becomes free here. The call stays in the list so that it can be sent
        // again.
        calls.Release(call->Name);
        ResendAborted();
    } else {
        StartTask(calls.Token(), Answer(call));
    }
}

} // namespace tavro_App_API
