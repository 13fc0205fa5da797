/*
 * Moves the cat beside the stage dialogs through the UI root of the game state manager. Enter
 * places and shows it, WaitUntilHere suspends a coroutine until it has arrived, Step and the
 * cheers act in between, and Leave plays its exit. The functions share no state of their own and
 * look up the root on each call.
 */
#include "popups/puzzle/StagePlayCat.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "characters/Character3DSystemController.h"
#include "engine/frame/Time.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupBase.h"

namespace StagePlayCat {
namespace {

using Cat = Character3DSystemController;

constexpr float Here = 0.75f; // the part of the entry animation after which the cat counts as arrived
// In seconds. Ends the wait even if the entry animation never gets far enough.
constexpr double LongestWay = 2;

Ref<UIRoot> Root() { return GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr; }

} // namespace

void Enter(const Ref<PopupBase>& dialog) {
    const Ref<UIRoot> root = Root();
    if (!root) return;
    root->StandBeside(dialog);
    root->DisplayCharacter3D_LF(true);
    root->mCharacter3DSystem->PlayPopup(false);
}

void Leave() {
    const Ref<UIRoot> root = Root();
    // A hidden cat plays no exit, so a second Leave, or one after Step(true), has no effect.
    if (!root || !root->IsDispCharacter3D()) return;
    root->mCharacter3DSystem->PlayPopupOut(0, false, true);
    root->DisplayCharacter3D_LF(false);
}

Task<> WaitUntilHere() {
    const Ref<UIRoot> root = Root();
    if (!root) co_return;
    const Ref<Cat> cat = root->mCharacter3DSystem;
    // If the wait starts at second 10, it ends when 75% of the animation has played or the cat has
    // left its entry state, but no later than the first check after second 12.
    const double latest = Time::RealSeconds() + LongestWay;
    co_await Until([&] {
        return !cat->CheckPopupState(Cat::POPUP_STATE::POPUP_IN) || cat->IsEndAnimation(Here) ||
               Time::RealSeconds() > latest;
    });
}

void Step(bool isAside) {
    const Ref<UIRoot> root = Root();
    if (!root) return;
    root->DisplayCharacter3D_LF(!isAside);
    if (!isAside) root->mCharacter3DSystem->PlayPopupBonus(1, false);
}

void Rejoice() {
    if (const Ref<UIRoot> root = Root()) root->mCharacter3DSystem->PlayPopupBonusResult(1, false);
}

void Celebrate() {
    const Ref<UIRoot> root = Root();
    if (!root) return;
    root->DisplayCharacter3D_LF(true);
    root->mCharacter3DSystem->PlayGameReward();
}

} // namespace StagePlayCat
