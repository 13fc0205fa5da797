#include "popups/items/OptionPresentBoxAllPopup.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "popups/items/RewardUnit.h"

COMPONENT(OptionPresentBoxAllPopup, BASE(PopupBase), FIELD(Item), FIELD(Contents));

void OptionPresentBoxAllPopup::Show(const List<WinEntry>& items) {
    const auto fill = [items](const Ref<OptionPresentBoxAllPopup>& popup) { popup->InitPopup(items); };
    PopupManager::Instance()->Show<OptionPresentBoxAllPopup>("OptionPresentBoxAllPopup", PopupManager::CloseType::Back,
                                                             {Process, fill});
}

void OptionPresentBoxAllPopup::InitPopup(const List<WinEntry>& items) {
    for (const Ref<RewardUnit>& old : std::exchange(m_Units, {}))
        if (old) Destroy(old->GetSceneObject());
    for (const WinEntry& entry : items) {
        m_Units.Add(Instantiate(Item, Contents));
        m_Units.Last()->Show(entry);
    }
}
