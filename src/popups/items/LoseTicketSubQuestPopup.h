#pragma once

#include "popups/items/RefillPopup.h"

// Shows the tickets that side quests cost, and sells more.
class LoseTicketSubQuestPopup : public RefillPopup {
public:
    // See LoseHeartPopup::Show.
    static Task<bool> Show();
    void OnUpdate() override;

private:
    const Kind& GetKind() const override;
    State GetState() const override;
    Task<> Thank() override;
    DESCRIBED(LoseTicketSubQuestPopup);
};
