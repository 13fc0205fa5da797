#pragma once

#include "engine/async/Task.h"
#include "server/records/FriendRecords.h"
#include "ui/dialogs/PopupBase.h"

class FriendListVerticalViewController;
class TavroButton;

// Lets the player choose a friend as partner. Players with friends must choose one.
class EatingContestFriendListPopup : public PopupBase {
public:
    // Returns the friend's id, or an empty text if the dialog can't be shown.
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
