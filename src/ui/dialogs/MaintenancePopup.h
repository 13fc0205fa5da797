#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player that the server is under maintenance. On the title screen, it offers what can be done meanwhile;
// elsewhere, it only leads to the title.
class MaintenancePopup : public PopupBase {
public:
    static Task<> Show(bool isTitle);
    // Tells the player why they can't continue, and restarts the game.
    static Task<> LeadToTitle();
    // Shows the dialog above everything. Calls "opened" when the dialog is there or can't be shown.
    static void ShowOverAll(const Callback<>& opened);

private:
    void InitPopup(const Callback<>& close = {}, const Callback<>& reboot = {});
    void OnClick_OfficialSite();
    void OnClick_Reboot();
    void OnClick_OfflineMode();
    void OnClick_Info();

    Ref<SceneObject> OfflineMode, Info;
    Ref<Label> Body;
    Callback<> m_Close, m_Reboot;
    Text m_Address;

    DESCRIBED(MaintenancePopup);
};
