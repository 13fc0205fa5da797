#pragma once

#include "engine/values/Vector2.h"
#include "popups/items/LoginBonusDay.h"

// A day of the daily log-in bonus: a window in a house. The guest behind it stays visible once the window is open.
class LoginBonusWindow : public LoginBonusDay {
public:
    void SetReceived(bool isReceived) override;
    Routine Receive() override;
    void Cheer() override;

private:
    Ref<SceneObject> Shutters;
    Ref<Transform> Bow;         // ties the shutters
    Ref<Transform> Left, Right; // the two shutters
    Ref<Transform> Guest;
    Vector2 GiftWay; // from the window to where the guest throws the gift
    Ref<SceneObject> m_Gift;
    DESCRIBED(LoginBonusWindow);
};
