#pragma once

#include "engine/async/Task.h"
#include "engine/tween/Tween.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class TextField;
}

// Asks for the name that other players see. New players have to choose one, but may accept a suggestion.
//     const NickNamePopup::Choice choice = co_await NickNamePopup::Show(false);
class NickNamePopup : public PopupBase {
public:
    struct Choice {
        bool IsChanged = false, IsRandom = false; // IsRandom: an unchanged suggestion
    };
    static Task<Choice> Show(bool canCancel);

private:
    void InitPopup(const Callback<Choice>& closed, bool canCancel);
    void Clean(const Text& typed);
    void OnClick_RandomName();
    void OnClick_OK();
    void OnClick_Close();
    void AskForName();
    Task<> Refuse();
    void _Close_sub(int32_t sound);

    Ref<TextField> mInputField;
    Ref<SceneObject> mBtnRandom, mCancelBtn, mFollowMessage;
    Callback<Choice> mCloseCallBack;
    Choice m_Choice;
    bool m_IsBusy = false;
    Tween m_Shake; // shakes the text field
    DESCRIBED(NickNamePopup);
};
