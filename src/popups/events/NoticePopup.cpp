/*
 * Shows the queued notices as the news board and hands the place that the player picked to the
 * caller of Show. InitPopup clears what the last showing left behind, then ShowPage builds an item
 * for each notice of the wanted sort, in the order of the queue. A tap runs the notice's OnClick,
 * which can call OpenDeepLinkIfNeeds to store the link and close the board. Show reads that link
 * after the closing, so it must be stored before Close.
 */
#include "popups/events/NoticePopup.h"

#include "analytics/MenuLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "events/ScheduleManager.h"
#include "popups/events/NoticeItem.h"
#include "popups/events/SchedulePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(NoticePopup, BASE(PopupBase), FIELD(Contents), FIELD(TextItem), FIELD(ImageItem), FIELD(EmptyMessage),
          FIELD(IgnoreToday), FIELD(Check), FIELD(EventSchedule), FIELD(EventScheduleNotice),
          OPERATION(OnClick_EventSchedule));

Task<NoticePopup::DeepLink> NoticePopup::Show(bool isEmergency) {
    const auto fill = [isEmergency](const Ref<NoticePopup>& popup) { popup->InitPopup(isEmergency); };
    const Ref<NoticePopup> closed = co_await PopupManager::Instance()->ShowAndWait<NoticePopup>(
        "MenuNoticePopup", PopupManager::CloseType::Back, fill);
    co_return closed ? closed->DeepLinkArgs.Kind : DeepLink::None;
}

void NoticePopup::InitPopup(bool isEmergency) {
    m_IsEmergency = isEmergency;
    // Without this reset, a reused board would report the link of its last showing again.
    DeepLinkArgs = {};
    IgnoreToday->SetActive(!isEmergency);
    // The checkbox keeps the player's last choice, so that they see the board only once a day.
    Check->SetChecked(Data::UserData::Instance()->mPlayer->LastIgnoreReadNoticeTimeStamp != 0);
    m_IsClosing = false;
    ShowPage();
    Contents->GetSceneObject()->GetComponent<ScrollView>(Search::Above)->SetVerticalPosition(1);

    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    // Hidden before the request, so that the decision in the callback is the last one made.
    EventSchedule->SetActive(false);
    schedules->GetSchedulesAnnounce({this, [this, schedules] {
                                         schedules->UpdateAnnounceNoticeInfo();
                                         EventSchedule->SetActive(SchedulePopup::HasEvents());
                                         EventScheduleNotice->SetActive(ScheduleManager::IsNeedEventScheduleNotice());
                                     }});
}

void NoticePopup::OnClick_EventSchedule() {
    ScheduleManager::CheckedEventScheduleNotice();
    EventScheduleNotice->SetActive(false);
    SchedulePopup::Show();
}

void NoticePopup::ShowPage() {
    // The list is emptied before the old items are destroyed, so OnUpdate can't come across them.
    for (const Ref<NoticeItem>& old : std::exchange(m_Items, {})) Destroy(old->GetSceneObject());
    for (const Shared<Notice>& notice : Notices()) {
        if (notice->IsEmergency != m_IsEmergency) continue;
        const Ref<NoticeItem> item = Instantiate(notice->ImageURL.IsEmpty() ? TextItem : ImageItem, Contents);
        Callback<> tapped;
        // The callback shares ownership of the notice, so a tap still works after the notice has
        // left the queue.
        if (notice->OnClick) tapped.Set(this, [this, notice] { Tap(notice); });
        item->Show(*notice, tapped);
        m_Items.Add(item);
    }
}

// Ignores taps while another dialog is open above the board, or loading.
void NoticePopup::Tap(const Shared<Notice>& notice) {
    const Ref<PopupManager> popups = PopupManager::Instance();
    if (IsPlayable() && !popups->IsBusy() && popups->CurrentPopup() == this) notice->OnClick(this);
}

bool NoticePopup::OpenDeepLinkIfNeeds(const Text& url) {
    // Also overwrites an earlier link when the URL leads nowhere, which leaves the kind None.
    DeepLinkArgs = ParseDeepLink(url);
    if (DeepLinkArgs.Kind == DeepLink::None) return false;
    Close();
    return true;
}

// Updates the message for an empty board, since pictures arrive one by one, or not at all.
void NoticePopup::OnUpdate() {
    // Items that are still loading count as present, or the message would flash up until the first
    // picture arrives.
    const auto isThere = [](const Ref<NoticeItem>& item) {
        return item->IsLoading() || item->GetSceneObject()->IsActive();
    };
    EmptyMessage->SetActive(!m_Items.Find(isThere));
}

void NoticePopup::Close(bool muteSe) {
    // Close can be called again while the board is closing; the choice is logged and saved just
    // the first time.
    if (!std::exchange(m_IsClosing, true)) RememberToSkip();
    PopupBase::Close(muteSe);
}

void NoticePopup::RememberToSkip() const {
    ActionLog::Send_news_check({.result = Check->IsChecked()});
    // Emergency boards hide the checkbox, so its state must not change the saved choice.
    if (m_IsEmergency) return;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    save->mPlayer->LastIgnoreReadNoticeTimeStamp = Check->IsChecked() ? DateTimeUtil::NowSeconds() : 0;
    save->SavePlayerData();
}
