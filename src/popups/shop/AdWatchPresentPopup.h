#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Offers a random heart or booster for watching an advert, a few times a day.
class AdWatchPresentPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<SaleItem> sale); // returns true if the player has got a present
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
