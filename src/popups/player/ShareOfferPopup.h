#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Offers the player to tell others about the game.
class ShareOfferPopup : public PopupBase {
public:
    void InitPopup(const Callback<>& closed) {
        OnClose.Append(this, [closed] { closed(); });
    }

private:
    void OnClick_Share();
    Task<> Share();
    DESCRIBED(ShareOfferPopup);
};
