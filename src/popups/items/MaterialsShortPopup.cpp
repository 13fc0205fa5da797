/*
 * Tells the player that materials or tickets are short, using one of two layouts for the same
 * class, and hands the answer back through m_WantsToSearch.
 */
#include "popups/items/MaterialsShortPopup.h"

#include "ui/dialogs/PopupManager.h"

COMPONENT(MaterialsShortPopup, BASE(PopupBase), OPERATION(OnClick_SearchMaterial));

Task<bool> MaterialsShortPopup::Show(bool isTicket) {
    // Clears the answer of an earlier showing, which would otherwise count again if the dialog is
    // reused.
    const auto fill = [](const Ref<MaterialsShortPopup>& popup) { popup->m_WantsToSearch = false; };
    const Ref<MaterialsShortPopup> closed = co_await PopupManager::Instance()->ShowAndWait<MaterialsShortPopup>(
        isTicket ? "MaterialsTicketShortPopup" : "MaterialsShortPopup", PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_WantsToSearch;
}

void MaterialsShortPopup::OnClick_SearchMaterial() {
    // Must be set before Close, because Show reads it once the dialog has closed.
    m_WantsToSearch = true;
    Close();
}
