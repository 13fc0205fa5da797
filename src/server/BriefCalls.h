#pragma once

#include "engine/async/Reply.h"
#include "server/ApiCall.h"

// Calls of services without which the game goes on, such as contests. Nobody waits for an answer longer than a few
// seconds. After silence that call isn't sent again for some minutes, unless the player asks for what it brings, or
// would miss it for good.
//     const auto ranking = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRanking, id);
//     const auto session = co_await BriefCalls::AskAnyway(ApiRequest::GetRaidPuzzleStart, raid, stage);
namespace BriefCalls {

constexpr double MostSeconds = 5;

bool IsPaused(const char* call);
void Pause(const char* call);
void EndPause(const char* call);
void EndPauses(); // the player asks

// For what has handlers of its own. `send` gives the reply to them, and tells whether the call has started. T() stands
// for no answer.
template <class T>
Task<T> Send(const char* call, std::function<bool(const Reply<T>&)> send) {
    if (IsPaused(call)) co_return T();
    const Reply<T> reply;
    const double latest = Time::RealSeconds() + MostSeconds;
    bool isSent = false;
    co_await Until([&] { return (isSent = send(reply)) || Time::RealSeconds() >= latest; }); // one of its kind may run
    if (!isSent) co_return T();
    const T answer = co_await reply.GetWithin(latest - Time::RealSeconds());
    if (answer == T() && Time::RealSeconds() >= latest) Pause(call);
    co_return answer;
}

template <class Answer, class... Inputs>
Task<Shared<Answer>> Ask(const tavro_App_API::ApiCall<Answer, Inputs...>& call,
                         const std::type_identity_t<Inputs>&... inputs) {
    return Send<Shared<Answer>>(call.Name, [=](const Reply<Shared<Answer>>& answer) {
        const auto failed = answer.template Tells<const Shared<tavro_App_API::ErrorResponse>&>(nullptr);
        return call(inputs..., answer, failed, {.Mute = true});
    });
}

template <class Answer, class... Inputs>
Task<Shared<Answer>> AskAnyway(const tavro_App_API::ApiCall<Answer, Inputs...>& call,
                               const std::type_identity_t<Inputs>&... inputs) {
    EndPause(call.Name);
    return Ask(call, inputs...);
}

} // namespace BriefCalls
