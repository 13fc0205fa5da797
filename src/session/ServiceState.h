#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// The state of the server, for notices on the title and the home screen. Reset when the game's flow restarts.
struct ServiceState {
    bool IsSupportVersion = true;
    bool RequestAppUpdatePopup = false;
    DateTime LastVersionCheckTime;
    bool RequestMaintenancePopup = false;
    Text MaintenanceFinishedTime = "", MaintenanceMessage = "", MaintenanceURL = "";
    Text MaintenancePurchaseMessage = "", MaintenancePurchaseURL = "";
    bool OfflineMode = false;     // true while the game runs without the server
    bool HasToldOfServer = false; // the player has been told that the server is available again
};

ServiceState& GetService();

// True if the game uses the servers for store reviews.
bool IsReview();
void SetReview(bool isReview);
