/*
 * Builds requests to the game's server, sends them and turns their ends into results on a
 * RequestHandle. Send creates the handle with address, headers, time limits and body, and Retry
 * sends the same request again with the present session. Both go through SendNow, and the
 * request's end leads to Finish, which stores the result, reads the answer and calls OnFinished.
 * Result holds either the HTTP status of an answer or a State value, so callers must tell the two
 * apart.
 */
#include "server/AppServer.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "engine/tween/Tweens.h"
#include "engine/web/WebRequest.h"
#include "server/Api.h"
#include "server/records/SessionRecords.h"

namespace AppServer {
namespace {

constexpr const char* SessionKey = "TAVRO-SESSION-ID";
constexpr double TimeoutSeconds = 60;
constexpr size_t LongestAnswer = 16 << 20; // enough for a whole save
constexpr double QuietSeconds = 8;         // short, since code may wait for a quiet request without an indicator

bool IsCheck(API api) { return api == API::GetMaintenanceCheck || api == API::GetVersionCheck; }

void SetSession(HeaderList& headers) {
    // Removed first, so that a retry after the session was cleared doesn't carry the old id.
    headers.Remove(SessionKey);
    const Text& session = tavro_App_API::LoginDevicesResponse::TavroSessionId();
    if (!session.IsEmpty()) headers.Set(SessionKey, session);
}

int32_t ResultOf(const WebRequest& request) {
    switch (request.End()) {
        case WebEnd::Answered: return request.Answer()->Status;
        case WebEnd::Aborted: return int32_t(State::ABORTED);
        case WebEnd::ConnectTimedOut: return int32_t(State::NOTCONNECT);
        case WebEnd::TimedOut: return int32_t(State::TIMEOUT);
        default: return int32_t(State::ERROR);
    }
}

// Returns the record in the response, or null if it can't be read. Must not return an earlier record.
Shared<tavro_App_API::ResponseBase> ReadAnswer(const RequestHandle& handle) {
    // The record type depends on the status, so Finish must set Result and Response before calling
    // this.
    const Endpoint::Record record = Endpoint::Of(handle.Api).AnswerTo(handle.Result);
    if (!record.Type) return nullptr;
    try {
        const JsonValue json = Json::Parse(handle.Response->BodyText());
        if (json.GetKind() != JsonValue::Kind::Dict) return nullptr;
        const Shared<tavro_App_API::ResponseBase> answer = record.Make();
        // Json::Read gets an untyped address, which must be that of the whole record. The
        // dynamic_cast to void* yields the start of the most derived object, even if ResponseBase
        // doesn't lie at its beginning.
        Json::Read(*record.Type, dynamic_cast<void*>(answer.Get()), json);
        return answer;
    } catch (const std::exception&) {
        // Doesn't log the text, since responses contain the player's secrets.
        Log::Warning("The server's answer to " + EnumName(handle.Api) + " can't be read.");
        return nullptr;
    }
}

void Finish(const Shared<RequestHandle>& handle, const WebRequest& request) {
    handle->Response = request.Answer();
    handle->Result = ResultOf(request);
    if (request.End() == WebEnd::Answered) {
        handle->ResponseObject = ReadAnswer(*handle);
        // The server time is set before OnFinished runs, so the callback already sees it. An
        // answer that can't be read loses its HTTP status: even a 200 becomes JSONERROR.
        if (handle->ResponseObject) DateTimeUtil::SetServerTime(handle->ResponseObject->ServerTime);
        else handle->Result = int32_t(State::JSONERROR);
    }
    if (handle->OnFinished) handle->OnFinished(handle);
}

void SendNow(const Shared<RequestHandle>& handle) {
    // Clears what an earlier attempt left, so that a retried request no longer counts as aborted
    // and its old record can't pass for the new answer.
    handle->Result = 0;
    handle->ResponseObject = nullptr;
    try {
        handle->Request->Send();
    } catch (const std::exception& error) {
        Log::Error("Sending " + EnumName(handle->Api) + " failed: " + error.what());
        // Calls OnFinished later, since callers set it after this call.
        CallAfter(Process, 0, [handle] {
            handle->Result = int32_t(State::ERROR);
            if (handle->OnFinished) handle->OnFinished(handle);
        });
    }
}

} // namespace

bool RequestHandle::IsProcessing() const { return Request && Request->IsWorking(); }

bool IsSendable() { return ZUNBridge::IsInternetReachable(); }

// Fills the inputs in order, first into each "{}" of the path, then into the query keys without
// "=". For example, "/a/{}?x&y=1" with the inputs 5 and "b c" ends as "/a/5?x=b+c&y=1". Records
// aren't skipped, so the values for the address must come before a record in the list.
Text AddressOf(const Endpoint& endpoint, std::initializer_list<Input> inputs) {
    const std::string system = Define::Common::GetOS().Str(), version = Define::Common::URLVersion().Str();
    const Text filled = Text(endpoint.Path).Replace("{appver}", version).Replace("{os}", system);
    auto input = inputs.begin();
    const auto next = [&] {
        // Send calls AddressOf outside any try block, so this error reaches the caller of Send and
        // doesn't become a State.
        if (input == inputs.end())
            throw Error(ErrorKind::Argument, "Too few inputs for " + EnumName(endpoint.Id).Str());
        return WebRequest::Escape((input++)->Value);
    };

    std::string address = Define::Common::API_SERVER_HOST().Str() + "/api";
    if (endpoint.IsVersioned) address += "/" + version + "/" + system;
    std::string_view path = filled;
    // Without a "?" find returns npos, and the minimum turns it into the length: the whole text is
    // path and the query is empty.
    const size_t question = std::min(path.find('?'), path.size());
    std::string_view query = path.substr(question);
    path = path.substr(0, question);
    for (size_t at; (at = path.find("{}")) != path.npos; path.remove_prefix(at + 2))
        address.append(path.substr(0, at)).append(next());
    address += path;
    while (!query.empty()) {
        // Searches from 1, because position 0 holds the "?" or "&" that begins this key.
        const size_t end = std::min(query.find('&', 1), query.size());
        const std::string_view key = query.substr(0, end);
        address += key; // the key begins with "?" or "&"
        // Spaces are encoded as "+".
        if (key.find('=') == key.npos) address.append("=").append(next().Replace("%20", "+"));
        query.remove_prefix(end);
    }
    return address;
}

Shared<RequestHandle> Send(API api, std::initializer_list<Input> inputs, bool isQuiet) {
    const Endpoint& endpoint = Endpoint::Of(api);
    const Shared<RequestHandle> handle = New<RequestHandle>();
    handle->Api = api;

    handle->Request = std::make_shared<WebRequest>(endpoint.Method, AddressOf(endpoint, inputs));
    WebRequest& request = *handle->Request;
    const bool isBrief = IsCheck(api) || (isQuiet && api == API::PostLogin); // the title waits for these
    // A quiet request other than these brief ones gets 8 s to connect, 60 s as Timeout and 8 s of
    // standstill. A version check gets 8 s for both connecting and Timeout, quiet or not.
    request.ConnectTimeout = isQuiet || isBrief ? QuietSeconds : TimeoutSeconds;
    request.Timeout = isBrief ? QuietSeconds : TimeoutSeconds;
    // Limits the time without data, not the whole time, since uploading a save may take longer.
    if (isQuiet) request.Standstill = QuietSeconds;
    request.LongestAnswer = LongestAnswer;
    SetSession(request.Headers);
    request.Headers.Set("content-type", "application/json");
    request.Headers.Set("accept-encoding", "gzip");
    request.Headers.Set("user-agent", "gzip");
    if (endpoint.Method != WebMethod::Get) {
        // Requests other than GET carry a JSON body even without a record. If several inputs have
        // one, the last wins.
        Text body = "{}";
        for (const Input& input : inputs)
            if (input.Record) body = Json::Write(*input.Type, input.Record, Json::Form::WithoutAbsent);
        request.SetBody(body);
    }
    // Captures only a weak reference: if nobody holds the handle any more, nobody needs the response.
    request.OnFinished.Set(Process, [weak = std::weak_ptr(handle.Pointer()), raw = handle.Get()](WebRequest& request) {
        // The handle owns the request and the request owns this callback, so a strong reference
        // would keep all three alive in a circle. The raw pointer is used only once the lock has
        // succeeded.
        if (std::shared_ptr<void> owner = weak.lock()) Finish(Shared<RequestHandle>(std::move(owner), raw), request);
    });

    if (IsSendable()) SendNow(handle);
    else handle->Result = int32_t(State::CONNECTERROR);
    return handle;
}

// Reuses the address and body built by Send and renews only the session header, as the id may have
// changed since.
void Retry(const Shared<RequestHandle>& handle) {
    SetSession(handle->Request->Headers);
    if (IsSendable()) {
        SendNow(handle);
        return;
    }
    handle->Result = int32_t(State::CONNECTERROR);
    // Unlike in Send, the callback can be set by now, so it is told at once, before Retry returns.
    if (handle->OnFinished) handle->OnFinished(handle);
}

Text ResultString(int32_t result) { return EnumName(static_cast<State>(result)); }

bool IsOfPresentSession(const RequestHandle& handle) {
    // The header keeps the id from Send or the last Retry, so a handle stops matching when a
    // different session has begun since.
    return handle.Request->Headers.Get(SessionKey) == tavro_App_API::LoginDevicesResponse::TavroSessionId();
}

} // namespace AppServer
