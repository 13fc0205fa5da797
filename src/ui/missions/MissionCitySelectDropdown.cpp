/*
 * Adds a badge to the items of the dropdown, a sound to its clicks and a grey filter to its
 * disabled state. The badges are looked up once for each created item, so mBadgeActivess has to be
 * filled before that; a text that isn't in it shows no badge.
 */
#include "ui/missions/MissionCitySelectDropdown.h"

#include "assets/SoundManager.h"
#include "engine/objects/Transform.h"
#include "engine/ui/DropdownItem.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GrayFilter.h"

COMPONENT(MissionCitySelectDropdown, BASE(Dropdown));

Ref<DropdownItem> MissionCitySelectDropdown::CreateItem(Ref<DropdownItem> itemTemplate) {
    const Ref<DropdownItem> item = Dropdown::CreateItem(itemTemplate);
    StartRoutine(ShowNotice(item));
    return item;
}

Routine MissionCitySelectDropdown::ShowNotice(Ref<DropdownItem> item) {
    co_await Seconds(0); // until the item has its text
    // The list may have been closed during the wait, and its items are gone then.
    if (!item) co_return;
    if (const Ref<Transform> notice = item->GetTransform()->Find("Item Notice"))
        notice->GetSceneObject()->SetActive(mBadgeActivess.Get(item->TextLabel()->GetText(), false));
}

void MissionCitySelectDropdown::OnPointerClick(PointerEvent& event) {
    if (CanInteract()) SoundManager::Instance()->Play("RC_SE_013");
    Dropdown::OnPointerClick(event);
}

void MissionCitySelectDropdown::SetInteractable(bool interactable) {
    // Without a change nothing is done, so the filter is first made when the state first changes
    // and is reused from then on.
    if (interactable == Interactable()) return;
    StateColors colors = Colors();
    colors.Disabled = colors.Normal; // the grey filter shows it instead of the colour
    SetColors(colors);
    Dropdown::SetInteractable(interactable);
    if (!m_GrayFilter) m_GrayFilter = MakeGrayFilter(GetSceneObject());
    if (m_GrayFilter) ShowGrayFilter(m_GrayFilter, !interactable, colors.FadeSeconds);
}
