#pragma once

#include "design/player/PlayerCountryDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Dropdown;
}

// Asks for the player's country.
class PlayerCountryPopup : public PopupBase {
public:
    using Country = PlayerCountryDatas::PlayerCountryData;

    static Task<Shared<Country>> Show(); // null if the player cancels
    static Text Present();               // the name of the present country

    void OK() override;

private:
    void InitPopup();

    Ref<Dropdown> mDropDown;
    List<Shared<Country>> mCountryList; // in display order
    Shared<Country> m_Chosen;
    DESCRIBED(PlayerCountryPopup);
};
