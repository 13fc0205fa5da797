/*
 * Plays a sound and fills two reward units from the given piles when the dialog opens, then waits
 * for it to close. It only displays the piles and exchanges nothing itself.
 */
#include "popups/items/ItemExchangePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "popups/items/RewardUnit.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ItemExchangePopup, BASE(PopupBase), FIELD(Before), FIELD(After));

Task<> ItemExchangePopup::Show(Pile before, Pile after) {
    const auto fill = [=](const Ref<ItemExchangePopup>& popup) {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_013);
        popup->Before->Show(before.ItemId, before.Num);
        popup->After->Show(after.ItemId, after.Num);
    };
    co_await PopupManager::Instance()->ShowAndWait<ItemExchangePopup>(PopupManager::CloseType::Back, fill);
}
