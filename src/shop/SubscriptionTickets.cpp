/*
 * Hands out the subscription's tickets once the save data says that some are due. They come in
 * batches by price, are summed as free or paid, and go to the player's items in at most two
 * additions. The whole grant runs inside one SaveSnapshot::Try, whose success decides whether the
 * total or 0 is returned.
 */
#include "shop/SubscriptionTickets.h"

#include "core/define/ActionLog.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/shop/ShopVip.h"

int32_t SubscriptionTickets::GiveDue() {
    const auto data = Data::UserData::Instance();
    if (!data->mShop->CheckVipRewardTicket()) return 0;
    int32_t free = 0, paid = 0;
    const auto give = [&](Define::Item::Id ticket, int32_t num) {
        if (num > 0)
            data->mItem->AddItemWithActionLog(static_cast<int32_t>(ticket), num,
                                              Define::ActionLog::GET_SPOT::SubScriptionBenefits,
                                              data->mShop->VIP()->reward->Ticket, 0, true);
    };
    const auto grant = [&] {
        for (const auto& [price, num] : data->mShop->AddVipRewardTicket()) {
            // A negative price marks free tickets: the batches {-1, 2} and {120, 3} give free = 2,
            // paid = 3 and a result of 5.
            if (price < 0) {
                free += num;
                continue;
            }
            paid += num;
            Data::User::Item::AddPurchase(data->mItem->mPaidVipTicketList, num, price);
        }
        give(Define::Item::Id::VipTicket, paid);
        give(Define::Item::Id::FreeVipTicket, free);
    };
    // Saves the tickets together with the mark that they were given. If that fails, they are still due.
    return Data::SaveSnapshot::Try("The subscription's tickets", grant) ? paid + free : 0;
}
