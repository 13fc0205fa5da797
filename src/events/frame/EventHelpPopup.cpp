/*
 * Shows an event's help dialog and waits until it is closed, with either the given title or the
 * template's own.
 */
#include "events/frame/EventHelpPopup.h"

#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EventHelpPopup, BASE(PopupBase), FIELD(TitleText));

Task<> EventHelpPopup::Show(const GameEvent& event, Text title) {
    const auto fill = [title](const Ref<EventHelpPopup>& popup) {
        if (!popup->TitleText) return;
        // The template's title is remembered before it is first overwritten, so that a later call
        // without a title can restore it.
        if (popup->m_UsualTitle.IsEmpty()) popup->m_UsualTitle = popup->TitleText->GetText();
        popup->TitleText->SetText(title.IsEmpty() ? popup->m_UsualTitle : title);
    };
    co_await PopupManager::Instance()->ShowAndWait<EventHelpPopup>(event.AddressOf("HelpPopup"),
                                                                   PopupManager::CloseType::Back, fill);
}
