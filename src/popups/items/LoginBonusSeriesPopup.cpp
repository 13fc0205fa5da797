/*
 * Lays out the days of a bonus in a grid and, when there is something to receive, stamps today's
 * cell and lists its items. InitPopup copies the series and builds one cell for each day, so
 * m_Days[i] always belongs to m_Series.Days[i]; Receive relies on that pairing. The same button
 * receives or merely closes, depending on m_IsReceiving, while OnUpdate keeps the remaining time
 * current.
 */
#include "popups/items/LoginBonusSeriesPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/LoginBonusDay.h"

COMPONENT(LoginBonusSeriesPopup, BASE(PopupBase), FIELD(Title), FIELD(ButtonText), FIELD(TimeLeft), FIELD(Original),
          FIELD(Contents), FIELD(Scroll), OPERATION(OnClick_Receive));

namespace {

// The last one fills its row.
void Arrange(const Ref<RectTransform>& contents, const List<Ref<LoginBonusDay>>& days) {
    constexpr int32_t Columns = 4;
    constexpr float Width = 212, Height = 220, Gap = 12, Margin = 9; // of a place, with the gap after it
    // Rounds up: 7 or 8 days take 2 rows, 9 take 3, and none take 0.
    const int32_t rows = (days.Count() + Columns - 1) / Columns;
    for (int32_t i = 0; i < days.Count(); ++i) {
        // Of 7 days the last has index 6 and column 2, so it gets 4 - 2 = 2 places and becomes 2 *
        // 212 - 12 = 412 wide.
        const int32_t column = i % Columns, places = i == days.Count() - 1 ? Columns - column : 1;
        // Measured from the middle of the contents: columns 0 to 3 begin at -424, -212, 0 and 212.
        const auto left = static_cast<float>(column - Columns / 2) * Width, width = static_cast<float>(places) * Width;
        const Ref<RectTransform> place = days[i]->GetTransform()->AsRect();
        place->SetAnchorMin({0.5f, 1});
        place->SetAnchorMax({0.5f, 1});
        place->SetSizeDelta({width - Gap, Height - Gap});
        // Rows go downwards from the top anchor: the first lies at -9 - 110 = -119, the second at
        // -339.
        place->SetAnchoredPosition({left + width / 2, -Margin - (static_cast<float>(i / Columns) + 0.5f) * Height});
    }
    // Two rows need 2 * 220 + 18 = 458. The scroll position depends on this height.
    contents->SetSizeDelta({0, static_cast<float>(rows) * Height + 2 * Margin});
}

} // namespace

Task<> LoginBonusSeriesPopup::Show(Series series, bool isReceiving) {
    const auto fill = [=](const Ref<LoginBonusSeriesPopup>& popup) { popup->InitPopup(series, isReceiving); };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusSeriesPopup>(PopupManager::CloseType::Close, fill);
}

void LoginBonusSeriesPopup::InitPopup(const Series& series, bool isReceiving) {
    m_Series = series;
    // Without an entry for today there is nothing to stamp, so the dialog only lets the player
    // look, even if the caller asked to receive.
    m_IsReceiving = isReceiving && series.Days.Find([&](const auto& day) { return day.Number == series.Today; });
    m_IsBusy = false;
    SetBackKeyEvent({this, &LoginBonusSeriesPopup::OnClick_Receive});
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_025);
    Title->SetText(series.Title);
    ButtonText->SetText(LocalizeManager::GetWording(m_IsReceiving ? "LOGINBONUSDAILY_BTN" : "COMMON_CLOSE"));
    // Cells of an earlier filling are destroyed, and the list is emptied in the same step, so that
    // the loop below makes a full new set.
    for (const Ref<LoginBonusDay>& old : std::exchange(m_Days, {}))
        if (old) Destroy(old->GetSceneObject());
    const Text title = LocalizeManager::GetWording("LOGINBONUSROOKIE_DAY");
    // If today is 3 and is being received, days 1 and 2 count as received and day 3 is
    // highlighted. If the player only looks, day 3 counts too and the highlight moves to day 4.
    const int32_t received = m_IsReceiving ? series.Today - 1 : series.Today;
    while (m_Days.Count() < series.Days.Count()) m_Days.Add(Instantiate(Original, Contents));
    Arrange(Contents->AsRect(), m_Days);
    for (int32_t i = 0; i < m_Days.Count(); ++i) {
        const auto& day = series.Days[i];
        m_Days[i]->Show(StringUtils::SafeFormat(title, day.Number), day.Items);
        m_Days[i]->SetReceived(day.Number <= received);
        m_Days[i]->SetHighlight(day.Number == received + 1);
    }
    StartRoutine(ScrollToToday());
}

Routine LoginBonusSeriesPopup::ScrollToToday() {
    co_await Frame();
    // Day 7 of 28 gives 0.75 and day 28 gives 0. The lower limit of 1 prevents a division by zero
    // when there are no days.
    Scroll->SetVerticalPosition(1 -
                                static_cast<float>(m_Series.Today) / static_cast<float>(std::max(m_Days.Count(), 1)));
}

void LoginBonusSeriesPopup::OnUpdate() {
    const int64_t left = m_Series.EndsAt - DateTimeUtil::NowSeconds();
    // An EndsAt of 0 means that the bonus never ends, so the label is hidden, as it is once the
    // time is up.
    TimeLeft->GetSceneObject()->SetActive(m_Series.EndsAt > 0 && left > 0);
    if (left > 0)
        TimeLeft->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("LOGINBONUSROOKIE_DEADLINE2"),
                                                  DateTimeUtil::RemainTimeMsg(left).Message));
}

void LoginBonusSeriesPopup::OnClick_Receive() {
    // Tests and sets the flag in one step, so only the first press counts until InitPopup clears
    // it again.
    if (!std::exchange(m_IsBusy, true)) StartTask(this, Receive());
}

Task<> LoginBonusSeriesPopup::Receive() {
    if (m_IsReceiving) {
        List<WinEntry> items;
        for (int32_t i = 0; i < m_Days.Count(); ++i) {
            // Entries that share today's number are all stamped, one after the other, and their
            // items are gathered into one list.
            if (m_Series.Days[i].Number != m_Series.Today) continue;
            for (const auto& [id, num] : m_Series.Days[i].Items) items.Add({.ItemId = id, .Num = num});
            if (!items.IsEmpty()) SoundManager::Instance()->PlaySeItemGet(Define::Item::Id(items.First().ItemId));
            // Waits for the stamp, so the list of items opens only after the animation.
            co_await m_Days[i]->Stamp();
        }
        co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                            PopupManager::CloseType::Back, true);
    }
    Close();
}
