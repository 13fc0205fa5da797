/*
 * Gives a swimming bot its moves: blending to a state, leaping to a point and throwing up a
 * splash. Setup asks the resource manager for the splash effect, and until keep has stored it
 * Splash does nothing, so an early jump simply lands without one.
 */
#include "island/residents/MewkinSwimmerController.h"

#include "assets/ResManager.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Template.h"
#include "engine/tween/TransformTweens.h"
#include "island/companions/MewkinBaseController.h"

COMPONENT(MewkinSwimmerController, BASE(MewkinBotBaseController), FIELD(DivePoint));

void MewkinSwimmerController::Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent) {
    MewkinBotBaseController::Setup(mewkin, agent);
    const auto keep = [this](const Shared<Template>& effect) { EffectWaterSplash = effect; };
    ResManager::Instance()->AddressableLoadAsset<Template>("EfcWaterSplash", {this, keep},
                                                           ResManager::CachePriority::Scene);
}

void MewkinSwimmerController::Do(const Text& state, float speed, float fade) const {
    if (!BotMewkin) return;
    if (BotMewkin->mAnimator) BotMewkin->mAnimator->SetSpeed(speed);
    BotMewkin->CrossFadeAnimation(state, fade, 0, 0, true);
}

void MewkinSwimmerController::Splash() const {
    constexpr float LongestSplash = 4;
    // The splash belongs to DivePoint, whatever target Jump was given, so the two places have to
    // agree.
    const Ref<SceneObject> splash =
        DivePoint && EffectWaterSplash ? ResManager::InstantiateSceneObject(EffectWaterSplash, DivePoint) : nullptr;
    if (!splash) return;
    splash->GetTransform()->SetLocalScale(Vector3::One * 3);
    Destroy(splash, LongestSplash);
}

Routine MewkinSwimmerController::Jump(Vector3 to, bool isIntoWater) {
    constexpr float Seconds = 0.43333334f, Height = 0.5f, TakeOff = 0.23333333f;
    if (!BotMewkin) co_return;
    // Do may have left another speed behind. The tween lasts a fixed time, so the clip has to run
    // at normal speed to keep pace with it.
    if (BotMewkin->mAnimator) BotMewkin->mAnimator->SetSpeed(1);
    BotMewkin->PlayAnimation("chair_in", 0, TakeOff);
    co_await TweenJump(BotMewkin->GetTransform(), to, Height, 1, Seconds);
    // The bot may have gone while the tween was awaited.
    if (isIntoWater && BotMewkin) Splash();
}
