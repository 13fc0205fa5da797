#pragma once

#include "core/Prelude.h"
#include "engine/describe/TypeInfo.h"

namespace engine {
enum class WebMethod;
}
namespace tavro_App_API {
struct ResponseBase;
}

namespace AppServer {

enum class API : int32_t;

// Where an operation stands on the server, and the records that go there and come back. The table of all is read by the
// game and by the local server.
struct Endpoint {
    enum Status : uint8_t {
        S200 = 1,
        S201 = 2,
        S400 = 4,
        S401 = 8,
        S403 = 16,
        S500 = 32,
        S503 = 64,
        Errors = S400 | S401 | S500 | S503,
        Common = S200 | Errors,
    };
    struct Record {
        const engine::TypeInfo* Type = nullptr;
        Shared<tavro_App_API::ResponseBase> (*Make)() = nullptr;
    };

    AppServer::API Id;
    engine::WebMethod Method;
    // With the keys of its query. "{}" in the path, and each key without a value, takes the next input.
    const char* Path;
    Record Answer;
    const engine::TypeInfo* Body; // none: an empty object is sent, unless the operation only asks
    uint8_t Statuses;             // those whose answers are records
    bool IsVersioned;             // the path lies below the version and the system

    // The record with which the server answers under this status, or none.
    Record AnswerTo(int status) const;

    static std::span<const Endpoint> All();
    static const Endpoint& Of(AppServer::API id);
};

} // namespace AppServer
