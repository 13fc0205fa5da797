#pragma once

#include "engine/async/Reply.h"
#include "server/ApiCall.h"

// Sends requests that the game can do without, such as those of contests. The caller waits at most a few seconds. After
// a timeout, requests of this kind are skipped for some minutes, unless the player asks for the result or would lose it
// for good.
//     const auto ranking = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRanking, id);
//     const auto session = co_await BriefCalls::AskAnyway(ApiRequest::GetRaidPuzzleStart, raid, stage);
namespace BriefCalls {

constexpr double MostSeconds = 5;

bool IsPaused(const char* call);
void Pause(const char* call);
void EndPause(const char* call);
void EndPauses(); // called when the player asks for a result

// Sends a request that needs its own callbacks. `send` connects them to the reply and returns whether the request has
// been sent. Returns T() without a response.
template <class T>
Task<T> Send(const char* call, std::function<bool(const Reply<T>&)> send) {
    if (IsPaused(call)) co_return T();
    const Reply<T> reply;
    const double latest = Time::RealSeconds() + MostSeconds;
    bool isSent = false;
    // Waits while a request of the same kind is running.
    co_await Until([&] { return (isSent = send(reply)) || Time::RealSeconds() >= latest; });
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
