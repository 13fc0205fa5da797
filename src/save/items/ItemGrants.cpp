/*
 * Routes the gain or loss of an item to the part of the save data that holds it. AddItem sends
 * positive amounts to Grant and negative ones to RemoveItem. Grant tries the id ranges first, then
 * single ids, and what is left over is simply counted. RemoveItem caps the amount at what is held,
 * then clears what hangs on the item, such as deadlines, worn clothes or the chosen partner. Data
 * kept outside the item inventory is saved here right after it changes.
 */
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Stage.h"
#include "core/hooks/TextHooks.h"
#include "design/items/ItemHelper.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

// Gives and takes away items.
namespace Data::User {

using ItemHelper::IsBefore;
using ItemHelper::IsWithin;

namespace {

constexpr int32_t DaysOfMasterRank = 5; // how long the honours of the master ranking last

bool IsLimitedBooster(int32_t itemId) {
    return IsBefore(itemId, Item::Id::FreeLimitedBoosterMissile, Item::Id::FreeLimitedBooster_Max);
}
bool IsOtherBooster(int32_t itemId) {
    return IsBefore(itemId, Item::Id::PaidBoosterMissile, Item::Id::PaidBooster_Max) ||
           IsBefore(itemId, Item::Id::FreeBoosterMissile, Item::Id::FreeBooster_Max);
}
bool IsEventLimited(int32_t itemId) {
    return IsBefore(itemId, Item::Id::EventLimitedItem, Item::Id::EventLimitedItem_Max);
}
int32_t DaysOf(int32_t eventItem) {
    const bool isOfRanking =
        IsWithin(eventItem, Item::Id::EventLimitedItem_MasterRank_001, Item::Id::EventLimitedItem_MasterRank_003);
    // The number of days decides the deadline that Grant gives to an event item.
    return isOfRanking ? DaysOfMasterRank : Define::Item::FREE_BOOSTER_LIFETIME_DAYS;
}
// Returns whether these are basic clothes, which every companion wears.
bool IsBasicClothes(int32_t itemId) {
    // Basic pieces have ids that are whole multiples of 10000: 20000 passes this part of the test,
    // 20001 does not.
    return itemId % 10000 == 0 && itemId <= static_cast<int32_t>(Item::Id::MyMewkinClothesLeftHand);
}

int32_t MewkinOf(int32_t itemId) { return itemId - static_cast<int32_t>(Item::Id::ShopMewkin); }
int32_t BiologyOf(int32_t itemId) { return itemId - static_cast<int32_t>(Item::Id::ShopEnvironmentBiology); }

} // namespace

int32_t Item::AddItem(int32_t itemid, int32_t adder, int64_t gettime) {
    // Paid jewels are left alone here, as they need a price for the purchase list; AddPaidJewel
    // takes one. The call then just returns the current count.
    if (static_cast<Id>(itemid) != Id::PaidJewel) {
        if (adder < 0) RemoveItem(itemid, -adder);
        else Grant(itemid, adder, gettime);
    }
    return GetItemInventry(itemid);
}

void Item::Grant(int32_t itemid, int32_t num, int64_t gettime) {
    // Each of these branches returns, so an item handled here never reaches the plain count at the
    // end. A new kind of item that keeps its own data needs its branch before that point.
    if (IsOtherBooster(itemid)) return AddPaidBooster(itemid, num, gettime);
    if (IsLimitedBooster(itemid)) return AddFreeLimitedBooster(itemid, num, ItemHelper::GetFreeItemDeadline(), gettime);
    if (IsEventLimited(itemid))
        return AddFreeLimitedBooster(itemid, num, ItemHelper::GetFreeItemDeadline(DaysOf(itemid)), gettime);
    if (ItemHelper::IsInfinityHeart(itemid)) return AddInfinityLifeTime(GetInfinityLifeTime(itemid, num));
    if (IsBefore(itemid, Id::BoosterMissileInfiniteLife_15, Id::BoosterInfiniteLifeMax))
        return AddInfinityBoosterTime(itemid, GetInfinityBoosterTime(itemid, num));
    if (ItemHelper::IsIslandMaterialItem(itemid)) return AddIslandMaterialItem(itemid, num, true);
    // Partners, player icons and clothes are owned or not, so num isn't passed on.
    if (ItemHelper::IsPartner(itemid)) return AddPartner(itemid);
    if (ItemHelper::IsPlayerIcon(itemid)) return AddPlayerIcon(itemid);
    if (IsBefore(itemid, Id::IslandSelectBuilding, Id::IslandSelectBuilding_Max))
        return AddIslandSelectBuilding(itemid, num);
    if (IsBefore(itemid, Id::MirelSelectBuilding, Id::MirelSelectBuilding_Max))
        return AddMirelSelectBuilding(itemid, num, true);
    if (ItemHelper::IsDressUpItem(itemid)) return AddDressUpItem(itemid);

    const Shared<UserData> data = UserData::Instance();
    if (ItemHelper::IsMewkin(itemid)) {
        // The companion lists use numbers relative to the first shop id, so the item id is
        // converted both here and on removal.
        data->mMewkin->AddPossessionMewkinIdList(MewkinOf(itemid), true);
        data->SaveMewkinData();
        return;
    }
    if (ItemHelper::IsEnvironmentBiology(itemid)) {
        data->EnvironmentBiology->AddPossessionIdList(BiologyOf(itemid));
        data->SaveEnvironmentBiologyData();
        return;
    }
    switch (static_cast<Id>(itemid)) {
        case Id::FreeJewel: return AddFreeJewel(num);
        case Id::Life: return AddLifeCount(num);
        // Going through SetStar rather than the plain count is what tells the star listeners.
        case Id::Star: return SetStar(Sum(Star(), num));
        case Id::Ticket: return AddTicket(num);
        case Id::AddMoveItem: return AddAddMoveItem(num);
        // The bag goes to the present box and isn't added to the inventory at this point.
        case Id::MaterialBag: return PutItemsInPresentBox(itemid, num);
        case Id::VipTicket:
        case Id::FreeVipTicket:
            // The first tickets are presented to the player, like a new material.
            mIslandMaterialGetPopupFlag.TryAdd(static_cast<int32_t>(Id::VipTicket), AllVipTicket() > 0);
            // Leaves the switch instead of returning, so the tickets are still counted below. The
            // flag has to be set before that, or the new tickets would make it look as if some
            // were already held. TryAdd keeps a flag that exists.
            break;
        default: break;
    }
    AddToCount(itemid, num);
    // The request flag is set and saved once; further honour rewards change nothing while it is
    // still set.
    if (ItemHelper::IsHonorRewardItem(itemid) && !data->mPlayer->HonorRewardApiRequestFlg) {
        data->mPlayer->HonorRewardApiRequestFlg = true;
        data->SavePlayerData();
    }
}

void Item::AddItemWithActionLog(int32_t itemid, int32_t adder, Define::ActionLog::GET_SPOT source, int64_t source1,
                                int64_t source2, bool sendImmediately) {
    const int64_t now = DateTimeUtil::NowSeconds();
    // Read before the item is added, so the log can show the count on both sides of the change.
    // The logged adder is the requested amount: removing 5 of 3 held logs -5, with 3 before and 0
    // after.
    const int32_t before = GetItemNum(itemid);
    AddItem(itemid, adder, now);
    ActionLog::Send_item_gets(
        {itemid, adder, before, GetItemNum(itemid), source, now, source1, source2, true, sendImmediately});
}

void Item::PutItemsInPresentBox(int32_t itemId, int32_t itemNum) {
    const Shared<UserData> data = UserData::Instance();
    data->mPresent->AddLocalPresent(Present::ENUM_TYPE::MATERIAL_BAG,
                                    TextHooks::GetWording("OPTIONMENU_MATERIAL_PRESENTTITLE"), {{itemId, itemNum}});
    data->SavePresentData();
}

void Item::OnInitialAcquisition() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    for (const auto& [id, count] : mItemInventry) {
        // Items with a count of zero are left out, and of the clothes only the basic ones are
        // logged.
        if (count == 0 || (ItemHelper::IsDressUpItem(id) && !IsBasicClothes(id))) continue;
        // Each item is logged as if its whole count had just been gained from zero.
        ActionLog::Send_item_gets({id, count, 0, count, Define::ActionLog::GET_SPOT::InitialAcquisition, now});
    }
    ActionLog::SendStack();
}

