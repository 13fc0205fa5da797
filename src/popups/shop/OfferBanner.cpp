#include "popups/shop/OfferBanner.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "ui/DLTextureLoader.h"

COMPONENT(OfferBanner, FIELD(Banner), FIELD(TextCount), FIELD(TextTime));

namespace {

Text Write(const char* key, int64_t number) {
    return StringUtils::SafeFormat(LocalizeManager::GetWording(key), static_cast<int32_t>(number));
}

// Returns the remaining time in the largest unit that fits. The last minute is shown as 0 minutes, and so is the one
// after the end.
Text TimeLeft(int64_t seconds) {
    constexpr struct {
        int64_t Seconds, Least;
        const char* Key;
    } Units[] = {{86400, 1, "PURCHASE_LEFT_DAYS"}, {3600, 1, "PURCHASE_LEFT_HOURS"}, {60, 0, "PURCHASE_LEFT_MINUTES"}};
    for (const auto& unit : Units)
        if (seconds / unit.Seconds >= unit.Least) return Write(unit.Key, seconds / unit.Seconds);
    return LocalizeManager::GetWording("PURCHASE_TIMEOVER");
}

} // namespace

void OfferBanner::Show(const Text& picture, int32_t count, int64_t end) {
    Banner->Set(picture);
    TextCount->SetText(count == -1 ? Text("") : Write("PURCHASE_BUYLIMIT_FORMAT", count));
    m_End = end;
    m_Written = 0;
    OnUpdate();
}

void OfferBanner::OnUpdate() {
    const int64_t now = DateTimeUtil::NowSeconds();
    if (std::exchange(m_Written, now) != now) TextTime->SetText(m_End == Endless ? Text("") : TimeLeft(m_End - now));
}
