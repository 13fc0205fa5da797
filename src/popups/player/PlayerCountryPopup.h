#pragma once

#include "design/player/PlayerCountryDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Dropdown;
}

// The player tells where home is.
class PlayerCountryPopup : public PopupBase {
public:
    using Country = PlayerCountryDatas::PlayerCountryData;

    static Task<Shared<Country>> Show(); // none when the player keeps the present one
    static Text Present();               // its name

    void OK() override;

private:
    void InitPopup();

    Ref<Dropdown> mDropDown;
    List<Shared<Country>> mCountryList; // as they are offered
    Shared<Country> m_Chosen;
    DESCRIBED(PlayerCountryPopup);
};
