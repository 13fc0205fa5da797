#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

// Announces new side quests, and closes by itself.
//     co_await SubQuestAppearPopup::Show();
class SubQuestAppearPopup : public PopupBase {
public:
    static Task<> Show();

private:
    Routine PerformWarning();
    void PlaySe(int32_t seid);
    DESCRIBED(SubQuestAppearPopup);
};
