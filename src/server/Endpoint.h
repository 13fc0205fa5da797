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

// Describes a request to the server: its address, and the records that are sent and received. The table of all
// endpoints is used by the game and by the local server.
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
    // The path and the keys of the query. Each "{}" in the path, and each key without a value, is filled with the next
    // input.
    const char* Path;
    Record Answer;
    const engine::TypeInfo* Body; // null if there is no record; then an empty object is sent, or nothing for GET
    uint8_t Statuses;             // the statuses whose responses are records
    bool IsVersioned;             // true if the path begins with the game's version and the operating system

    // Returns the type of the response for this status, or an empty record if it has none.
    Record AnswerTo(int status) const;

    static std::span<const Endpoint> All();
    static const Endpoint& Of(AppServer::API id);
};

} // namespace AppServer
