#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Tells the player why a purchase has failed, and may offer to try again.
class PurchaseErrorPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, CLOSE, RETRY, RETRY_CANCEL);
    struct Case {
        int32_t Code;      // displayed for the support team; -1 for none
        const char* Title; // localization keys; an empty title for the usual one
        const char* Message;
    };

    // Returns true to try again. Returns false if the dialog can't be shown.
    static Task<bool> Show(ButtonType buttons, Case error);
    static Task<> TellOver(); // says that the sale has ended while the player was looking at it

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
