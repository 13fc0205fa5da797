#pragma once

#include "ui/dialogs/PopupBase.h"

// Begins the fight against a monster of the island. All that it says stands in its template.
class RepelStartPopup : public PopupBase {
    DESCRIBED(RepelStartPopup);
};
