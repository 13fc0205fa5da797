/*
 * Draws one day: its title, up to three gifts made from a template, and its marks. Show may run
 * again on the same object, so it removes the former gifts first. Receive sets the received state
 * at once and then animates only the check mark.
 */
#include "popups/items/LoginBonusDay.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"

COMPONENT(LoginBonusDay, FIELD(DayText), FIELD(Title), FIELD(Items), FIELD(Item), FIELD(Highlight), FIELD(Cover),
          FIELD(CheckMark));

void LoginBonusDay::Show(const LoginBonusDayData& day) {
    constexpr int32_t Most = 3;
    // DayText is formatted before the lookup, so a key may contain the day. If the wording is
    // empty, DayText itself becomes the title.
    const Text title = LocalizeManager::GetWording(StringUtils::SafeFormat(DayText, day.Day));
    Title->SetText(StringUtils::SafeFormat(title.IsEmpty() ? DayText : title, day.Day));
    for (const Ref<RewardUnit>& old : std::exchange(m_Units, {}))
        if (old) Destroy(old->GetSceneObject());
    const int32_t count = std::min(day.Items.Count(), Most);
    for (int32_t i = 0; i < count; ++i) {
        const auto [id, num] = day.Items[i];
        m_Units.Add(Instantiate(Item, Items));
        m_Units.Last()->Show(
            id, ItemHelper::IsInfinityItem(id) ? ItemHelper::ConvertInfinityAbbreviationText(id, num) : ToText(num));
    }
    RectTransform& row = *Items->AsRect();
    // Measured only once, because SetSize below changes the row's width.
    if (m_Room == 0) m_Room = row.Size().x;
    // A row that doesn't fit into its room is widened, so that the gifts stay in its middle, and then scaled down.
    const float all = Item->GetTransform()->AsRect()->Size().x * static_cast<float>(count);
    // With a room of 200 and three gifts of 100, width is 300 and scale 2/3, which fills 200
    // again. One gift keeps width 200 and scale 1.
    const float width = std::max(m_Room, all), scale = m_Room / width;
    row.SetSize({width, row.Size().y});
    row.SetLocalScale({scale, scale, 1});
    SetHighlight(day.IsNext);
    SetReceived(day.IsCheck);
}

void LoginBonusDay::SetReceived(bool isReceived) {
    Cover->SetActive(isReceived);
    CheckMark->SetActive(isReceived);
}

Routine LoginBonusDay::Receive() {
    const Ref<Transform> mark = CheckMark->GetTransform();
    // The qualified call skips overrides of SetReceived.
    LoginBonusDay::SetReceived(true);
    mark->SetLocalScale({2, 2, 1});
    co_await TweenScale(mark, 1, 0.5f).SetEase(Ease::OutBack);
}
