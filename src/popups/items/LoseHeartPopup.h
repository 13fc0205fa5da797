#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// How many hearts there are and when the next one comes. Who has none can buy some.
class LoseHeartPopup : public PopupBase {
public:
    // In place of the present dialog, which comes back afterwards. True when the player has bought hearts, or wants to
    // play with those that there are.
    static Task<bool> Show();

private:
    DESCRIBED(LoseHeartPopup);
};
