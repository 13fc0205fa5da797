#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// The dialog for everything that needs no layout of its own: a title, a text and one of a few sets of buttons.
//     if (co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, title, text)) Sell();
// Only who closes it by himself, or waits for no answer, opens it by its address and calls InitPopup.
class CommonPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, Ok, OkAndClose, OkAndCancel, CloseOnly, NoButton, ShopAndClose, YesAndNo, Custom);

    // True for OK, once the dialog has closed. One that can't be shown counts as refused.
    static Task<bool> Ask(Text address, ButtonType type, Text title = {}, Text body = {},
                          PopupManager::CloseType closeType = PopupManager::CloseType::Back,
                          std::function<void(CommonPopup& popup)> fill = {});

    // Without a body the dialog keeps the text of its template.
    void InitPopup(ButtonType type, const Text& title = {}, const Text& body = {},
                   PopupSounds seType = PopupSounds::All);
    // These hold until the next InitPopup.
    void SetOkButtonText(const Text& text);
    void SetCustomButtonText(const Text& cancel, const Text& ok);
    // OK only hides the dialog: OnClose is not called.
    void SetHideOnClickOk(bool isHide) { IsHideOnClickOk = isHide; }

    void OK() override;
    void PushBackKey() override;

private:
    void OnClick_Shop() { OK(); }
    void OnClick_Close();

    Ref<Button> OKButton, CancelButton, ShopButton, CloseButton;
    Ref<Label> OKText, CancelText, Title, Body;
    Ref<SceneObject> TitleBoard;
    Ref<ScrollView> BodyScroll;
    ButtonType mType = ButtonType::Ok;
    bool IsHideOnClickOk = false;
    float m_OkWidth = 0, m_BodyHeight = 0; // of its button, and of its text above the middle, in the template

    DESCRIBED(CommonPopup);
};
