#pragma once

#include "popups/items/LoginBonusDay.h"

namespace engine {
class Image;
class Sprite;
} // namespace engine

// A lantern on the string of a season. It burns from the day on that the player has had.
class PLLoginBonusBlockController : public LoginBonusDay {
public:
    void Show(const LoginBonusDayData& day) override;
    void SetReceived(bool isReceived) override;
    Routine Receive() override;

private:
    List<Shared<Sprite>> Lanterns = List<Shared<Sprite>>::Empty(); // in turn
    Ref<Image> Lantern;
    Ref<Transform> Firefly; // brings the light from the lantern before
    DESCRIBED(PLLoginBonusBlockController);
};
