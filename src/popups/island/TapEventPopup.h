#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Asks whether the player wants what he has just touched on the island, in the words of that event.
class TapEventPopup : public PopupBase {
public:
    void InitPopup(const Callback<>& closeOkCB, const Callback<>& closeCancelCB);
    void OK() override; // begins the event
    void Cancel() override;

private:
    Ref<Label> TextTitle, TextSentence, TextButtonCancel, TextButtonOk;
    Callback<> CloseOkCB, CloseCancelCB;
    DESCRIBED(TapEventPopup);
};
