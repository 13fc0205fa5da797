/*
 * Builds a list of when the player's items of one kind end, followed by what happened to earlier
 * ones. InitPopup sets the texts, requests the icon, clears the old lines and then adds one line
 * for each group of equal entries, with their number. The static helpers turn timestamps into
 * localized texts. The window's height is set last, since it depends on how many lines were added.
 */
#include "popups/items/DeadlineItemDetailPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

COMPONENT(DeadlineItemDetailPopup, BASE(PopupBase), FIELD(Title), FIELD(Description), FIELD(Icon), FIELD(Window),
          FIELD(Contents), FIELD(Line));

namespace {

using Record = Data::User::Item::DeadlineItemRecord;

constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

Text Word(const char* key, int64_t number = 0) {
    return StringUtils::SafeFormat(LocalizeManager::GetWording(key), number);
}

// Returns the time in Japan's time zone for players in Japan, and in UTC for all others.
Text DescribeEnd(int64_t time) {
    constexpr int64_t JapanAhead = 9 * Hour;
    const bool isJapanese = Data::UserData::Instance()->mPlayer->CountryIsJapanese();
    // The shift is added before the conversion, so the date rolls over as well: 20:00 UTC on the
    // 31st becomes 05:00 on the 1st.
    const DateTime end = DateTime::FromUnixSeconds(time + (isJapanese ? JapanAhead : 0));
    const bool isNamed = LocalizeManager::Language() == LANGUAGE::ENGLISH;
    return StringUtils::SafeFormat(
        LocalizeManager::GetWording(isJapanese ? "COMMON_ITEMDETAIL_FORMAT" : "COMMON_ITEMDETAIL_FORMAT_UTC"),
        end.Year(), isNamed ? DateTimeUtil::AbbreviatedMonthName(end.Month()) : ToText(end.Month()), end.Day(),
        end.Hour(), end.Minute());
}

Text DescribePast(int64_t time) {
    // The tests go from long to short, so the first match wins, and divisions round down: 47 hours
    // give 1 day, and 119 minutes give 1 hour. 45 minutes count as within 1 hour, 12 as within 30
    // minutes and 7 as within 10. Anything below 5 minutes is "just before", including a time
    // slightly ahead of the clock.
    const int64_t ago = DateTimeUtil::NowSeconds() - time;
    if (ago >= Day) return Word("COMMON_BEFORE_DAYS_FORMAT", ago / Day);
    if (ago >= Hour) return Word("COMMON_BEFORE_HOURS_FORMAT", ago / Hour);
    if (ago >= 30 * Minute) return Word("COMMON_WITHIN_HOURS_FORMAT", 1);
    if (ago >= 5 * Minute) return Word("COMMON_WITHIN_MINUTES_FORMAT", ago >= 10 * Minute ? 30 : 10);
    return Word("COMMON_JUST_BEFORE");
}

} // namespace

void DeadlineItemDetailPopup::Show(int32_t id) {
    const auto fill = [id](const Ref<DeadlineItemDetailPopup>& popup) { popup->InitPopup(id); };
    PopupManager::Instance()->Show<DeadlineItemDetailPopup>("DeadlineItemDetailPopup", PopupManager::CloseType::Back,
                                                            {Process, fill});
}

void DeadlineItemDetailPopup::InitPopup(int32_t id) {
    Title->SetText(ItemHelper::GetName(id));
    Description->SetText(ItemHelper::GetItemUseDescription(id));
    // Hidden until the sprite arrives, so that the icon of an earlier item doesn't stand beside
    // the new title.
    Icon->SetEnabled(false);
    const auto show = [this, title = Title->GetText()](const Shared<Sprite>& icon) {
        if (title != Title->GetText()) return; // the dialog shows another item meanwhile
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(id, {this, show});

    // Emptying m_Lines here matters for the height below, which counts its entries.
    for (const Ref<Transform>& old : std::exchange(m_Lines, {}))
        if (old) Destroy(old->GetSceneObject());
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    List<int64_t> ends = items.GetDeadlineList(id);
    // Puts the earliest end first and brings ends of the same minute next to each other, which the
    // grouping relies on.
    ends.Sort();
    for (int32_t i = 0, next; i < ends.Count(); i = next) {
        // Ends at 125 and 170 seconds both fall in minute 2 and share a line with "x2", while 180
        // starts minute 3. The first comparison is of ends[i] with itself, so next moves past i
        // and the outer loop advances.
        for (next = i; next < ends.Count() && ends[next] / Minute == ends[i] / Minute;) ++next;
        AddLine(DescribeEnd(ends[i]), next - i);
    }
    List<Record> past;
    for (const Record& record : items.mDeadlineItemRecList)
        if (record.mId == id) past.Add(record);
    for (int32_t i = 0, next; i < past.Count(); i = next) {
        // Merges neighbours with exactly the same date and type. The records aren't sorted here,
        // so equal ones that lie apart get separate lines.
        for (next = i; next < past.Count() && past[next].mDate == past[i].mDate && past[next].mType == past[i].mType;)
            ++next;
        const Text how =
            LocalizeManager::GetWording("COMMON_ITEMREC_PROC" + ToText(static_cast<int32_t>(past[i].mType)));
        AddLine(DescribePast(past[i].mDate) + ": " + how, next - i);
    }

    constexpr int32_t MostSeen = 4;
    constexpr float Height = 66;
    const Ref<RectTransform> window = Window->GetRect();
    // Two lines give a height of 132. Seven are capped at four, which gives 264, and the rest is
    // reached by scrolling.
    window->SetSizeDelta({window->SizeDelta().x, Height * static_cast<float>(std::min(m_Lines.Count(), MostSeen))});
    Window->SetActive(!m_Lines.IsEmpty());
    Window->GetComponent<ScrollView>()->SetVerticalPosition(1); // at the items that end first
}

void DeadlineItemDetailPopup::AddLine(const Text& when, int32_t num) {
    const Ref<Transform> line = m_Lines.Add(Instantiate(Line, Contents));
    // The template must have children named "When" and "Num", each with a Label.
    line->Find("When")->GetComponent<Label>()->SetText(when);
    line->Find("Num")->GetComponent<Label>()->SetText("x" + ToText(num));
}
