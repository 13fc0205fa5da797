#pragma once

#include "engine/ui/Dropdown.h"

namespace engine {
class Image;
}

// Selects the city whose missions are shown. It turns grey when it is disabled.
class MissionCitySelectDropdown : public Dropdown {
public:
    void SetInteractable(bool interactable);
    // by the item's text: true if there is something new
    Dict<Text, bool> mBadgeActivess = Dict<Text, bool>::Empty();

    void OnPointerClick(PointerEvent& event) override;

protected:
    Ref<DropdownItem> CreateItem(Ref<DropdownItem> itemTemplate) override;

private:
    Routine ShowNotice(Ref<DropdownItem> item);

    Ref<Image> m_GrayFilter;
    DESCRIBED(MissionCitySelectDropdown);
};
