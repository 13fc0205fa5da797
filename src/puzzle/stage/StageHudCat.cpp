// The actions of the cat beside the board. Without a cat, callbacks are called at once.
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/Character3DSystemController.h"
#include "core/define/Item.h"
#include "engine/frame/Time.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/stage/StageHud.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Option.h"
#include "session/StageContext.h"
#include "ui/companions/RirePowerSkillLabel.h"

using Define::Item::BoosterId;
using Cat = Character3DSystemController;
namespace Key = AddressableKeyEnum;

namespace {

// The result is null while there is no game state manager, so callers test it before using it.
Ref<UIRoot> FindRoot() { return GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : Ref<UIRoot>(); }

// The cat is looked up anew on every call and isn't kept. A callback that runs later therefore
// gets the present cat, or null, instead of one that may have gone meanwhile.
Ref<Cat> FindCat() {
    const Ref<UIRoot> root = FindRoot();
    return root ? root->mCharacter3DSystem : nullptr;
}

void OfferSkip(bool isOffered) {
    if (const Ref<UIRoot> root = FindRoot()) root->TapToSkipDisplay(isOffered);
}

// Ties a booster to the cat's act and its sound. For a booster without a row, PlayBoosterCutin
// plays neither, but still shows the effect and still calls back.
constexpr struct {
    BoosterId Booster;
    void (Cat::*Act)();
    int32_t Sound;
} Cutins[] = {{BoosterId::BoosterPointCrush, &Cat::PlayGameCutinPickel, Key::RC_SE_154},
              {BoosterId::BoosterCrossCrush, &Cat::PlayGameCutinHammer, Key::RC_SE_155},
              {BoosterId::BoosterSwap, &Cat::PlayGameCutinZidoraduriz, Key::RC_SE_156}};

} // namespace

void StageHud::OnGoalCameNearer() {
    if (const Ref<Cat> cat = Seen() ? FindCat() : nullptr) cat->PlayGameGimmickClear();
}

void StageHud::PlayGameHollebyBoomerang(const Callback<>& thrown) {
    // A missing cat and a hidden HUD both end up as null here, so a single test below covers the
    // two cases.
    const Ref<Cat> cat = Seen() ? FindCat() : nullptr;
    if (!cat) return thrown();
    // The callback is registered before the animation starts, so that it is in place when the
    // event comes.
    cat->SetCharacter3DBoomerangAnimationEvent({&mPG, [thrown] { thrown(); }});
    cat->PlayGameHollebyBoomerang();
}

void StageHud::PlayGuard() {
    if (const Ref<Cat> cat = Seen() ? FindCat() : nullptr) cat->PlayGameMonsterQuestGuard();
}

void StageHud::GreetRedBird() {
    if (!Seen()) return;
    // The effect needs only the view, so it plays even if there is no cat to react.
    m_View->Effects.PlayAtCat(Key::Ef_Count_Crimson_template);
    if (const Ref<Cat> cat = FindCat()) cat->PlayGamePowerUpAnim();
}

void StageHud::BringCatForward(bool isForward) {
    // Moving back is allowed even when the HUD isn't seen, but moving forward is not. The order
    // matters: a refused move forward returns before the exchange and leaves the flag alone, while
    // a repeated request stops after it because the old value equals the new one.
    if ((isForward && !Seen()) || std::exchange(m_IsCatForward, isForward) == isForward || !FindCat()) return;
    // Needs no test of its own, since FindCat has just found a cat through the same manager and
    // root.
    const Ref<UIRoot> root = GameStateManager::Instance()->mUIRoot;
    isForward ? root->DisplayCharacter3D_LF(true) : root->DisplayCharacter3D_2D_LF(true);
}

bool StageHud::IsCatReady() const {
    const Ref<Cat> cat = Seen() ? FindCat() : nullptr;
    // No cat counts as ready, so a caller that waits for it isn't held up.
    return !cat || cat->IsReadyNPSkillMotion();
}

void StageHud::PlayPowerSkill(Define::RirePower::RankSkillID skill, const Text& nameKey, const Callback<>& ready) {
    // Without the label the cat doesn't act either, because its act is started through the label's
    // request.
    if (!Seen() || !m_View->SkillLabel) return ready();
    const auto act = [skill] {
        if (const Ref<Cat> cat = FindCat()) cat->PlayGameRirePowerSkillActivate(skill);
    };
    m_View->SkillLabel->RequestOpen(LocalizeManager::GetWording(nameKey), {&mPG, act}, {&mPG, [ready] { ready(); }});
}

bool StageHud::IsPowerSkillShown() const {
    if (!Seen()) return false;
    // The cat's animation counts only while the cat is in front; the open label counts in both
    // positions.
    const Ref<Cat> cat = m_IsCatForward ? FindCat() : nullptr;
    return (m_View->SkillLabel && m_View->SkillLabel->IsOpen()) || (cat && cat->IsPlayRirePowerSkillActivate());
}

namespace {

// False if the player has switched off decorative scenes.
bool WantsScenes() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    return data && data->mOption && data->mOption->UsePuzzleDirection();
}

} // namespace

// The cat is greyed out during the effect.
void StageHud::PlayPowerUpBonusAnimeEffect(const Callback<>& finished) {
    if (!Seen() || !WantsScenes()) return finished();
    // Switches the offer to skip and the grey filter together, so that the end undoes exactly what
    // the start has done.
    const auto dim = [](bool isOn) {
        OfferSkip(isOn);
        if (const Ref<Cat> cat = FindCat()) cat->ChangeRenderImageGrayFilter(isOn);
    };
    dim(true);
    // Captures by value, since it runs after this method has returned.
    const auto end = [dim, finished] {
        dim(false);
        finished();
    };
    m_View->Effects.PlayPowerUp(GetStageContext().mPuzzlePowerUpLevel, {&mPG, end});
}

void StageHud::PlayBoosterCutin(BoosterId booster, const Callback<>& finished) {
    if (!Seen() || !WantsScenes()) return finished();
    const Ref<Cat> cat = FindCat();
    for (const auto& row : Cutins) {
        if (row.Booster != booster) continue;
        // The loop goes on without a cat, because the sound is played in that case too.
        if (cat) (cat.Get()->*row.Act)();
        // The pitch follows the game speed but stays at 0.1 or above: a scale of 2 gives 2, and a
        // scale of 0 gives 0.1.
        SoundManager::Instance()->Play(row.Sound, {.Pitch = std::max(Time::Scale(), 0.1f)});
    }
    OfferSkip(true);
    const auto end = [finished] {
        OfferSkip(false);
        // The effect can finish before the cat does, so an act that is still running is ended
        // here, before the caller goes on.
        if (const Ref<Cat> cat = FindCat(); cat && !cat->IsCutInEnd()) cat->EndCutin();
        finished();
    };
    // The cat's picture is passed only while its act is running; otherwise the effect gets null.
    m_View->Effects.PlayCutin(
        static_cast<Define::Item::Id>(Data::UserData::Instance()->mItem->GetBoosterItemId(booster)),
        cat && !cat->IsCutInEnd() ? cat->Picture() : nullptr, {&mPG, end});
}
