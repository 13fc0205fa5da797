#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

// The stage is lost. It leads to the next try by itself.
class PuzzleLosePopup : public PopupBase {
public:
    // One of the two is called.
    static void Show(const Callback<>& retry, const Callback<>& close);

private:
    void InitPopup(const Callback<>& retry, const Callback<>& close);
    Routine RetryRoutine();

    Callback<> m_Retry, m_Close;
    DESCRIBED(PuzzleLosePopup);
};
