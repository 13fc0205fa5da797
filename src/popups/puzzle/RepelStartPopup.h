#pragma once

#include "ui/dialogs/PopupBase.h"

// Starts the fight against a monster of the island. All texts are in its template.
class RepelStartPopup : public PopupBase {
    DESCRIBED(RepelStartPopup);
};
