#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Button;
class TextField;
} // namespace engine

// Asks for the two codes that another device has shown, to take over its save.
class DataTransferInputPopup : public PopupBase {
public:
    struct Codes {
        Text SupportId, PassCode; // empty if the player cancels
    };
    // "typed" fills in what the player entered before.
    static Task<Codes> Ask(Codes typed = {});

    void OnUpdate() override;

private:
    Ref<TextField> SupportId, PassCode;
    Ref<Button> OKButton;
    DESCRIBED(DataTransferInputPopup);
};
