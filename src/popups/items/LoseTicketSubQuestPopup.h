#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The same as LoseHeartPopup for the tickets with which sub-quests are played.
class LoseTicketSubQuestPopup : public PopupBase {
public:
    static Task<bool> Show();

private:
    DESCRIBED(LoseTicketSubQuestPopup);
};
