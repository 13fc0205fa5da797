#include "popups/items/LoginBonusDay.h"

#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "server/records/LoginBonusRecords.h"

COMPONENT(LoginBonusDay, FIELD(Title), FIELD(Items), FIELD(Item), FIELD(Highlight), FIELD(Cover), FIELD(CheckMark));

void LoginBonusDay::Show(const Text& title, const List<tavro_App_API::LoginBonusItem>& items) {
    constexpr int32_t Most = 3;
    constexpr float ItemWidth = 130;
    Title->SetText(title);
    for (const Ref<RewardUnit>& old : std::exchange(m_Units, {}))
        if (old) Destroy(old->GetSceneObject());
    const int32_t count = std::min(items.Count(), Most);
    for (int32_t i = 0; i < count; ++i) {
        const auto [id, num] = items[i];
        m_Units.Add(Instantiate(Item, Items));
        if (ItemHelper::IsInfinityItem(id))
            m_Units.Last()->Show(id, ItemHelper::ConvertInfinityAbbreviationText(id, num));
        else m_Units.Last()->Show(id, num);
    }
    const float room = GetTransform()->AsRect()->Size().x;
    const float scale = std::min(1.0f, room / (ItemWidth * static_cast<float>(std::max(count, 1))));
    Items->SetLocalScale({scale, scale, 1});
    SetHighlight(false);
    SetReceived(false);
}

void LoginBonusDay::SetHighlight(bool isHighlighted) const { Highlight->SetActive(isHighlighted); }

void LoginBonusDay::SetReceived(bool isReceived) const {
    Cover->SetActive(isReceived);
    CheckMark->SetActive(isReceived);
}

Routine LoginBonusDay::Stamp() {
    SetReceived(true);
    CheckMark->GetTransform()->SetLocalScale({2, 2, 1});
    co_await TweenScale(CheckMark->GetTransform(), 1, 0.5f).SetEase(Ease::OutBack);
}
