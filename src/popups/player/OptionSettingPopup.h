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
    static Task<bool> Show(); // true to restore the subscription, once the dialogs have closed

    void OnEnable() override;
    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    Routine DownloadAll();
    Routine ClearCache();
    Routine EnterCode();
    Routine AskForRestore();

    void OnClick_Notification();
    void OnClick_Language();
    void OnClick_EnergySaving();
    void OnClick_Campaign() { StartRoutine(EnterCode()); }
    void OnClick_CacheClear() { StartRoutine(ClearCache()); }
    void OnClick_VIPRecovery() { StartRoutine(AskForRestore()); }
    void OnClick_AllDownload() { StartRoutine(DownloadAll()); }

    Ref<Toggle> Music, Se, PuzzleDirection, Vibration;
    Ref<SceneObject> CacheClear, AllDownload; // on the title only
    Ref<SceneObject> Campaign;                // while the server takes codes
    Ref<TavroButton> VIPRecovery;             // in the game only
    bool m_Restores = false;
    DESCRIBED(OptionSettingPopup);
};
