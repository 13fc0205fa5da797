#pragma once

#include "shop/store/PracticeStore.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// The sheet of the practice store, over the game. It says plainly that no money is taken.
class PracticeStorePopup : public PopupBase {
public:
    using Choice = PracticeStore::Choice;
    static Task<Choice> Show(Shared<PaymentStore::Product> product);

private:
    void Choose(Choice choice);
    void OnClick_Buy() { Choose(Choice::Buy); }
    void OnClick_PayLater() { Choose(Choice::PayLater); }
    void OnClick_CloseGame() { Choose(Choice::CloseGame); }

    Ref<Label> What, Cost;
    Choice m_Choice{};
    DESCRIBED(PracticeStorePopup);
};
