#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

// New side quests are there. It closes by itself.
//     co_await SubQuestAppearPopup::Show();
class SubQuestAppearPopup : public PopupBase {
public:
    static Task<> Show();

private:
    Routine PerformWarning();
    void PlaySe(int32_t seid);
    DESCRIBED(SubQuestAppearPopup);
};
