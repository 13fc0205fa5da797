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

// The base of dialogs that sell something for jewels. It shows the price, and the gauge of a campaign that counts spent
// jewels.
class SellingPopup : public PopupBase {
public:
    using Product = ShopItemDatas::ShopItemData;

    static Text CountText(int32_t count); // "99+" for numbers above 99
    // Tells the player that they have too few jewels, and offers to buy some. Returns true if the player went to the
    // store.
    static Task<bool> Refuse(Define::ActionLog::CHARGE_LIST_TYPE store,
                             std::function<void(CommonPopup& dialog)> fill = {});

protected:
    void Offer(const Shared<Product>& product); // null for no product
    const Shared<Product>& Offered() const { return m_Product; }

    // Returns false if the player would no longer get what the dialog shows, since events, offers and streaks may end
    // while it is open. Sell checks this right before it takes the price.
    virtual bool IsStillToBeHad() const { return true; }
    // Returns true if the dialog still shows the points of a campaign that has ended.
    bool HasLostCampaign() const;
    // Called after the player was told that the offer has ended. Closes the dialog; override it if there is something
    // else to sell.
    virtual void DropOffer() { Close(); }

    // Sells the offered product. Returns true if the player has paid and received it. If they have too few jewels, it
    // calls AskForJewels. "also" makes further changes in the same save.
    Task<bool> Sell(Define::ActionLog::USE_SPOT use, int64_t useId, Define::ActionLog::CHARGE_LIST_TYPE store,
                    std::function<void()> also = {});
    virtual Task<> AskForJewels(Define::ActionLog::CHARGE_LIST_TYPE store); // called if the player has too few jewels
    bool IsSelling() const { return m_IsSelling; }                          // buttons are disabled while this is true

private:
    bool ShowsCampaign() const;
    static Task<> TellOver();
    Task<> ShowGauge();
    Task<bool> Pay(Define::ActionLog::USE_SPOT use, int64_t useId, std::function<void()> also);

    Ref<Label> Price;
    Ref<SceneObject> Jewel, Free; // the jewel beside the price, and the text that replaces both
    Ref<JemCampaignButton> Campaign;
    Ref<SceneObject> Purse; // shows the player's jewels
    Shared<Product> m_Product;
    bool m_IsSelling = false;
    DESCRIBED(SellingPopup);
};
