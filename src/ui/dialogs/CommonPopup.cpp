/*
 * Shows the shared dialog from a table that gives each button type its visible buttons, wording
 * keys and back key behaviour. Ask opens the dialog, sets it up through InitPopup, and turns a
 * press of OK into the result of the awaited task. InitPopup can run again on the same instance,
 * so the width and height taken from the template are remembered at first use, and later layouts
 * start from them.
 */
#include "ui/dialogs/CommonPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

COMPONENT(CommonPopup, BASE(PopupBase), FIELD(OKButton), FIELD(CancelButton), FIELD(ShopButton), FIELD(CloseButton),
          FIELD(OKText), FIELD(CancelText), FIELD(Title), FIELD(Body), FIELD(TitleBoard), FIELD(BodyScroll),
          OPERATION(OnClick_Shop), OPERATION(OnClick_Close));

namespace {

// By ButtonType: the visible buttons, their texts, and whether the back key has a function.
constexpr struct Buttons {
    // The rows of Sets are indexed with the value of ButtonType, so both must keep the same order.
    // A row that ends early gets the default texts and a working back key.
    bool Ok, Cancel, Shop, Close;
    const char *OkKey = "CAMPAIGNCODE_OK_BTN", *CancelKey = "COMMON_CANCEL";
    bool HasBack = true;
} Sets[] = {
    {true, false, false, false},
    {true, false, false, true},
    {true, true, false, false},
    {false, false, false, true},
    {false, false, false, false, "", "", false},
    {false, false, true, true},
    {true, true, false, false, "COMMON_YES", "COMMON_NO"},
    {true, true, false, false, "", "", false},
};

void Show(const Ref<Button>& button, bool isThere) {
    if (button) button->GetSceneObject()->SetActive(isThere);
}

} // namespace

Task<bool> CommonPopup::Ask(Text address, ButtonType type, Text title, Text body, PopupManager::CloseType closeType,
                            std::function<void(CommonPopup& popup)> fill) {
    // Shared, because the OK handler is kept by the dialog while this coroutine waits. It stays
    // false unless OK runs.
    const auto isOk = std::make_shared<bool>(false);
    const auto open = [=](const Ref<CommonPopup>& popup) {
        popup->InitPopup(type, title, body);
        // Runs after InitPopup, so that it can replace the button texts set there.
        if (fill) fill(*popup);
        popup->OnOK.Append(Process, [isOk] { *isOk = true; });
    };
    co_await PopupManager::Instance()->ShowAndWait<CommonPopup>(address, closeType, open);
    co_return *isOk;
}

void CommonPopup::InitPopup(ButtonType type, const Text& title, const Text& body, PopupSounds seType) {
    SEType = seType;
    mType = type;
    IsHideOnClickOk = false;
    const Buttons& set = Sets[static_cast<int>(type)];
    Show(OKButton, set.Ok);
    Show(CancelButton, set.Cancel);
    Show(ShopButton, set.Shop);
    Show(CloseButton, set.Close);
    SetCustomButtonText(LocalizeManager::GetWording(set.CancelKey), LocalizeManager::GetWording(set.OkKey));

    if (BodyScroll) { // without buttons, the text moves to the middle
        const Ref<RectTransform> body = BodyScroll->GetTransform()->AsRect();
        // Zero means "not read yet". The height must be read before the first move, or the middle
        // would be remembered as the template's place.
        if (m_BodyHeight == 0) m_BodyHeight = body->AnchoredPosition().y;
        body->SetAnchoredPosition({0, set.Ok || set.Cancel || set.Shop ? m_BodyHeight : 0});
    }
    if (TitleBoard) TitleBoard->SetActive(!title.IsEmpty());
    if (Title && !title.IsEmpty()) Title->SetText(title);
    if (!Body || body.IsEmpty()) return;
    Body->SetText(body);
    if (BodyScroll) BodyScroll->SetVerticalPosition(1);
}

// Widens the button if the text is too long.
void CommonPopup::SetOkButtonText(const Text& text) {
    if (!OKText || !OKButton) return;
    OKText->SetText(text);
    const Ref<RectTransform> button = OKButton->GetTransform()->AsRect();
    if (m_OkWidth == 0) m_OkWidth = button->SizeDelta().x;
    // The label's SizeDelta.x is expected to be negative: the margin that it leaves inside the
    // button. With a template width of 300, a text of 320 and a SizeDelta.x of -40, the button
    // becomes 360 wide; a text of 200 leaves it at 300.
    const float border = -OKText->GetTransform()->AsRect()->SizeDelta().x;
    button->SetSizeDelta({std::max(m_OkWidth, OKText->PreferredWidth() + border), button->SizeDelta().y});
}

void CommonPopup::SetCustomButtonText(const Text& cancel, const Text& ok) {
    if (CancelText) CancelText->SetText(cancel);
    SetOkButtonText(ok);
}

void CommonPopup::OK() {
    // The handlers run before the dialog closes, so the flag in Ask is already set when its wait
    // ends.
    OnOK(this);
    if (IsHideOnClickOk) Hide({}, false);
    else Close();
}

// Closes the dialog. If there are other buttons, this counts as "no".
void CommonPopup::OnClick_Close() {
    if (mType == ButtonType::CloseOnly) Close();
    else Cancel();
}

void CommonPopup::PushBackKey() {
    const Buttons& set = Sets[static_cast<int>(mType)];
    if (!set.HasBack) return;
    // Close comes before Cancel, and Cancel before OK. The back key therefore confirms a dialog
    // that has nothing but OK, but declines one with OK and Cancel.
    const Ref<Button> button = set.Close ? CloseButton : set.Cancel ? CancelButton : OKButton;
    if (button) button->Click();
}
