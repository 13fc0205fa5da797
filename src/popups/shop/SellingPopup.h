#pragma once

#include "core/define/ActionLog.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class CommonPopup;
class JemCampaignButton;

// What all dialogs have that sell something for jewels: the price, and the gauge of a campaign that counts the jewels.
class SellingPopup : public PopupBase {
public:
    using Product = ShopItemDatas::ShopItemData;

    static Text CountText(int32_t count); // "99+" above that
    // Tells that there are too few jewels, and lets the player buy some. True when the player went to the store.
    static Task<bool> Refuse(Define::ActionLog::CHARGE_LIST_TYPE store,
                             std::function<void(CommonPopup& dialog)> fill = {});

protected:
    void Offer(const Shared<Product>& product); // none for nothing
    const Shared<Product>& Offered() const { return m_Product; }

    // Tells whether the player still gets what the dialog shows: events, offers and streaks end while it is open. Sell
    // asks for it right before it takes the price.
    virtual bool IsStillToBeHad() const { return true; }
    // True when the campaign has ended whose points the dialog shows beside the price.
    bool HasLostCampaign() const;
    // Comes once the player knows that it is over. Closes the dialog, unless it has something else to sell.
    virtual void DropOffer() { Close(); }

    // True once the player has paid and has it. Who has too few jewels is told so, and can go to buy some there. The
    // save changes at once, with what "also" changes.
    Task<bool> Sell(Define::ActionLog::USE_SPOT use, int64_t useId, Define::ActionLog::CHARGE_LIST_TYPE store,
                    std::function<void()> also = {});
    virtual Task<> AskForJewels(Define::ActionLog::CHARGE_LIST_TYPE store); // there are too few
    bool IsSelling() const { return m_IsSelling; }                          // the buttons do nothing meanwhile

private:
    bool ShowsCampaign() const;
    static Task<> TellOver();
    Task<bool> Pay(Define::ActionLog::USE_SPOT use, int64_t useId, std::function<void()> also);

    Ref<Label> Price;
    Ref<SceneObject> Jewel, Free; // beside the price, and in place of both
    Ref<JemCampaignButton> Campaign;
    Ref<SceneObject> Purse; // with the player's jewels
    Shared<Product> m_Product;
    bool m_IsSelling = false;
    DESCRIBED(SellingPopup);
};
