#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Button;
class TextField;
} // namespace engine

// Takes the two codes that another device has shown.
class DataTransferInputPopup : public PopupBase {
public:
    struct Codes {
        Text SupportId, PassCode; // empty when the player has closed it
    };
    // The player may have typed them before.
    static Task<Codes> Ask(Codes typed = {});

    void OnUpdate() override;

private:
    Ref<TextField> SupportId, PassCode;
    Ref<Button> OKButton;
    DESCRIBED(DataTransferInputPopup);
};
