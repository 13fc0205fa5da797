#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Suggests some players as friends, and sends friend requests to them if the player agrees.
class FriendAddMorePopup : public PopupBase {
public:
    // Returns true if the requests were sent, even if the server refused them.
    static Task<bool> Show(List<Text> friendIds);

    using PopupBase::Close;
    void Close() override; // does nothing while a request is running

private:
    void OnClick_Ok();
    Task<> Ask();

    List<Text> m_FriendIds;
    bool m_IsBusy = false, m_HasAsked = false;
    DESCRIBED(FriendAddMorePopup);
};
