/*
 * Announces an event, or explains it again when opened as help, and tells the caller whether the
 * player chose to play. Show prepares the popup and waits, while Open fills in the texts of the
 * running event.
 */
#include "events/frame/EventStartPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EventStartPopup, BASE(PopupBase), FIELD(Title), FIELD(Explain), FIELD(PlayButton), FIELD(HelpButton),
          OPERATION(OnClick_Play));

Task<bool> EventStartPopup::Show(const GameEvent& event, bool canPlay) {
    // Shared with the callback, which holds its own copy of the pointer. It stays false unless
    // OnOK fires.
    const auto plays = std::make_shared<bool>(false);
    const auto fill = [canPlay, plays](const Ref<EventStartPopup>& popup) {
        popup->PlayButton->SetActive(canPlay);
        popup->HelpButton->SetActive(!canPlay);
        // Open reads this to choose the title, so it has to be set before the popup opens.
        popup->m_IsHelp = !canPlay;
        popup->OnOK.Append(popup, [plays] { *plays = true; });
    };
    // Without play button, the dialog was opened from the event's screen and returns there.
    const auto present = canPlay ? PopupManager::CloseType::Close : PopupManager::CloseType::Back;
    co_await PopupManager::Instance()->ShowAndWait<EventStartPopup>(event.AddressOf("StartPopup"), present, fill);
    co_return *plays;
}

void EventStartPopup::Open(bool autoLock, bool muteSe) {
    const GameEvent* event = GameEvent::FindByDialog(Id().View());
    // If the event isn't running, the texts are left as they are and the dialog still opens.
    if (const auto about = event ? event->Running() : Nullable<GameEvent::About>(); about.HasValue()) {
        Title->SetText(m_IsHelp ? LocalizeManager::GetWording("SPRANKING_INFO_TITLE") : about.Value().Title);
        Explain->SetText(about.Value().Detail);
    }
    PopupBase::Open(autoLock, muteSe);
}
