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

// The shop: what it offers this player, and how they pay. Its parts have classes of their own. To sell something:
//     const bool isBought = ShopManager::Instance()->BuyShopItem({.Product = heart, .Use =
//     USE_SPOT::RecoverHeartMenu});
class ShopManager : public SceneSingleton<ShopManager> {
public:
    using Product = ShopItemDatas::ShopItemData;

    ShopManager();
    ~ShopManager() override;

    const std::unique_ptr<SaleCatalog> Catalog; // the sales that the server has planned
    const std::unique_ptr<SaleLists> Lists;     // the sales that this player can buy now
    const std::unique_ptr<SaleOffers> Offers;   // the sales that appear by themselves
    const std::unique_ptr<Purchases> Buying;    // purchases with money

    struct Purchase {
        Shared<ShopManager::Product> Product;
        bool IsPaidFor = false;            // no jewels or tickets are due: paid with money or an advert, or free
        Define::ActionLog::USE_SPOT Use{}; // for what the jewels are spent, for the analytics
        int64_t UseId = 0;                 // the stage or event for which they are spent
        Define::ActionLog::GET_SPOT Get = Define::ActionLog::GET_SPOT::BuyShop;
        int64_t GetId = 0;          // the source of the goods, for the analytics; 0 for the product's id
        std::function<void()> Also; // changes the save together with the purchase
    };

    static Shared<Product> Find(int32_t id);    // null if there is no such product
    static bool CanPay(const Product& product); // with jewels or tickets; false for products that cost money
    // Returns false for a box that is not full enough to be sold, or that belongs to an event that isn't running.
    static bool HasContent(const Product& product);
    // Gives the player the product and takes its price; if that fails, the save stays unchanged. Returns false if the
    // product can't be bought.
    bool BuyShopItem(const Purchase& purchase);
    // Buys the product of a sale, and counts the purchase in the sale's record.
    bool BuySaleItem(SaleItem& sale, Purchase purchase);
    // Waits until all items of the product are downloaded.
    static Task<> CheckRemoteABLoaded(Shared<Product> product);

    bool VipCheckInMap = false;             // the subscription has changed, and the home must check it
    Callback<const Product&> OnBuyShopItem; // called after each purchase

private:
    DESCRIBED(ShopManager);
};
