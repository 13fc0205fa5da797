#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class RewardUnit;

// The player's invitation code, and what each friend who uses it brings him.
class FriendInvitePage : public Component {
public:
    static bool IsOffered(); // later on the island
    static bool IsNew();     // it is, and the player has not looked at it yet

    void Open();

private:
    void OnClick_CopyInviteCode();
    void OnClick_SendInviteMessage();

    Ref<Label> Message, TextMyInviteID;
    List<Ref<RewardUnit>> Rewards;
    DESCRIBED(FriendInvitePage);
};
