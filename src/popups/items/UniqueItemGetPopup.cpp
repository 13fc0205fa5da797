/*
 * Presents one item in a dialog, with its icon and a line of text that says what was won. Show
 * returns when the dialog has closed.
 */
#include "popups/items/UniqueItemGetPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(UniqueItemGetPopup, BASE(PopupBase), FIELD(Item), FIELD(Category));

Task<> UniqueItemGetPopup::Show(int32_t itemId) {
    const auto fill = [=](const Ref<UniqueItemGetPopup>& popup) {
        // Uses the overload that takes a text, so no count is passed.
        popup->Item->Show(itemId, Text(""));
        // Player icons are announced by their category, other items by their own name.
        const Text what = ItemHelper::IsPlayerIcon(itemId) ? LocalizeManager::GetWording("COMMON_CATEGORY_PLAYERICON")
                                                           : ItemHelper::GetName(itemId);
        popup->Category->SetText(
            StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_GET_NEWUNIQUEITEM_UPPER"), what));
    };
    co_await PopupManager::Instance()->ShowAndWait<UniqueItemGetPopup>(PopupManager::CloseType::Back, fill);
}
