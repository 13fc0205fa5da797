/*
 * Writes the time left until a sale ends, at most once per second, and calls back once when it is
 * over.
 */
#include "popups/shop/SaleTime.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"

COMPONENT(SaleTime, FIELD(LimitTimeText));

void SaleTime::Show(const Shared<SaleItem>& sale, const Callback<>& over) {
    const int64_t now = DateTimeUtil::NowSeconds();
    m_End = sale->EndTime();
    m_Written = 0;
    m_Over = over;
    GetSceneObject()->SetActive(sale->HaveEndTime() && !DateTimeUtil::RemainTimeMsg(m_End - now).IsTenYears);
    if (sale->HaveEndTime()) OnUpdate();
}

void SaleTime::OnUpdate() {
    const int64_t now = DateTimeUtil::NowSeconds();
    // An m_End of 0 marks a countdown that has finished.
    if (now == m_Written || m_End == 0) return;
    m_Written = now;
    if (now <= m_End) {
        const Text left = DateTimeUtil::RemainTimeMsg(m_End - now).Message;
        return LimitTimeText->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_TIME_LEFT"), left));
    }
    LimitTimeText->SetText(LocalizeManager::GetWording("PURCHASE_TIMEOVER"));
    // Cleared before the callback, so that it isn't repeated, and a new end set by a Show inside
    // it is kept.
    m_End = 0;
    m_Over();
}
