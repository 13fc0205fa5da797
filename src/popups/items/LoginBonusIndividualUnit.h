#pragma once

#include "popups/items/LoginBonusDay.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// A card on the felt board. It has a photograph on its other side, by which it hangs once the player has had its day.
class LoginBonusIndividualUnit : public LoginBonusDay {
public:
    void Show(const LoginBonusDayData& day) override;
    Routine Receive() override;

private:
    List<Shared<Sprite>> Photos = List<Shared<Sprite>>::Empty(), Pins = List<Shared<Sprite>>::Empty(); // in turn
    Ref<Image> Photo, Pin;
    Ref<Transform> Card;
    DESCRIBED(LoginBonusIndividualUnit);
};
