/*
 * Describes the friend present table, with separate sendRewards and receiveRewards.
 */
#include "design/FriendPresentRewardDatas.h"

DESCRIBE(FriendPresentRewardDatas::Reward, FIELD(itemId), FIELD(num), FIELD(weight));
DESCRIBE(FriendPresentRewardDatas, FIELD(version), FIELD(sendRewards), FIELD(receiveRewards));
