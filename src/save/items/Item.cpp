/*
 * Keeps the counts of the player's items and converts them between their stored form and the form
 * used in memory. In memory the six currencies live in members of their own, and BeforeWrite
 * copies them into mItemInventry, from which AfterRead takes them back. Reads and writes by id go
 * through GetItemInventry and PutItemInventry, which pick the right place. AfterRead and AfterLoad
 * also bring saves of earlier versions up to date.
 */
#include "save/items/Item.h"

#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "design/items/ItemHelper.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/player/Player.h"

namespace Data::User {
namespace {

// The clothes that every player owns.
constexpr int32_t FirstClothes[] = {100000, 110000, 120000, 130000, 140000, 170000,
                                    150000, 160000, 181000, 181001, 181002, 181003};

// Links each currency's id to its member. BeforeWrite, AfterRead and FindCounter all go through
// this table, so a currency missing here would be neither stored nor found.
constexpr struct {
    Item::Id Id;
    int32_t Item::*Count;
} Counters[] = {
    {Item::Id::PaidJewel, &Item::mPaidJewel}, {Item::Id::FreeJewel, &Item::mFreeJewel},
    {Item::Id::Acorn, &Item::mAcorn},         {Item::Id::Ticket, &Item::mTicket},
    {Item::Id::VipTicket, &Item::mVipTicket}, {Item::Id::FreeVipTicket, &Item::mFreeVipTicket},
};

// The last versions before a change of the save.
constexpr int32_t LastWithoutStick = 1009, LastWithoutTicketPurchases = 1039, LastWithoutWallPapers = 1089;
// Players must be beyond this stage to be given the stick: 1001022 itself isn't enough, 1001023
// is.
constexpr int32_t LastStageWithoutStick = 1001022;
// New players get these as part of FirstClothes, older saves in AfterRead.
constexpr int32_t WallPapers[] = {181000, 181001, 181002, 181003};
// The price of the subscription at that time, and the number of its tickets.
constexpr float SubscriptionPrice = 4.99f, SubscriptionTickets = 2500;

} // namespace

DESCRIBE(Item::LotteryItemData, FIELD(ChanceType), FIELD(Id), FIELD(Num), FIELD(IsLottery), FIELD(PlayNum),
         FIELD(StageID));
DESCRIBE(Item::PaidJewelInfo, FIELD(mNum), FIELD(mUnitPrice));
DESCRIBE(Item::DeadlineItemRecord, FIELD(mDate, Past), FIELD(mType), FIELD(mId), FIELD(mDeadline, Anytime));
DESCRIBE(Item::LockSourvenirBox, FIELD(mOpenTime, Anytime), FIELD(mId));
DESCRIBE(Item::InfinityBoosterData, FIELD(mIsInfinityBoosterState), FIELD(mInfinityBoosterExpireDate, Anytime),
         FIELD(mInfinityBoosterReminingPlayTime), FIELD(mInfinityBoosterStartDate, Anytime));
DESCRIBE(Item::NoticeMirelBuildingData, FIELD(ItemId), FIELD(IsNotice));

// The currencies aren't listed, since they are stored within mItemInventry.
// NoticeMirelBuildingDict isn't either, as AfterRead builds it from NoticeMirelBuildingList.
DESCRIBE(Item, FIELD(mIsInfinityLifeState), FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag),
         FIELD(NormalQuestLotteryItemData), FIELD(MasterQuestLotteryItemData), FIELD(NoticeMirelBuildingList),
         FIELD(IsGotRemoteClothesIconAtlas), FIELD(LastPlayTime, Past), FIELD(MaxNormalLifeCount),
         FIELD(MaxExtendLifeCount), FIELD(NormalLifeCount), FIELD(ExtendLifeCount), FIELD(OldestLifeUseTime, Past),
         FIELD(mItemInventry), FIELD(mInfilintyLifeStartDate, Anytime), FIELD(mInfilintyLifeExpireDate, Anytime),
         FIELD(mInfilintyLifeReminingPlayTime), FIELD(InfinityBoosterMissileData), FIELD(InfinityBoosterBombData),
         FIELD(InfinityBoosterRainbowData), FIELD(InfinityBoosterPointCrushData), FIELD(InfinityBoosterCrossCrushData),
         FIELD(InfinityBoosterSwapData), FIELD(InfinityBoosterBoomerangData), FIELD(InfinityBoosterMissilexBombData),
         FIELD(mIslandMaterialGetFlag), FIELD(mIslandMaterialGetPopupFlag), FIELD(AddDressLineupNoticeRequest),
         FIELD(AddMasterTicketDressLineupNoticeRequest), FIELD(AddDressLineupNotified), FIELD(mPaidJewelList),
         FIELD(mPaidVipTicketList), FIELD(mItemDeadlineDict, Anytime), FIELD(mDeadlineItemRecList),
         FIELD(mLockSouvenirBoxList), FIELD(mItemGetTimeDict, Past), FIELD(NextTicketRecoverTime, Today));

Item::Item() : LastPlayTime(DateTimeUtil::Now()) {
    for (const int32_t id : FirstClothes) mItemInventry.Add(id, 1);
    MakeRecords();
}

