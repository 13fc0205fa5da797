#pragma once

#include "engine/async/Reply.h"
#include "server/AppServer.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct ErrorResponse;

// Options of a single request.
struct CallOptions {
    // Set if the player hasn't caused the request. Its failure may then be handled without a dialog. Unless ShowConnect
    // is set, the request also ends after some seconds without data, and the code that waits for it continues.
    bool Mute = false;
    bool ShowConnect = false; // show the connecting indicator if the request takes long
    // Refuse the request while one of the same kind is running, even if several are allowed.
    bool IsCheckMultiConnect = false;
};

using Failed = Callback<const Shared<ErrorResponse>&>;

// The properties of one kind of request.
struct ApiCallKind {
    enum Indicator : uint8_t { Asked, Always, Never };
    enum Mark : uint8_t {
        ReleaseFirst = 1, // its callbacks may send the same request again
        SideBySide = 2,   // several may run at the same time, unless IsCheckMultiConnect is set
    };

    const char* Name; // identifies the kind in the table of network errors, and among the running requests
    AppServer::API Api;
    Indicator Shows = Asked;
    uint8_t Marks = 0;

    bool Start(std::initializer_list<AppServer::Input> inputs,
               std::function<void(const Shared<ResponseBase>&)> succeeded, const Failed& failed,
               const CallOptions& options, const Ref<Object>& asker) const;
    // Waits until no request of this kind is running, so that a new one won't be refused.
    Task<> UntilFree() const;

protected:
    // Logs that Endpoint.cpp declares another type of response than this call.
    void ReportOtherRecord() const;
};

// A request to the game server. ApiRequest lists all of them. The parameters are the request's inputs, a callback for
// the response, a callback for failures that no dialog has resolved, and options.
//     ApiRequest::PutMeLevel({.Level = 5}, {this, [this] { Show(); }}, {this, [this] { Hide(); }}, {.Mute = true});
// Returns false if the request hasn't been sent, because one of its kind is running or the game is restarting. Then
// neither callback is called: treat this as a failure.
template <class Answer, class... Inputs>
struct ApiCall : ApiCallKind {
    bool operator()(const Inputs&... inputs, const Callback<const Shared<Answer>&>& succeeded = {},
                    const Failed& failed = {}, const CallOptions& options = {}) const {
        std::function<void(const Shared<ResponseBase>&)> take;
        if (succeeded)
            take = [succeeded, kind = *this](const Shared<ResponseBase>& answer) {
                const Shared<Answer> record = answer.As<Answer>();
                if (answer && !record) kind.ReportOtherRecord();
                succeeded(record);
            };
        return Start({AppServer::Input(inputs)...}, std::move(take), failed, options,
                     succeeded ? succeeded.FirstOwner() : failed.FirstOwner());
    }
    // Sends the request from a coroutine. Returns the response, or null if the request has failed, was refused or was
    // dropped.
    //     const Shared<FriendListResponse> friends = co_await ApiRequest::GetFriends.Ask();
    Task<Shared<Answer>> Ask(const Inputs&... inputs, const CallOptions& options = {}) const {
        const Reply<Shared<Answer>> answer;
        (*this)(inputs..., answer, answer.template Tells<const Shared<ErrorResponse>&>(nullptr), options);
        return answer.Get();
    }
};

} // namespace tavro_App_API
