#pragma once

#include "core/SceneSingleton.h"
#include "core/define/ActionLog.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"

#include <memory>

class Purchases;
class SaleCatalog;
class SaleItem;
class SaleLists;
class SaleOffers;

// The shop: what there is for this player, and how it is paid for. Its concerns have classes of their own.
//     const bool isBought = ShopManager::Instance()->BuyShopItem({.Product = heart, .Use =
//     USE_SPOT::RecoverHeartMenu});
class ShopManager : public SceneSingleton<ShopManager> {
public:
    using Product = ShopItemDatas::ShopItemData;

    ShopManager();
    ~ShopManager() override;

    const std::unique_ptr<SaleCatalog> Catalog; // what the server has planned to sell
    const std::unique_ptr<SaleLists> Lists;     // what of it the player can buy now
    const std::unique_ptr<SaleOffers> Offers;   // what comes to the player by itself
    const std::unique_ptr<Purchases> Buying;    // with money

    struct Purchase {
        Shared<ShopManager::Product> Product;
        bool IsPaidFor = false;            // with money in the store, or with an advert
        Define::ActionLog::USE_SPOT Use{}; // where the jewels go, for the analytics
        int64_t UseId = 0;                 // the stage or event there
        Define::ActionLog::GET_SPOT Get = Define::ActionLog::GET_SPOT::BuyShop;
        int64_t GetId = 0;          // there; 0 for the product's
        std::function<void()> Also; // changes the save together with the purchase
    };

    static Shared<Product> Find(int32_t id); // none when the table lacks it
    static bool CanPay(const Product& product);
    // False for a box that holds less than is sold, or that belongs to an event that isn't there.
    static bool HasContent(const Product& product);
    // Gives the player the product and takes its price: the save has both or neither. False when it can't be bought.
    bool BuyShopItem(const Purchase& purchase);
    // The same for a sale, which counts it.
    bool BuySaleItem(SaleItem& sale, Purchase purchase);
    // Waits until all that the product contains can be shown.
    static Task<> CheckRemoteABLoaded(Shared<Product> product);

    bool VipCheckInMap = false; // the subscription has changed: the home looks what it brings
    Callback<const Product&> OnBuyShopItem; // something was bought

private:
    DESCRIBED(ShopManager);
};
