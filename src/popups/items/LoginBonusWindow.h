#pragma once

#include "engine/values/Vector2.h"
#include "popups/items/LoginBonusDay.h"

// A window in the house of the week. Whoever waits behind it stays there once it is open.
class LoginBonusWindow : public LoginBonusDay {
public:
    void SetReceived(bool isReceived) override;
    Routine Receive() override;
    void Cheer() override;

private:
    Ref<SceneObject> Shutters;
    Ref<Transform> Bow;         // that ties the door
    Ref<Transform> Left, Right; // of them
    Ref<Transform> Guest;
    Vector2 GiftWay; // on which the guest throws it
    Ref<SceneObject> m_Gift;
    DESCRIBED(LoginBonusWindow);
};
