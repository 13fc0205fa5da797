#pragma once

#include "engine/ui/Dropdown.h"

namespace engine {
class Image;
}

// Chooses the city whose missions show. It turns grey while it can't be used.
class MissionCitySelectDropdown : public Dropdown {
public:
    void SetInteractable(bool interactable);
    // By the item's text: whether something new waits there.
    Dict<Text, bool> mBadgeActivess = Dict<Text, bool>::Empty();

    void OnPointerClick(PointerEvent& event) override;

protected:
    Ref<DropdownItem> CreateItem(Ref<DropdownItem> itemTemplate) override;

private:
    Routine ShowNotice(Ref<DropdownItem> item);

    Ref<Image> m_GrayFilter;
    DESCRIBED(MissionCitySelectDropdown);
};
