#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "server/Endpoint.h"

namespace engine {
class WebRequest;
struct WebAnswer;
} // namespace engine

// The client of the game server. Game code calls ApiRequest, which builds on this.
namespace AppServer {

// Results that are no status of an answer.
ENUM(State, int32_t, SUCCESS = 0, ERROR = -1, ABORTED = -2, NOTCONNECT = -3, TIMEOUT = -4, NOWSENDING = -5,
     CONNECTERROR = -6, JSONERROR = -7, OVERACCESS = -8, NOMATCH_SEQUENCE = -9);

// One request on its way, for as many sendings as it takes.
struct RequestHandle {
    Text CallMethodName;
    Text CallOption;
    int32_t RetryCount = 0;
    AppServer::API Api;
    Shared<tavro_App_API::ResponseBase> ResponseObject; // of the latest answer
    std::function<void(const Shared<RequestHandle>&)> OnFinished;
    std::shared_ptr<engine::WebRequest> Request;
    Shared<engine::WebAnswer> Response;
    int32_t Result = 0; // 0 until it has ended, then the status of the answer or a State
    bool IsShowConnectingPanel = false;

    bool IsDone() const { return Result != 0; }
    bool IsSuccess() const { return Result >= 200 && Result <= 299; }
    // The request is still being carried, even if it was told to stop.
    bool IsProcessing() const;
};

// What an operation is given: the parts of its path, the values of its query in their order, or the record it takes.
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

// Sends at once and never answers within the call. Without a network nothing is sent, the result is CONNECTERROR, and
// nobody is called. What the player hasn't asked for is quiet, and ends after a few seconds without a word.
Shared<RequestHandle> Send(API api, std::initializer_list<Input> inputs, bool isQuiet = false);
// Sends the same request with the present session. Not while it is processing.
void Retry(const Shared<RequestHandle>& handle);

Text ResultString(int32_t result);
// The address of an operation. It may hold secrets: never log it.
Text AddressOf(const Endpoint& endpoint, std::initializer_list<Input> inputs);
bool IsSendable();
// Whether it was last sent with the session that is still the present one.
bool IsOfPresentSession(const RequestHandle& handle);

} // namespace AppServer
