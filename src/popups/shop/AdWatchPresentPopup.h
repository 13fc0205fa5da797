#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// A surprise for watching an advert, a few times a day: a heart or a booster.
class AdWatchPresentPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<SaleItem> sale); // whether the player has got one
    void Close() override;
    using PopupBase::Close;

private:
    void InitPopup(const SaleItem& sale);
    void OnClick_Apply();
    Task<> Watch();

    Ref<Label> Description, Count;
    bool m_IsBusy = false, m_IsWatched = false;
    DESCRIBED(AdWatchPresentPopup);
};
