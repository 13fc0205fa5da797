#pragma once

#include "engine/async/Task.h"
#include "save/events/EventRankingSave.h"
#include "server/BriefCalls.h"
#include "server/ConnectingPanel.h"

struct VisitMyMewkinData;
namespace Define::ActionLog {
enum class RankingType : int32_t;
}

// The opponents that the server has matched for a ranking, a race or an eating contest, including the player. Some are
// real players, and others are simulated; the game gives those a name and clothes.
//     const auto answer = co_await Rivals::Match(ApiRequest::PostCompetitionRankingMatching, request, tellAnalytics);
//     save->List = Rivals::Meet<Member>(answer->CompetitionRankingMatchingUsers);
//     const Rivals rivals(save->List);
//     co_await rivals.Introduce();
class Rivals {
public:
    using Rival = Data::User::EventRankingSave::Rival;
    enum Kind : int32_t { Player, Tracking, Self }; // as a Define::Event::RankingBotType

    template <class T>
    explicit Rivals(const List<Shared<T>>& all) {
        for (const Shared<T>& rival : all) m_All.Add(rival);
    }
    // Called with the reason if the request fails, perhaps after Match has returned and its caller has gone. So it must
    // hold what it needs.
    using Refused = std::function<void(const Text& why, int32_t code)>;
    // Returns null if the request fails, or after some seconds without a response.
    template <class Answer, class Request>
    static Task<Shared<Answer>> Match(tavro_App_API::ApiCall<Answer, Request> call, Request request, Refused refused) {
        const ConnectingPanel::Held sign(false); // appears if the request takes long
        co_return co_await BriefCalls::Send<Shared<Answer>>(call.Name, [=](const Reply<Shared<Answer>>& answer) {
            tavro_App_API::Failed failed = Tells(refused);
            failed.Append(answer.template Tells<const Shared<tavro_App_API::ErrorResponse>&>(nullptr));
            return call(request, answer, failed, {.Mute = true});
        });
    }
    template <class T>
    static List<Shared<T>> Meet(const auto& users) {
        auto all = List<Shared<T>>::Empty();
        for (const auto& user : users) {
            all.Add(New<T>());
            all.Last()->FriendID = user.FriendID;
            all.Last()->Name = user.Name;
        }
        return all;
    }

    // Fetches names, clothes and ribbons. If a player's data don't arrive, the old ones are kept.
    Task<> Introduce() const;
    // Loads the clothes in advance, for a scene in which they must be visible at once. Has a short timeout.
    Task<> FetchClothes() const;
    // Sends the analytics record of the opponents, and of how often the player has taken part.
    void TellStart(const Data::User::EventRankingSave& save, Define::ActionLog::RankingType type, int32_t attend) const;

    static Kind KindOf(const Text& id);
    static int32_t InventPower(Kind kind); // the cat power of a simulated opponent, derived from the player's
    static Shared<VisitMyMewkinData> CreateBotMewkinData(int32_t id);

private:
    static tavro_App_API::Failed Tells(const Refused& refused);
    List<Text> Invent() const; // gives simulated opponents names and clothes; returns the ids of the real players
    void Dress() const;        // copies the clothes and ribbons of the real players
    int32_t Count(Kind kind) const;

    List<Shared<Rival>> m_All = List<Shared<Rival>>::Empty();
};
