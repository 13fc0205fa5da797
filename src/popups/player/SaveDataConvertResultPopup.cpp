/*
 * Fills a dialog with a title, a text and an item, hides the title board or the item if there is
 * nothing to show, and waits until the dialog has closed.
 */
#include "popups/player/SaveDataConvertResultPopup.h"

#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SaveDataConvertResultPopup, BASE(PopupBase), FIELD(TitleBoard), FIELD(Title), FIELD(Body), FIELD(Reward));

Task<> SaveDataConvertResultPopup::Show(Text title, Text body, int32_t itemId, int32_t itemNum) {
    const auto fill = [=](const Ref<SaveDataConvertResultPopup>& popup) {
        popup->InitPopup(title, body, itemId, itemNum);
    };
    co_await PopupManager::Instance()->ShowAndWait<SaveDataConvertResultPopup>(PopupManager::CloseType::Hide, fill);
}

void SaveDataConvertResultPopup::InitPopup(const Text& title, const Text& body, int32_t itemId, int32_t itemNum) {
    TitleBoard->SetActive(!title.IsEmpty());
    Title->SetText(title);
    Body->SetText(body);
    // The reward unit is filled only for an ID above 0; otherwise its object is just hidden.
    Reward->GetSceneObject()->SetActive(itemId > 0);
    if (itemId > 0) Reward->Show(itemId, itemNum);
}
