#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class RewardUnit;

// The page with the player's invitation code, and the rewards for each friend who uses it.
class FriendInvitePage : public Component {
public:
    static bool IsOffered(); // false on the review server, and before a certain step of the island
    static bool IsNew();     // the page is offered, but the player hasn't opened it yet

    void Open();

private:
    void OnClick_CopyInviteCode();
    void OnClick_SendInviteMessage();

    Ref<Label> Message, TextMyInviteID;
    List<Ref<RewardUnit>> Rewards;
    DESCRIBED(FriendInvitePage);
};