// Needed for a new section as well as for one that was read, since stored data may lack some of
// these.
void Item::MakeRecords() {
    MakeMissing(NormalQuestLotteryItemData, MasterQuestLotteryItemData, InfinityBoosterMissileData,
                InfinityBoosterBombData, InfinityBoosterRainbowData, InfinityBoosterPointCrushData,
                InfinityBoosterCrossCrushData, InfinityBoosterSwapData, InfinityBoosterBoomerangData,
                InfinityBoosterMissilexBombData);
}

// Overwrites the currencies' old entries. Between writes these can be out of date, so read
// currencies through GetItemInventry and not from the dictionary.
void Item::BeforeWrite() {
    for (const auto& [id, count] : Counters) mItemInventry.Put(static_cast<int32_t>(id), this->*count);
}

void Item::AfterRead() {
    MakeRecords();
    MakeMissing(mItemInventry, mPaidJewelList, mPaidVipTicketList, mItemDeadlineDict, mDeadlineItemRecList,
                mItemGetTimeDict, mLockSouvenirBoxList, NoticeMirelBuildingList, mIslandMaterialGetFlag,
                mIslandMaterialGetPopupFlag);
    DeleteOldDeadlineItemRecord();
    // Empty entries must go before the next line passes the rest on to the dictionary.
    NoticeMirelBuildingList.RemoveIf([](const auto& data) { return !data; });
    for (const auto& data : NoticeMirelBuildingList) AddNoticeMirelBuildingDict(data);
    // Must come before the changes for old versions, which read mVipTicket.
    for (const auto& [id, count] : Counters) this->*count = mItemInventry.GetOrAdd(static_cast<int32_t>(id));

    // Treats all paid tickets as one purchase at 4.99 / 2500, which is about 0.002 each. A save of
    // version 1039 with 10 tickets gets a single entry of 10 at that price. Saves that already
    // have purchases stay as they are.
    if (version <= LastWithoutTicketPurchases && mVipTicket > 0 && mPaidVipTicketList.IsEmpty())
        mPaidVipTicketList.Add({mVipTicket, SubscriptionPrice / SubscriptionTickets});
    // Sets the count instead of adding to it, so a wallpaper that is already there still counts
    // once.
    if (version <= LastWithoutWallPapers)
        for (const int32_t id : WallPapers) mItemInventry.Put(id, 1);
}

void Item::AfterLoad() {
    // Gives the stick to players who had already passed the tutorial in which new players get it.
    if (version > LastWithoutStick || UserData::Instance()->mPlayer->mCurrentStageID <= LastStageWithoutStick) return;
    // Read before AddItem changes it, since the log needs the count before and after.
    const int32_t before = GetItemInventry(DressUp::RIRE_RIRE_STICK);
    const int64_t now = DateTimeUtil::NowSeconds();
    const int32_t after = AddItem(DressUp::RIRE_RIRE_STICK, 1, now);
    ActionLog::Send_item_gets({DressUp::RIRE_RIRE_STICK, 1, before, after, Define::ActionLog::GET_SPOT::Force, now});
}

// Adds in 64 bits, where two 32-bit numbers can't overflow, and then limits the result: 2147483647
// + 1 stays 2147483647.
int32_t Item::Sum(int32_t a, int32_t b) {
    using Limits = std::numeric_limits<int32_t>;
    return static_cast<int32_t>(std::clamp<int64_t>(int64_t{a} + b, Limits::min(), Limits::max()));
}

// The pointer leads into this object, so writing through it changes the currency itself.
int32_t* Item::FindCounter(int32_t id) {
    for (const auto& counter : Counters)
        if (static_cast<int32_t>(counter.Id) == id) return &(this->*counter.Count);
    return nullptr;
}

// Lives are the sum of two other members and have no entry of their own. The cast is needed
// because FindCounter isn't const; the counter is only read here.
int32_t Item::GetItemInventry(int32_t id) const {
    if (static_cast<Id>(id) == Id::Life) return LifeCount();
    const int32_t* counter = const_cast<Item*>(this)->FindCounter(id);
    return counter ? *counter : mItemInventry.Get(id);
}

// Stores the value as it is, without limiting it or calling the change callbacks. A value for
// lives would land in the dictionary, where GetItemInventry doesn't look for them.
void Item::PutItemInventry(int32_t id, int32_t value) {
    if (int32_t* counter = FindCounter(id)) *counter = value;
    else mItemInventry.Put(id, value);
}

// Companions and creatures are kept in other sections under their own ids, which start at an
// offset among the item ids: the item ShopMewkin + 3 is the companion 3.
int32_t Item::GetItemNum(int32_t itemid) const {
    if (ItemHelper::IsMewkin(itemid))
        return UserData::Instance()->mMewkin->IsPossesionMewkin(itemid - static_cast<int32_t>(Id::ShopMewkin));
    if (ItemHelper::IsEnvironmentBiology(itemid))
        return UserData::Instance()->EnvironmentBiology->IsPossesion(itemid -
                                                                     static_cast<int32_t>(Id::ShopEnvironmentBiology));
    return GetItemInventry(itemid);
}

} // namespace Data::User
