/*
 * Sets the rush's place and size to absolute values, so Make can be repeated without the shifts
 * adding up.
 */
#include "puzzle/hud/RushRoom.h"

#include "puzzle/hud/HudSlide.h"
#include "puzzle/hud/StageFrame.h"

void RushRoom::Make(const Ref<RectTransform>& rush, const Ref<StageFrame>& frame, const Component& monster) {
    constexpr Vector2 Shift(-200, -400), TallShift(14, 0);
    constexpr float Small = 0.66f;
    const Ref<HudSlide> slide = monster.GetSceneObject()->GetComponent<HudSlide>(Search::Below);
    // Once the monster's HUD has slid away, the rush gets its room back. Without a HudSlide, the
    // monster counts as shown.
    if (slide && !slide->IsShown()) return GiveBack(rush);
    if (!rush) return;
    const bool isWide = !frame || !frame->IsTall();
    rush->SetAnchoredPosition(isWide ? Shift : TallShift);
    rush->SetLocalScale(isWide ? Vector3(Small, Small, 1) : Vector3::One);
}

void RushRoom::GiveBack(const Ref<RectTransform>& rush) {
    if (!rush) return;
    rush->SetAnchoredPosition({});
    rush->SetLocalScale(Vector3::One);
}
