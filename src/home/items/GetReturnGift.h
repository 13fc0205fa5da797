#pragma once

#include "design/items/FriendPresentRewardDatas.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class AvatarFriendIslandController;

// The reward for sending a present, which rises over the friend's cat.
class GetReturnGift : public Component {
public:
    using Reward = FriendPresentRewardDatas::Reward;
    static Task<> Show(Ref<AvatarFriendIslandController> cat, Reward reward);

private:
    void Rise(const Reward& reward);

    Ref<Image> Icon;
    Ref<Label> Num;
    DESCRIBED(GetReturnGift);
};
