#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

// Tells the player that they have too few of something, and where to get more. There is a template "…ShortPopup" for
// each kind of item.
//     if (co_await ItemShortPopup::Show("AcornShortPopup")) OpenStage();
class ItemShortPopup : public PopupBase {
public:
    // Returns true if the player wants to go there. The dialog has closed by then.
    static Task<bool> Show(Text dialog, PopupManager::CloseType closeType = PopupManager::CloseType::Back);

private:
    void Go();
    void OnClick_PlayPuzzle() { Go(); }
    void OnClick_SearchMaterial() { Go(); }

    bool m_WantsToGo = false;
    DESCRIBED(ItemShortPopup);
};
