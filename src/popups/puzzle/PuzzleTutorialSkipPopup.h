#pragma once

#include "ui/dialogs/PopupBase.h"

namespace ABTestManager {
enum class PuzzleTutorialSkipState : int32_t;
}

// Asks once whether the player wants to continue the tutorial.
class PuzzleTutorialSkipPopup : public PopupBase {
public:
    static void Show(const Callback<>& closed); // the callback is called even if the dialog can't be shown

    void OnClick_Yes();
    void OnClick_No();

private:
    void Choose(ABTestManager::PuzzleTutorialSkipState state);

    DESCRIBED(PuzzleTutorialSkipPopup);
};
