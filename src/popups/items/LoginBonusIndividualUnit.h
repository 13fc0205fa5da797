#pragma once

#include "popups/items/LoginBonusDay.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// A card on the felt board of LoginBonusIndividualPopup. Once the player has received its gifts, the card shows a
// pinned photograph.
class LoginBonusIndividualUnit : public LoginBonusDay {
public:
    void Show(const LoginBonusDayData& day) override;
    Routine Receive() override;

private:
    // Used in turn, by day.
    List<Shared<Sprite>> Photos = List<Shared<Sprite>>::Empty(), Pins = List<Shared<Sprite>>::Empty();
    Ref<Image> Photo, Pin;
    Ref<Transform> Card;
    DESCRIBED(LoginBonusIndividualUnit);
};
