/*
 * Picks a lantern for each day and, on receiving, lets a firefly fly in before the lantern fades
 * in and the base class plays its part.
 */
#include "popups/items/PLLoginBonusBlockController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"

COMPONENT(PLLoginBonusBlockController, BASE(LoginBonusDay), FIELD(Lanterns), FIELD(Lantern), FIELD(Firefly));

void PLLoginBonusBlockController::Show(const LoginBonusDayData& day) {
    LoginBonusDay::Show(day);
    // With 3 sprites, days 1 and 4 both use the first; a day below 1 does too. Lanterns mustn't be
    // empty, as its count is the divisor.
    Lantern->SetSprite(Lanterns[std::max(day.Day - 1, 0) % Lanterns.Count()]);
}

void PLLoginBonusBlockController::SetReceived(bool isReceived) {
    LoginBonusDay::SetReceived(isReceived);
    Firefly->GetSceneObject()->SetActive(false);
}

Routine PLLoginBonusBlockController::Receive() {
    const Vector3 lantern = Lantern->GetTransform()->LocalPosition();
    const float before = GetTransform()->AsRect()->Size().x;
    // Starts one block width to the left, over the previous day if the blocks are equally wide.
    Firefly->SetLocalPosition(lantern - Vector3{before, 0, 0});
    Firefly->GetSceneObject()->SetActive(true);
    co_await TweenLocalJump(Firefly, lantern, 90, 2, 0.7f).SetEase(Ease::InOutSine);
    Firefly->GetSceneObject()->SetActive(false);

    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_288);
    Color light = Lantern->GetColor();
    light.a = 0;
    Lantern->SetColor(light);
    TweenAlpha(Lantern, 1, 0.5f);
    co_await LoginBonusDay::Receive();
}
