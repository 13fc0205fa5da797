#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Asks whether to start the event that the player has just tapped on the island. The event brings its own texts.
class TapEventPopup : public PopupBase {
public:
    void InitPopup(const Callback<>& closeOkCB, const Callback<>& closeCancelCB);
    void OK() override; // starts the event
    void Cancel() override;

private:
    Ref<Label> TextTitle, TextSentence, TextButtonCancel, TextButtonOk;
    Callback<> CloseOkCB, CloseCancelCB;
    DESCRIBED(TapEventPopup);
};
