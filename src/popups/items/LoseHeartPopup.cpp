#include "popups/items/LoseHeartPopup.h"

COMPONENT(LoseHeartPopup, BASE(PopupBase));

Task<bool> LoseHeartPopup::Show() { co_return false; }
