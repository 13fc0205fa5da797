#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"

namespace Define::ActionLog {
enum class CHARGE_LIST_TYPE : int32_t;
}
namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}

// The shop.
namespace ShopHooks {

// What the store asks for a product, in the player's currency; none when it does not list it.
inline Hook<Nullable<double>(const Text& productId)> StorePrice;
// The price in dollars of the subscription that is on sale, 0 when there is none.
inline Hook<float()> SubscriptionPrice;
// Reads what the player has bought and not got yet.
inline Hook<void()> LoadPurchases;
// The player has begun to buy the ticket of a season pass, and the purchase is not finished.
inline Hook<bool(Define::Schedule::EVENTTYPE event, int32_t eventId)> IsEventTicketPending;
// What the reward box of the battle holds that runs now, by the box's own item; none while there is none.
inline Hook<Nullable<int32_t>(int32_t box)> ContentOfRewardBox;
// Jewels can be bought here. The store answers when it has closed, and tells the analytics what they were short for.
inline Hook<bool()> HasJewelStore;
inline Hook<void(Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<>& closed)> OpenJewelStore{
    [](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) { closed(); }};
// The special offer of this product that is on sale, by its id.
inline Hook<Nullable<int32_t>(int32_t shopId)> SpecialOffer;

// Something of this tab of the shop, a ShopItemData::Tab, can be bought now: a sale or a special offer.
inline Hook<bool(int32_t tab)> HasOffers;
// Shows them, and makes the list anew once it has closed.
inline Hook<void(int32_t tab, Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<>& closed)> OpenOffers{
    [](int32_t, Define::ActionLog::CHARGE_LIST_TYPE, const Callback<>& closed) { closed(); }};

// The box that saves jewels is on sale.
inline Hook<bool()> IsOnSaleJemBox;
// Shows it. Tells how many jewels were bought.
inline Hook<void(Define::ActionLog::CHARGE_LIST_TYPE purpose, const Callback<int32_t>& closed)> OpenJemBox{
    [](Define::ActionLog::CHARGE_LIST_TYPE, const Callback<int32_t>& closed) { closed(0); }};

} // namespace ShopHooks
