#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "server/Endpoint.h"

namespace engine {
class WebRequest;
struct WebAnswer;
} // namespace engine

// The HTTP client for the game server. Game code uses ApiRequest, which is based on this.
namespace AppServer {

// Results of requests that got no valid response. Other results are HTTP statuses.
ENUM(State, int32_t, SUCCESS = 0, ERROR = -1, ABORTED = -2, NOTCONNECT = -3, TIMEOUT = -4, NOWSENDING = -5,
     CONNECTERROR = -6, JSONERROR = -7, OVERACCESS = -8, NOMATCH_SEQUENCE = -9);

// A request to the server. It is reused when the request is sent again.
struct RequestHandle {
    Text CallMethodName;
    Text CallOption;
    int32_t RetryCount = 0;
    AppServer::API Api;
    Shared<tavro_App_API::ResponseBase> ResponseObject; // the record in the latest response
    std::function<void(const Shared<RequestHandle>&)> OnFinished;
    std::shared_ptr<engine::WebRequest> Request;
    Shared<engine::WebAnswer> Response;
    int32_t Result = 0; // 0 while the request is running, then the HTTP status or a State
    bool IsShowConnectingPanel = false;

    bool IsDone() const { return Result != 0; }
    bool IsSuccess() const { return Result >= 200 && Result <= 299; }
    // True while the request is still being processed, even if it has been aborted.
    bool IsProcessing() const;
};

// An input of a request: a part of its path, a value of its query, or the record to be sent.
class Input {
public:
    Input(int32_t value) : Value(ToText(value)) {}
    Input(int64_t value) : Value(ToText(value)) {}
    Input(Text value) : Value(std::move(value)) {}
    template <class T>
    requires requires { typename T::DescribedClass; }
    Input(const T& record) : Record(&record), Type(&engine::TypeOf<T>) {}

    Text Value;
    const void* Record = nullptr;
    const engine::TypeInfo* Type = nullptr;
};

// Sends a request. OnFinished is never called before this function returns. Without a network, nothing is sent, the
// result is CONNECTERROR, and OnFinished isn't called. isQuiet is for requests that the player hasn't caused: they end
// after a few seconds without data.
Shared<RequestHandle> Send(API api, std::initializer_list<Input> inputs, bool isQuiet = false);
// Sends the same request again with the current session. Must not be called while the request is being processed.
// Without a network, the result is CONNECTERROR, and OnFinished is called before this function returns.
void Retry(const Shared<RequestHandle>& handle);

Text ResultString(int32_t result);
// Returns the address of a request. Never log it, since it may contain secrets.
Text AddressOf(const Endpoint& endpoint, std::initializer_list<Input> inputs);
bool IsSendable();
// True if the request was last sent with the current session.
bool IsOfPresentSession(const RequestHandle& handle);

} // namespace AppServer
