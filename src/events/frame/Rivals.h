#pragma once

#include "engine/async/Task.h"
#include "save/events/EventRankingSave.h"
#include "server/BriefCalls.h"
#include "server/ConnectingPanel.h"

struct VisitMyMewkinData;
namespace Define::ActionLog {
enum class RankingType : int32_t;
}

// Those whom the server has matched for a ranking, a race or an eating contest, the player among them. Some are real,
// and some the server has made up; the game gives these a name and clothes.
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
    // None when the server refuses, or is silent for some seconds. Whoever wants to tell why may be gone by then, so he
    // holds what he needs.
    using Refused = std::function<void(const Text& why, int32_t code)>;
    template <class Answer, class Request>
    static Task<Shared<Answer>> Match(tavro_App_API::ApiCall<Answer, Request> call, Request request, Refused refused) {
        const ConnectingPanel::Held sign(false); // if it takes long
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

    // What the others see of each: name, clothes and ribbon. Players keep what they had when theirs don't come.
    Task<> Introduce() const;
    // For a scene that shows them dressed from its first moment on. It doesn't wait long.
    Task<> FetchClothes() const;
    // The analytics hear of them, and how often the player has taken part.
    void TellStart(const Data::User::EventRankingSave& save, Define::ActionLog::RankingType type, int32_t attend) const;

    static Kind KindOf(const Text& id);
    static int32_t InventPower(Kind kind); // for one that is made up, from the player's own
    static Shared<VisitMyMewkinData> CreateBotMewkinData(int32_t id);

private:
    static tavro_App_API::Failed Tells(const Refused& refused);
    List<Text> Invent() const; // tells who are real players
    void Dress() const;        // these
    int32_t Count(Kind kind) const;

    List<Shared<Rival>> m_All = List<Shared<Rival>>::Empty();
};