int32_t Item::RemoveItem(int32_t itemid, int32_t num) {
    // Infinity items are held as time rather than as a number of units, so they skip the cap and
    // the cleanup below.
    if (ItemHelper::IsInfinityItem(itemid)) return RemoveInfinityTime(itemid, num);
    // Asking for 5 with 3 held takes 3, and the caller learns this from the result. A num of zero
    // or less takes nothing.
    const int32_t taken = std::min(num, GetItemNum(itemid));
    if (taken < 1) return 0;

    const Shared<UserData> data = UserData::Instance();
    switch (static_cast<Id>(itemid)) {
        // SpendPaid lowers the balance and the purchase list together; a plain count change would
        // leave purchases behind for units that are gone. The report of the money spent isn't
        // needed here.
        case Id::PaidJewel: SpendPaid(mPaidJewel, mPaidJewelList, taken); break;
        case Id::VipTicket: SpendPaid(mVipTicket, mPaidVipTicketList, taken); break;
        case Id::Life: SubLifeCount(taken); break;
        default:
            if (ItemHelper::IsMewkin(itemid)) {
                data->mMewkin->RemovePossessionMewkinIdList(MewkinOf(itemid));
                // The companion leaves the event list as well as the list of owned ones.
                data->mMewkin->RemoveGetEventMewkinIdList(MewkinOf(itemid));
                data->SaveMewkinData();
            } else if (ItemHelper::IsEnvironmentBiology(itemid)) {
                data->EnvironmentBiology->RemovePossessionIdList(BiologyOf(itemid));
                data->EnvironmentBiology->RemoveGetEventIdList(BiologyOf(itemid));
                data->SaveEnvironmentBiologyData();
            } else {
                AddToCount(itemid, -taken);
            }
    }
    if (IsLimitedBooster(itemid) || IsEventLimited(itemid) || IsOtherBooster(itemid)) {
        DeleteItemGetTime(itemid, taken);
        // The deadlines are dropped without a history record, unlike in UseBooster, so
        // BringBackEnded has nothing from which to give these units back.
        for (int32_t i = 0; i < taken; ++i) DeleteEarliestItemDeadline(itemid);
    }
    // TakeOff runs for clothes only, and the outfit is saved just when it returns true.
    if (ItemHelper::IsDressUpItem(itemid) && data->mDressUp->TakeOff(itemid)) data->SaveDressUpData();
    // The partner in use can't stay selected once it has been removed, so the default one takes
    // its place.
    if (itemid == data->mPlayer->mUsePartnerID) {
        data->mPlayer->SetUsePartnerID(Define::Item::DEFAULT_PARTNER);
        data->SavePlayerData();
    }
    // Listeners hear of the loss after the balance and its side data are up to date; ids without a
    // callback are ignored.
    TellChange(static_cast<Id>(itemid));
    return taken;
}

void Item::AddAddMoveItem(int32_t num) {
    // A num of -1 means that one is used up. Other values raise the count to at least num instead
    // of adding to it: with 3 held, 5 gives 5 and 2 leaves 3.
    if (num == -1) RemoveItem(static_cast<int32_t>(Id::AddMoveItem), 1);
    else PutItemInventry(Id::AddMoveItem, std::max(num, GetItemInventry(Id::AddMoveItem)));
}

bool Item::IsEnableAddMoveItem() const {
    // Beginner event stages rule the item out, however many are held.
    return GetStageContext().mEventType != Define::Stage::EventType::BeginnerEvent && GetItemNum(Id::AddMoveItem) > 0;
}

} // namespace Data::User
