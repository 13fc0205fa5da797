#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// What the server has told about itself, for the notices on the title and at home. It starts afresh with the game's
// flow.
struct ServiceState {
    bool IsSupportVersion = true;
    bool RequestAppUpdatePopup = false;
    DateTime LastVersionCheckTime;
    bool RequestMaintenancePopup = false;
    Text MaintenanceFinishedTime = "", MaintenanceMessage = "", MaintenanceURL = "";
    Text MaintenancePurchaseMessage = "", MaintenancePurchaseURL = "";
    bool OfflineMode = false;     // the game runs without the server
    bool HasToldOfServer = false; // that it is there again
};

ServiceState& GetService();

// The game talks to the servers on which stores review it.
bool IsReview();
void SetReview(bool isReview);
