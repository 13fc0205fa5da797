/*
 * Fits a sprite into the width that the icon had in OnAwake, and writes a number or a name into
 * the label, if there is one. OnAwake has to run before SetSprite, which takes the width from
 * mDefaultSize.
 */
#include "puzzle/hud/ConditionIcon.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/hud/HudPop.h"

COMPONENT(ConditionIcon, FIELD(m_Icon), FIELD(m_NumText));

void ConditionIcon::OnAwake() { mDefaultSize = m_Icon->GetTransform()->AsRect()->Size(); }

void ConditionIcon::SetGoal(Define::Puzzle::PO_CONDITION_KIND goal) { SetSprite(PuzzleUtil::GetConditionSprite(goal)); }

void ConditionIcon::SetSprite(const Shared<Sprite>& sprite) {
    m_Icon->SetSprite(sprite);
    m_Icon->SetEnabled(static_cast<bool>(sprite)); // without a sprite, the image would be a white square
    if (!sprite || !(sprite->Size().x > 0)) return;
    // An icon 80 wide shows a sprite of 100 by 50 as 80 by 40. The check above keeps a width of
    // zero out of the division.
    m_Icon->GetTransform()->AsRect()->SetSize({mDefaultSize.x, mDefaultSize.x * sprite->Size().y / sprite->Size().x});
}

void ConditionIcon::SetValue(int32_t val, bool isTimes) {
    if (!m_NumText) return;
    // mNum starts at 0, so the first number doesn't bounce unless it is negative.
    if (val < mNum) Pop(GetTransform());
    mNum = val;
    m_NumText->SetText((isTimes ? "x" : "") + ToText(val));
}

void ConditionIcon::SetName(const Text& name) {
    if (m_NumText) m_NumText->SetText(name);
}
