#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The player's votes for what the game asks about.
class PopularityVoteEventSave : public IEventSave {
public:
    struct VoteData {
        int32_t Id = 0;
        int32_t VoteCount = 0; // given, but not confirmed by the server
        int32_t TotalVoteCount = 0;
        DESCRIBED(VoteData);
    };

    int32_t TotalGetCount = 0; // votes received
    bool IsEventEnd = false;   // it was shown
    List<Shared<VoteData>> VoteList = List<Shared<VoteData>>::Empty();
    Dict<int32_t, Shared<VoteData>> VoteDataDict = Dict<int32_t, Shared<VoteData>>::Empty(); // by SetRuinsDataDict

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
