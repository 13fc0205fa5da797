/*
 * Shows a count and lets it run to a new value in half a second. OnUpdate fetches the count
 * through Count(), compares it with the target m_To, and starts a run when they differ. Write is
 * the one place that sets the number's text, and m_Shown remembers the last number given to it. A
 * negative m_To means that there is nothing to run from, so the next update writes the count
 * directly.
 */
#include "ui/header/HeaderCounter.h"

#include "design/items/ItemHelper.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

COMPONENT(HeaderCounter, FIELD(Counts), FIELD(Number), FIELD(TextName), FIELD(Icon));

namespace {

constexpr float RunSeconds = 0.5f;

void Jump(const Ref<Transform>& icon) {
    // The number can grow again during a bounce, and a second tween would compete for the same
    // scale.
    if (IsTweening(icon)) return;
    icon->SetLocalScale({1.3f, 1.3f, 1});
    TweenScale(icon, 1, 0.25f).SetEase(Ease::OutBack);
}

} // namespace

void HeaderCounter::ShowItem(int32_t itemId, bool showName) {
    Counts = Kind::Item;
    if (std::exchange(m_Item, itemId) != itemId) m_To = -1; // don't run from the number of another item
    if (TextName) {
        TextName->GetSceneObject()->SetActive(showName);
        TextName->SetText(ItemHelper::GetName(itemId));
    }
    if (Icon) ItemHelper::GetIconSprite(itemId, {this, [this](const Shared<Sprite>& icon) { Icon->SetSprite(icon); }});
}

void HeaderCounter::ShowNumber(int32_t number) {
    Counts = Kind::Item;
    // Item 0 makes Count() return m_Number instead of looking in the save data. m_To is kept, so
    // the number runs from the previous one.
    m_Item = 0;
    m_Number = number;
}

Ref<Transform> HeaderCounter::IconTransform() const { return Icon ? Icon->GetTransform() : Ref<Transform>(); }

int32_t HeaderCounter::Count() const {
    if (Counts == Kind::Jewel) return UserDataManager::Instance()->DisplayJewel();
    if (Counts == Kind::Acorn) return UserDataManager::Instance()->DisplayAcorn();
    return m_Item > 0 ? Data::UserData::Instance()->mItem->GetItemNum(m_Item) : m_Number;
}

// Shows the present number at once, since the previous one may be from an earlier showing of the dialog.
void HeaderCounter::OnEnable() { m_To = -1; }

void HeaderCounter::OnUpdate() {
    const int32_t count = Count();
    if (m_To < 0 || !Number) {
        m_To = count;
        return Write(count);
    }
    if (count != m_To) {
        if (count > m_To && Icon) Jump(Icon->GetTransform());
        // A run starts from the displayed number, not from the old target. If a run from 100 to
        // 200 has reached 150 when the count becomes 300, it goes on from 150 without a jump.
        m_From = m_Shown;
        m_To = count;
        m_Seconds = 0;
    }
    if (m_Shown == m_To) return;
    m_Seconds += Time::Delta();
    const double part = std::min(m_Seconds / RunSeconds, 1.0f);
    // From 100 to 200, after 0.25 of 0.5 seconds, part is 0.5 and 150 is written. The last step
    // writes m_To itself, so rounding can't keep the run from ending. A double holds each int32_t
    // exactly, which a float doesn't.
    Write(part < 1 ? m_From + static_cast<int32_t>((static_cast<double>(m_To) - m_From) * part) : m_To);
}

void HeaderCounter::Write(int32_t number) {
    if (std::exchange(m_Shown, number) != number && Number) Number->SetText(ToText(number));
}
