#pragma once

#include "popups/items/RefillPopup.h"

// The tickets with which sub-quests are played.
class LoseTicketSubQuestPopup : public RefillPopup {
public:
    // Like LoseHeartPopup.
    static Task<bool> Show();
    void OnUpdate() override;

private:
    const Kind& GetKind() const override;
    State GetState() const override;
    Task<> Thank() override;
    DESCRIBED(LoseTicketSubQuestPopup);
};
