/*
 * Draws one reward by weight from a list, after dropping the island materials whose flag isn't set
 * in the player's save data. The user data must exist before a draw, since its items are read
 * directly.
 */
#include "design/items/FriendPresentRewardDatas.h"

#include "core/master/WeightedDraw.h"
#include "design/items/ItemHelper.h"
#include "save/UserData.h"
#include "save/items/Item.h"

DESCRIBE(FriendPresentRewardDatas::Reward, FIELD(itemId), FIELD(num), FIELD(weight));
DESCRIBE(FriendPresentRewardDatas, FIELD(version), FIELD(sendRewards), FIELD(receiveRewards));

Shared<FriendPresentRewardDatas::Reward> FriendPresentRewardDatas::GetReward(const List<Shared<Reward>>& rewardList) {
    const Shared<Data::User::Item> items = Data::UserData::Instance()->mItem;
    // Excludes materials that the player hasn't found in the puzzle yet.
    List<Shared<Reward>> known = rewardList;
    known.RemoveIf([&](const Shared<Reward>& reward) {
        return ItemHelper::IsIslandMaterialItem(reward->itemId) &&
               !items->mIslandMaterialGetFlag.Get(reward->itemId, false);
    });
    const Shared<Reward> drawn = Data::Master::DrawBy(&Reward::weight, known);
    // If the draw gives null although rewards remain, the first of them is returned. So null means
    // that none were left.
    return drawn || known.IsEmpty() ? drawn : known.First();
}
