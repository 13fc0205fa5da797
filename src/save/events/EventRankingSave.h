#pragma once

#include "save/events/IEventSave.h"

struct VisitMyMewkinData;
namespace tavro_App_API {
struct PostCompetitionPuzzleFinishRequest;
}

namespace Data::User {

// The base class of events in which the player competes with a few rivals.
class EventRankingSave : public IEventSave {
public:
    struct Rival {
        Text FriendID;
        Text Name;
        int32_t BotType = 0; // a Define::Event::RankingBotType; 0 for a real player
        int32_t Score = 0;
        int32_t Rank = 0;
        int32_t UpdatedAt = 0; // when the score last changed
        Shared<VisitMyMewkinData> UserMewkinData;
        int32_t RibbonId = 0;
        int64_t RibbonLimitedAt = 0;

        Rival();
        DESCRIBED(Rival);
    };
    // A won stage that the server has not accepted yet.
    struct PostCompetitionPuzzleFinishRequest {
        Text RankingID; // the id of the event's schedule
        int32_t StageID = 0;
        int32_t Score = 0;
        Text PuzzleSessionID; // empty if the server gave none when the stage started
        DESCRIBED(PostCompetitionPuzzleFinishRequest);
    };
    struct CompetitionItemSet {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(CompetitionItemSet);
    };
    struct CompetitionRankingRewards {
        int32_t Rank = 0;
        List<CompetitionItemSet> ItemSet;
        DESCRIBED(CompetitionRankingRewards);
    };

    // The stages played for the ranking: of the master quest, main stages and others.
    int32_t CurrentRankingMasterPlayNum = 0;
    int32_t CurrentRankingNormalPlayNum = 0;
    int32_t CurrentRankingOtherPlayNum = 0;
    List<PostCompetitionPuzzleFinishRequest> CompetitionPuzzleFinishRequestList =
        List<PostCompetitionPuzzleFinishRequest>::Empty();
    // Unused, but part of the stored form.
    bool IsDisable = false;
    bool IsRetryRequired = false;

    bool IsOpen() const override;
    bool IsPlayEnable() const override;
    bool IsBuffer() const;  // true after the end of play, until the results are gone
    bool HasResult() const; // true if the player has taken part and not seen the result yet
    virtual int32_t GetUserScore(const Text& friendId) const = 0; // 0 for unknown ids
    // True if the player has points, including wins that the server hasn't accepted yet.
    bool HasScored(const Text& friendId) const;
    // Gives the player a point for pending wins. Call it before they are reported: the server may accept them without
    // returning the scores, and players without points see no result.
    template <class T>
    void NoteWins(const List<Shared<T>>& rivals, const Text& friendId) const {
        const Shared<T> player = HasScored(friendId) ? FindRival(rivals, friendId) : nullptr;
        if (player) player->Score = std::max(player->Score, 1);
    }

    // These only count while the ranking is running, and online.
    void AddCurrentRankingMasterPlayNum(int32_t add) { AddPlays(CurrentRankingMasterPlayNum, add); }
    void AddCurrentRankingNormalPlayNum(int32_t add) { AddPlays(CurrentRankingNormalPlayNum, add); }
    void AddCurrentRankingOtherPlayNum(int32_t add) { AddPlays(CurrentRankingOtherPlayNum, add); }

    // Won stages stay in this list until the server has accepted them:
    //     save->AddCompetitionPuzzleFinishRequestList(request);
    //     data->SaveEventData();
    void AddCompetitionPuzzleFinishRequestList(const tavro_App_API::PostCompetitionPuzzleFinishRequest& req);
    List<tavro_App_API::PostCompetitionPuzzleFinishRequest> GetCompetitionPuzzleFinishRequestList() const;
    bool RemoveMasterQuestPuzzleFinishRequestList(const tavro_App_API::PostCompetitionPuzzleFinishRequest& req);

    // Sorts by score; equal scores by who had it first.
    template <class T>
    static void SortByScore(List<Shared<T>>& rivals) {
        const auto place = [](const Rival& rival) {
            return std::tuple(-int64_t{rival.Score}, rival.UpdatedAt, rival.Rank);
        };
        rivals.Sort([&](const Shared<T>& a, const Shared<T>& b) { return place(*a) < place(*b); });
    }

protected:
    // Returns the rival with this id, or null.
    template <class T>
    static Shared<T> FindRival(const List<Shared<T>>& rivals, const Text& friendId) {
        const Shared<T>* found = rivals.Find([&](const Shared<T>& rival) { return rival->FriendID == friendId; });
        return found ? *found : nullptr;
    }
    void AddPlays(int32_t& count, int32_t add) const;
};

} // namespace Data::User
