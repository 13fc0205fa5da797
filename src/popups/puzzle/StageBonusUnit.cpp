/*
 * Fills a bonus card and lets it fall out of view; Show also restores a card that was dropped
 * before.
 */
#include "popups/puzzle/StageBonusUnit.h"

#include "design/items/ItemHelper.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(StageBonusUnit, FIELD(Card), FIELD(Icon), FIELD(Num), FIELD(First));

void StageBonusUnit::Show(int32_t itemId, const Text& num, bool isFirst) {
    GetSceneObject()->SetActive(true);
    // Comes before the reset, or a drop still under way would move the card again.
    KillTweens(Card);
    Card->SetAnchoredPosition({0, 0});
    Num->SetText(num);
    First->SetActive(isFirst);
    ItemHelper::GetIconSprite(itemId, {this, [this](const Shared<Sprite>& icon) { Icon->SetSprite(icon); }});
}

void StageBonusUnit::Drop() {
    // The card stays readable for 0.9 seconds, then falls for 0.6.
    constexpr float Look = 0.9f, Fall = 0.6f, Below = -1200;
    // Downwards, so that it doesn't cross the goals above.
    TweenAnchoredPosition(Card, {0, Below}, Fall).SetDelay(Look).SetEase(Ease::InQuad);
}
