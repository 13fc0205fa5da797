#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Asks the player whether to send requests to some players who could be friends, and sends them.
class FriendAddMorePopup : public PopupBase {
public:
    static Task<bool> Show(List<Text> friendIds); // whether they were sent, or at least tried

    using PopupBase::Close;
    void Close() override; // not while it asks the server

private:
    void OnClick_Ok();
    Task<> Ask();

    List<Text> m_FriendIds;
    bool m_IsBusy = false, m_HasAsked = false;
    DESCRIBED(FriendAddMorePopup);
};
