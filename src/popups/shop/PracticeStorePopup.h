#pragma once

#include "shop/store/PracticeStore.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The payment sheet of the practice store, which is shown over the game. It says clearly that no money is taken.
class PracticeStorePopup : public PopupBase {
public:
    using Choice = PracticeStore::Choice;
    static Task<Choice> Show(Shared<PaymentStore::Product> product);
    static Task<bool> AskToEnd(); // asks whether to cancel the subscription
    static Task<> TellEnd(bool isDone);

    void ScaleFit() override {} // its StageFrame scales it

private:
    void Choose(Choice choice);
    void OnClick_Buy();
    Task<> Confirm(); // stamps the sheet
    void OnClick_PayLater() { Choose(Choice::PayLater); }
    void OnClick_CloseGame() { Choose(Choice::CloseGame); }

    Ref<Label> What, Cost;
    Ref<Image> Picture, Stamp;
    Choice m_Choice{};
    DESCRIBED(PracticeStorePopup);
};
