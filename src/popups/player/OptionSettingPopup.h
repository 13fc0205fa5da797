#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}
class TavroButton;

// The settings: switches that act at once, and the way to the pages behind them.
class OptionSettingPopup : public PopupBase {
public:
    // True to restore the subscription, once the dialogs have closed.
    static Task<bool> Show(bool isOnTitle = false);

    void OnEnable() override;
    void Close() override; // not while it looks for what is missing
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
    Ref<SceneObject> CacheClear, AllDownload; // on the title only
    Ref<SceneObject> Campaign;                // while the server takes codes
    Ref<TavroButton> VIPRecovery;             // in the game only
    bool m_Restores = false, m_IsBusy = false;
    DESCRIBED(OptionSettingPopup);
};
