#pragma once

#include "popups/items/LoginBonusDay.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// A day of the seasonal log-in bonus: a lantern, which is lit once the player has received its gifts.
class PLLoginBonusBlockController : public LoginBonusDay {
public:
    void Show(const LoginBonusDayData& day) override;
    void SetReceived(bool isReceived) override;
    Routine Receive() override;

private:
    List<Shared<Sprite>> Lanterns = List<Shared<Sprite>>::Empty(); // used in turn, by day
    Ref<Image> Lantern;
    Ref<Transform> Firefly; // flies from the previous lantern to light this one
    DESCRIBED(PLLoginBonusBlockController);
};
