#pragma once

#include "engine/async/Task.h"
#include "server/records/FriendRecords.h"
#include "ui/dialogs/PopupBase.h"

class FriendListVerticalViewController;
class TavroButton;

// The player chooses a friend to eat with. Who has friends can't do without one.
class EatingContestFriendListPopup : public PopupBase {
public:
    // The friend's id; empty when the dialog can't be shown.
    static Task<Text> Show(List<tavro_App_API::UserInfoResponse> friends);

    using PopupBase::Close;
    void Close() override;
    void PushBackKey() override {}

private:
    void InitPopup(const List<tavro_App_API::UserInfoResponse>& friends);
    void Choose(const Text& id);

    Ref<FriendListVerticalViewController> Players;
    Ref<TavroButton> Button;
    Text eatingContestFriendId = "";
    DESCRIBED(EatingContestFriendListPopup);
};
