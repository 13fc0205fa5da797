/*
 * Shows the waiting rewards and returns the player's answer. InitPopup builds an item for each
 * entry from the template, and the items make their entrance once the dialog has opened. The
 * answer starts as CANCEL and only OK changes it.
 */
#include "popups/island/GetAllTapEventPopup.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "popups/puzzle/WinRewardItem.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GetAllTapEventPopup, BASE(PopupBase), FIELD(Items), FIELD(Item));

using Popup = GetAllTapEventPopup;

Task<Popup::SelectedItem> Popup::Show(List<WinEntry> items) {
    const auto fill = [=](const Ref<Popup>& popup) { popup->InitPopup(items); };
    const Ref<Popup> closed = co_await PopupManager::Instance()->ShowAndWait<Popup>(
        "GetAllTapEventPopup", PopupManager::CloseType::Close, fill);
    // Without a dialog to ask, the answer is CANCEL, so nothing gets collected by accident.
    co_return closed ? closed->mItem : SelectedItem::CANCEL;
}

void Popup::InitPopup(const List<WinEntry>& items) {
    mItem = SelectedItem::CANCEL;
    for (const Ref<WinRewardItem>& old : std::exchange(m_Items, {}))
        if (old) Destroy(old->GetSceneObject());
    for (const WinEntry& entry : items) {
        m_Items.Add(Instantiate(Item, Items));
        m_Items.Last()->Show(entry);
    }
    WinRewardItem::Arrange(Items, m_Items.Count());
    OnOpend.Append(this, [this] {
        for (const Ref<WinRewardItem>& item : m_Items) StartRoutine(item->Appear());
    });
}

void Popup::OK() {
    // Set before the base class handles OK, because Show reads it after the dialog has closed.
    mItem = SelectedItem::OK;
    PopupBase::OK();
}
