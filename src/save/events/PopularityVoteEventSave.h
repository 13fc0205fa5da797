#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The popularity vote: the player's votes for each candidate.
class PopularityVoteEventSave : public IEventSave {
public:
    struct VoteData {
        int32_t Id = 0;
        int32_t VoteCount = 0; // cast, but not confirmed by the server
        int32_t TotalVoteCount = 0;
        DESCRIBED(VoteData);
    };

    int32_t TotalGetCount = 0; // votes received
    bool IsEventEnd = false;   // the event's end was shown
    List<Shared<VoteData>> VoteList = List<Shared<VoteData>>::Empty();
    // By id; filled by SetRuinsDataDict.
    Dict<int32_t, Shared<VoteData>> VoteDataDict = Dict<int32_t, Shared<VoteData>>::Empty();

    void setVoteData(int32_t _id, int32_t _count); // adds votes
    int32_t getVoteCount(int32_t _id) const;
    void SetRuinsDataDict();

    bool IsOpen() const override;
    bool IsPlayEnable() const override;

    void InitWork() override;

private:
    DESCRIBED(PopularityVoteEventSave);
};

} // namespace Data::User
