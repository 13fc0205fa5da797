#pragma once

#include "engine/async/Reply.h"
#include "server/AppServer.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct ErrorResponse;

// What a caller wishes for one call.
struct CallOptions {
    // The player hasn't asked for it: the table of network errors may answer a failure without a dialog, and unless he
    // sees an indicator, it ends by itself after some seconds of silence. What waits for it then goes on.
    bool Mute = false;
    bool ShowConnect = false;         // the connecting indicator appears if it takes long
    bool IsCheckMultiConnect = false; // refuse it while another one runs, where that is left to the caller
};

using Failed = Callback<const Shared<ErrorResponse>&>;

// What all calls of one kind have in common.
struct ApiCallKind {
    enum Indicator : uint8_t { Asked, Always, Never };
    enum Mark : uint8_t {
        ReleaseFirst = 1, // its handlers may start the same call again
        SideBySide = 2,   // several may run, unless the caller objects
    };

    const char* Name; // the table of network errors and the rule of one call at a time know it by this
    AppServer::API Api;
    Indicator Shows = Asked;
    uint8_t Marks = 0;

    bool Start(std::initializer_list<AppServer::Input> inputs,
               std::function<void(const Shared<ResponseBase>&)> succeeded, const Failed& failed,
               const CallOptions& options, const Ref<Object>& asker) const;
    // Waits for the one that runs, so that another would not be refused.
    Task<> UntilFree() const;

protected:
    // The row of the endpoint names another record than the call.
    void ReportOtherRecord() const;
};

// A call of the game server: ApiRequest lists them all. It takes its inputs, a handler for the answer, one for a
// failure that no dialog has settled, and options.
//     ApiRequest::PutMeLevel({.Level = 5}, {this, [this] { Show(); }}, {this, [this] { Hide(); }}, {.Mute = true});
// It tells whether it has started. If not, because one of its kind is running or the game is starting over, nobody is
// called: treat that as a failure.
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
    // For a coroutine: the answer, or none when the call has failed, was refused or was dropped.
    //     const Shared<FriendListResponse> friends = co_await ApiRequest::GetFriends.Ask();
    Task<Shared<Answer>> Ask(const Inputs&... inputs, const CallOptions& options = {}) const {
        const Reply<Shared<Answer>> answer;
        (*this)(inputs..., answer, answer.template Tells<const Shared<ErrorResponse>&>(nullptr), options);
        return answer.Get();
    }
};

} // namespace tavro_App_API
