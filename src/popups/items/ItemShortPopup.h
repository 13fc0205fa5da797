#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

// Something takes more than the player has. Each template "…ShortPopup" speaks of another thing, and says where to find
// more of it.
//     if (co_await ItemShortPopup::Show("AcornShortPopup")) OpenStage();
class ItemShortPopup : public PopupBase {
public:
    // True when the player wants to go there, once the dialog has closed.
    static Task<bool> Show(Text dialog, PopupManager::CloseType closeType = PopupManager::CloseType::Back);

private:
    void Go();
    void OnClick_PlayPuzzle() { Go(); }
    void OnClick_SearchMaterial() { Go(); }

    bool m_WantsToGo = false;
    DESCRIBED(ItemShortPopup);
};
