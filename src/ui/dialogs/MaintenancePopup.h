#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// The server is being worked on. The title shows it with all that can be done meanwhile; elsewhere it only leads there.
class MaintenancePopup : public PopupBase {
public:
    static Task<> Show(bool isTitle);
    // For a player who can't go on: tells why, and starts over.
    static Task<> LeadToTitle();
    // Over everything. The call comes as soon as it is there, or can't be shown.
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
