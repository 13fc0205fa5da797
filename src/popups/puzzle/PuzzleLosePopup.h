#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

// Tells the player that the stage is lost, and then continues to the next try by itself.
class PuzzleLosePopup : public PopupBase {
public:
    // Calls one of the two callbacks.
    static void Show(const Callback<>& retry, const Callback<>& close);

private:
    void InitPopup(const Callback<>& retry, const Callback<>& close);
    Routine RetryRoutine();

    Callback<> m_Retry, m_Close;
    DESCRIBED(PuzzleLosePopup);
};
