/*
 * Leads a board of cards through the steps Turning, Listing, Resting and Closing. InitPopup marks
 * and shows the days and, if a gift is due, has Receive start once the dialog has opened. Receive
 * then moves the step on to Resting. The button reads the same m_Step, so what a tap does depends
 * on how far Receive has come.
 */
#include "popups/items/LoginBonusCardsPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/ui/Label.h"
#include "popups/items/GetItemPopup.h"

DESCRIBE(LoginBonusCardsPopup, BASE(PopupBase), FIELD(Cards), FIELD(ButtonText), OPERATION(OnClick_Receive));

void LoginBonusCardsPopup::InitPopup(const Series& series) {
    m_Series = series;
    const auto isToday = [&](const auto& day) { return day->Day == series.Today; };
    m_Series.IsReceiving &= static_cast<bool>(series.Days.Find(isToday)); // false if the server has nothing for today
    m_IsHurried = false;
    m_Step = m_Series.IsReceiving ? Step::Turning : Step::Resting;
    SetBackKeyEvent({this, &LoginBonusCardsPopup::OnClick_Receive});
    // Today isn't counted as received while its gift is due. With Today = 3, received is 2, so
    // days 1 and 2 are checked and day 3 is next. When only looking, received is 3 and day 4 is
    // next.
    const int32_t received = series.Today - m_Series.IsReceiving;
    for (const Shared<LoginBonusDayData>& day : m_Series.Days) {
        day->IsCheck = day->Day <= received;
        day->IsNext = day->Day == received + 1;
    }
    ShowDays(m_Series.Days);
    ButtonText->SetText(LocalizeManager::GetWording(m_Series.IsReceiving ? "LOGINBONUSROOKIE_BTN" : "COMMON_CLOSE"));
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_025);
    if (m_Series.IsReceiving) OnOpend.AppendOnce(this, [this] { StartTask(this, OrClose(Receive())); });
}

void LoginBonusCardsPopup::ShowDays(const List<Shared<LoginBonusDayData>>& days) {
    for (int32_t i = 0; i < Cards.Count(); ++i) {
        Cards[i]->GetSceneObject()->SetActive(i < days.Count());
        if (i < days.Count()) Cards[i]->Show(*days[i]);
    }
}

// Searches by position in m_Series.Days, since FindCard, which a derived class can override, takes
// a place and not a day number. The result can be null.
Ref<LoginBonusDay> LoginBonusCardsPopup::FindDay(int32_t day) const {
    for (int32_t i = 0; i < m_Series.Days.Count(); ++i)
        if (m_Series.Days[i]->Day == day) return FindCard(i);
    return nullptr;
}

void LoginBonusCardsPopup::OnClick_Receive() {
    // A tap during Turning only hurries Receive. During Listing and Closing a tap has no effect,
    // so the board can't close under the list of gifts.
    m_IsHurried |= m_Step == Step::Turning;
    if (m_Step != Step::Resting) return;
    m_Step = Step::Closing;
    Close();
}

Task<> LoginBonusCardsPopup::Receive() {
    List<WinEntry> items;
    for (const Shared<LoginBonusDayData>& day : m_Series.Days)
        if (day->Day == m_Series.Today)
            for (const auto& [id, num] : day->Items) items.Add({.ItemId = id, .Num = num});

    const Ref<LoginBonusDay> card = FindDay(m_Series.Today);
    // Without a card for today there is no animation to wait for, but the gifts are still listed
    // below.
    if (card) {
        const Routine turning = StartRoutine(card->Receive());
        co_await Until([&] { return m_IsHurried || !turning.IsRunning(); });
    }
    if (!m_IsHurried)
        SoundManager::Instance()->Play(!items.IsEmpty() && ItemHelper::IsDressUpItem(items.First().ItemId)
                                           ? AddressableKeyEnum::RC_SE_197
                                           : AddressableKeyEnum::RC_SE_023);
    m_Step = Step::Listing;
    ButtonText->SetText(LocalizeManager::GetWording("LOGINBONUSROOKIE_THANKS"));
    for (const Shared<LoginBonusDayData>& day : m_Series.Days) { // for a row that the player scrolls
        day->IsCheck = day->Day <= m_Series.Today;
        day->IsNext = day->Day == m_Series.Today + 1;
    }
    co_await Seconds(m_IsHurried ? 0.3f : 1.0f);
    co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                        PopupManager::CloseType::Back, true);
    // The glow moves on only after the gift list is done. Days without a card at the moment are
    // skipped; their new marks are already in the data.
    for (const Shared<LoginBonusDayData>& day : m_Series.Days)
        if (const Ref<LoginBonusDay> shown = FindDay(day->Day)) shown->SetHighlight(day->IsNext);
    m_Step = Step::Resting;
}
