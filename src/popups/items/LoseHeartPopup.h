#pragma once

#include "popups/items/RefillPopup.h"

// The hearts with which stages are played.
class LoseHeartPopup : public RefillPopup {
public:
    // In place of the present dialog, which comes back afterwards. True when the player has bought hearts, or wants to
    // play with those that there are.
    static Task<bool> Show();

private:
    const Kind& GetKind() const override;
    State GetState() const override;
    Task<> Thank() override;
    DESCRIBED(LoseHeartPopup);
};
