#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"

namespace Define::ActionLog {
enum class CHARGE_LIST_TYPE : int32_t;
}
namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}

// Calls from other features to the shop.
namespace ShopHooks {

// Returns the product's price in the player's currency, or nothing if the store doesn't list the product.
inline Hook<Nullable<double>(const Text& productId)> StorePrice;
// Returns the price of the subscription in dollars, or 0 if there is none.
inline Hook<float()> SubscriptionPrice;
// Loads the purchases that the player has paid but not received yet.
inline Hook<void()> LoadPurchases;
// True if the player has started to buy the ticket of this season pass, and the purchase isn't finished.
inline Hook<bool(Define::Schedule::EVENTTYPE event, int32_t eventId)> IsEventTicketPending;
// Returns the item in the reward box of the current battle event, or nothing if there is no event. The box is given by
// its own item id.
inline Hook<Nullable<int32_t>(int32_t box)> ContentOfRewardBox;
// HasJewelStore is true if jewels can be bought. OpenJewelStore calls closed when the store has been closed; the
// purpose is sent to the analytics.
inline Hook<bool()> HasJewelStore;
inline Hook<void(Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<>& closed)> OpenJewelStore{
    [](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) { closed(); }};
// Returns the id of the current special offer for this product, or nothing.
inline Hook<Nullable<int32_t>(int32_t shopId)> SpecialOffer;

// True if this tab of the shop has a sale or special offer now. The tab is a ShopItemData::Tab.
inline Hook<bool(int32_t tab)> HasOffers;
// Opens the offers of a tab. After they are closed, updates the list of offers and then calls closed.
inline Hook<void(int32_t tab, Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<>& closed)> OpenOffers{
    [](int32_t, Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) { closed(); }};

// True if the jewel box, which saves up jewels for the player, is on sale.
inline Hook<bool()> IsOnSaleJemBox;
// Opens the jewel box. The callback gets the number of jewels that were bought.
inline Hook<void(Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<int32_t>& closed)> OpenJemBox{
    [](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<int32_t>& closed) { closed(0); }};

} // namespace ShopHooks
