#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Something takes more of a material than the player has.
class MaterialsShortPopup : public PopupBase {
public:
    // True when the player wants to look for some. Nobody can look for tickets.
    static Task<bool> Show(bool isTicket);

private:
    void OnClick_SearchMaterial();

    bool m_WantsToSearch = false;
    DESCRIBED(MaterialsShortPopup);
};
