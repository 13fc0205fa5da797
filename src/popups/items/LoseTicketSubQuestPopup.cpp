#include "popups/items/LoseTicketSubQuestPopup.h"

COMPONENT(LoseTicketSubQuestPopup, BASE(PopupBase));

Task<bool> LoseTicketSubQuestPopup::Show() { co_return false; }
