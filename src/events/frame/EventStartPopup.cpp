#include "events/frame/EventStartPopup.h"

#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EventStartPopup, BASE(PopupBase), FIELD(Title), FIELD(Explain), FIELD(PlayButton), OPERATION(OnClick_Play));

Task<bool> EventStartPopup::Show(const GameEvent& event, bool canPlay) {
    const auto plays = std::make_shared<bool>(false);
    const auto fill = [&event, canPlay, plays](const Ref<EventStartPopup>& popup) {
        const GameEvent::About about = event.Running().Value();
        popup->Title->SetText(about.Title);
        popup->Explain->SetText(about.Detail);
        popup->PlayButton->SetActive(canPlay);
        popup->OnOK.Append(popup, [plays] { *plays = true; });
    };
    co_await PopupManager::Instance()->ShowAndWait<EventStartPopup>(event.AddressOf("StartPopup"),
                                                                    PopupManager::CloseType::Close, fill);
    co_return *plays;
}
