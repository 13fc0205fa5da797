/*
 * Turns a button press into a yes or no: both operations end in Go, which sets m_WantsToGo before
 * closing, and Show reads it afterwards.
 */
#include "popups/items/ItemShortPopup.h"

COMPONENT(ItemShortPopup, BASE(PopupBase), OPERATION(OnClick_PlayPuzzle), OPERATION(OnClick_SearchMaterial));

Task<bool> ItemShortPopup::Show(Text dialog, PopupManager::CloseType closeType) {
    const auto fill = [](const Ref<ItemShortPopup>& popup) { popup->m_WantsToGo = false; };
    const Ref<ItemShortPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<ItemShortPopup>(dialog, closeType, fill);
    co_return closed && closed->m_WantsToGo;
}

void ItemShortPopup::Go() {
    m_WantsToGo = true;
    Close();
}
