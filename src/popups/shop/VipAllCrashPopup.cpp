/*
 * Lists the credited months, with one line cloned from a template for each. InitPopup sizes the
 * frame, makes the lines and has them destroyed on closing, so that the next showing starts
 * without them.
 */
#include "popups/shop/VipAllCrashPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(VipAllCrashPopup, BASE(PopupBase), FIELD(Num), FIELD(BaseMsg));

Task<> VipAllCrashPopup::Show(int32_t lastMonth, int32_t months) {
    const auto fill = [=](const Ref<VipAllCrashPopup>& popup) { popup->InitPopup(lastMonth, months); };
    co_await PopupManager::Instance()->ShowAndWait<VipAllCrashPopup>(PopupManager::CloseType::Back, fill);
}

void VipAllCrashPopup::InitPopup(int32_t lastMonth, int32_t months) {
    constexpr float Room = 104; // for up to two more lines
    const Ref<RectTransform> frame = GetTransform()->AsRect();
    // Measured once, before the first resize; otherwise the added room would pile up with each
    // showing.
    if (m_Height == 0) m_Height = frame->SizeDelta().y;
    // One month adds nothing, two or three add 104, and four or more add 208.
    frame->SetSizeDelta({frame->SizeDelta().x, m_Height + (months == 1 ? 0 : months < 4 ? Room : 2 * Room)});
    Num->SetText(Format("{0}", months));
    BaseMsg->GetSceneObject()->SetActive(false);
    // With lastMonth 5 and months 3, this runs through 3, 4 and 5.
    for (int32_t month = lastMonth - months + 1; month <= lastMonth; ++month) {
        const Ref<Label> line = Instantiate(BaseMsg, BaseMsg->GetTransform()->Parent());
        line->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_VIP_MULTIBUY_BENEFITS"), month));
        line->GetSceneObject()->SetActive(true);
        m_Lines.Add(line);
    }
    OnClose.Append(this, [this] {
        // The list is emptied first, so a second run finds nothing to destroy.
        for (const Ref<Label>& line : std::exchange(m_Lines, {})) Destroy(line->GetSceneObject());
    });
}
