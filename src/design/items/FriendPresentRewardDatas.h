/*
 * Both public getters pass their own list to the same static draw, so they differ only in the
 * list. Each call draws anew; a caller must keep the result to show and grant the same reward.
 */
#pragma once

#include "core/Prelude.h"

// The rewards for sending presents to friends and receiving them.
struct FriendPresentRewardDatas {
    struct Reward {
        int32_t itemId = 0;
        int32_t num = 0;
        int32_t weight = 0; // in the draw
        DESCRIBED(Reward);
    };

    int32_t version = 0;
    List<Shared<Reward>> sendRewards = List<Shared<Reward>>::Empty();
    List<Shared<Reward>> receiveRewards = List<Shared<Reward>>::Empty();

    void Initialize() {}
    Shared<Reward> GetSendReward() const { return GetReward(sendRewards); }
    Shared<Reward> GetReceiveReward() const { return GetReward(receiveRewards); }
    DESCRIBED(FriendPresentRewardDatas);

private:
    static Shared<Reward> GetReward(const List<Shared<Reward>>& rewardList);
};
