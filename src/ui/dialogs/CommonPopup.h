#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// The dialog for everything that needs no layout of its own: a title, a text, and one of a few sets of buttons.
//     if (co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, title, text)) Sell();
// Open it by its address and call InitPopup only if you have to close it yourself, or don't wait for the answer.
class CommonPopup : public PopupBase {
public:
    ENUM(ButtonType, int32_t, Ok, OkAndClose, OkAndCancel, CloseOnly, NoButton, ShopAndClose, YesAndNo, Custom);

    // Returns true for OK. The dialog has closed by then. Returns false if it can't be shown.
    static Task<bool> Ask(Text address, ButtonType type, Text title = {}, Text body = {},
                          PopupManager::CloseType closeType = PopupManager::CloseType::Back,
                          std::function<void(CommonPopup& popup)> fill = {});

    // Without a body, the dialog shows the text of its template.
    void InitPopup(ButtonType type, const Text& title = {}, const Text& body = {},
                   PopupSounds seType = PopupSounds::All);
    // These settings last until the next InitPopup.
    void SetOkButtonText(const Text& text);
    void SetCustomButtonText(const Text& cancel, const Text& ok);
    // If set, OK only hides the dialog and doesn't call OnClose.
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
    // From the template: width of the OK button, height of the text above the middle.
    float m_OkWidth = 0, m_BodyHeight = 0;

    DESCRIBED(CommonPopup);
};
