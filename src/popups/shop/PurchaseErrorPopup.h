#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player why a purchase has not come about, and whether to try again.
class PurchaseErrorPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, CLOSE, RETRY, RETRY_CANCEL);
    struct Case {
        int32_t Code;      // shown, for the support; -1 for none
        const char* Title; // keys of texts; empty for none
        const char* Message;
    };

    // True to try again. One that can't be shown answers no.
    static Task<bool> Show(ButtonType buttons, Case error);
    static Task<> TellOver(); // a sale has ended while the player looked at it

    void ScaleFit() override {} // its StageFrame scales it
    void PushBackKey() override;

private:
    void InitPopup(ButtonType buttons, const Case& error);
    void OnClick_Retry();

    Ref<Label> mTitle, mErrorCode, mMessage;
    Ref<SceneObject> mBtnClose, mBtnRetry, mBtnCancel;
    bool m_TriesAgain = false;
    DESCRIBED(PurchaseErrorPopup);
};
