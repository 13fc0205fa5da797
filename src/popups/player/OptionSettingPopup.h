#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}
class TavroButton;

// The settings: switches that take effect at once, and buttons that lead to further dialogs.
class OptionSettingPopup : public PopupBase {
public:
    // Returns true if the player wants to restore the subscription. All dialogs have closed by then.
    static Task<bool> Show(bool isOnTitle = false);

    void OnEnable() override;
    void Close() override; // does nothing while it checks for missing downloads
    void Close(bool muteSe) override;

private:
    Routine DownloadAll();
    Routine ClearCache();
    Routine EnterCode();
    Routine AskForRestore();
    Routine DeleteAccount();
    Routine ChooseLanguage();

    template <Routine (OptionSettingPopup::*Job)()>
    void Do() {
        if (!m_IsBusy) StartRoutine((this->*Job)());
    }
    void OnClick_Notification();
    void OnClick_EnergySaving();
    void OnClick_Language() { Do<&OptionSettingPopup::ChooseLanguage>(); }
    void OnClick_Campaign() { Do<&OptionSettingPopup::EnterCode>(); }
    void OnClick_CacheClear() { Do<&OptionSettingPopup::ClearCache>(); }
    void OnClick_AccountDelete() { Do<&OptionSettingPopup::DeleteAccount>(); }
    void OnClick_VIPRecovery() { Do<&OptionSettingPopup::AskForRestore>(); }
    void OnClick_AllDownload() { Do<&OptionSettingPopup::DownloadAll>(); }

    Ref<Toggle> Music, Se, PuzzleDirection, Vibration;
    Ref<SceneObject> CacheClear, AllDownload; // shown on the title screen only
    Ref<SceneObject> Campaign;                // shown while the server accepts campaign codes
    Ref<TavroButton> VIPRecovery;             // hidden on the title screen
    bool m_Restores = false, m_IsBusy = false;
    DESCRIBED(OptionSettingPopup);
};
