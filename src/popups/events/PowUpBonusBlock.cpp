/*
 * Places the block of boosters beside or below its dialog, and swaps the boosters with a flash
 * after a win. Init sets the state without animation, and LevelUp later changes it through the
 * same ShowBoosters. The place is computed anew on each update, so it follows changes of the
 * window and of the dialog's scale.
 */
#include "popups/events/PowUpBonusBlock.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/device/ScreenUtil.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "popups/events/PowUpItemBox.h"
#include "puzzle/hud/StageFrame.h"
#include "puzzle/stage/StageRoom.h"
#include "ui/dialogs/PopupBase.h"

COMPONENT(PowUpBonusBlock, FIELD(Ground), FIELD(Flash), FIELD(Box), FIELD(Pale), FIELD(Caption));

void PowUpBonusBlock::Init(int32_t level) {
    Place();
    Flash->SetActive(false);
    ShowBoosters(level);
}

// Shows the boosters of the level. Without a win, it shows those that the first win will bring.
void PowUpBonusBlock::ShowBoosters(int32_t level) {
    constexpr float Promised = 0.5f;
    const bool isPromise = level < 1;
    Box->SetItemBox(std::max(level, 1));
    Pale->SetAlpha(isPromise ? Promised : 1);
    Caption->SetText(LocalizeManager::GetWording(isPromise ? "PUZZLE_POWERUP_FIRST" : "PUZZLE_POWERUP_TITLE"));
}

void PowUpBonusBlock::Place() {
    constexpr float Gap = 30, Smallest = 0.4f;
    const Vector2 window = ScreenUtil::GetLogicScreenSize();
    const bool isBelow = StageRoom::Of(window.x / window.y).IsTall;
    GetSceneObject()->GetComponent<TallPlace>()->Take(isBelow);
    if (isBelow) return;
    const RectTransform& rect = *GetTransform()->AsRect();
    // The lower limit keeps the division below finite while the dialog is scaled to zero.
    const float dialog = std::max(PopupBase::GetIfPopupBaseScale(GetSceneObject()).x, 0.1f);
    // The free width on one side, in the dialog's units. With a window of 1600, a scale of 1 and a
    // parent of 1000, room is 600 / 2 - 30 = 270, so a block 300 wide is scaled to 0.9.
    const float room = (window.x / dialog - rect.Parent()->AsRect()->Size().x) / 2 - Gap;
    const float scale = std::clamp(room / rect.Size().x, Smallest, 1.0f);
    GetTransform()->SetLocalScale({scale, scale, 1});
}

void PowUpBonusBlock::SetVisible(bool visible) { Ground->SetActive(visible); }

// A LevelUp that is cut short would otherwise leave the flash on for the next showing.
void PowUpBonusBlock::OnDisable() { Flash->SetActive(false); }

Task<> PowUpBonusBlock::LevelUp(int32_t level) {
    co_await Seconds(0.15f);
    Flash->SetActive(true);
    Flash->GetTransform()->SetLocalScale(Vector3::Zero);
    TweenScale(Flash->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_197);
    // The boosters change while the flash is still growing, which covers the swap.
    co_await Seconds(0.1f);
    SetVisible(true);
    ShowBoosters(level);
    co_await Seconds(1);
    Flash->SetActive(false);
}
