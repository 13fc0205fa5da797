#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/values/Set.h"
#include "save/SaveSection.h"

namespace Define::ActionLog {
enum class GET_SPOT : int32_t;
}

namespace Data::User {

// What the player owns: a count for each item, and more data for some kinds of items:
//     data->mItem->AddItem(reward.Id, reward.Num, DateTimeUtil::NowSeconds());
//     data->SaveItemData();
// Nothing here saves the section unless a comment says so. Times are Unix seconds unless they are dates.
class Item : public SaveSection {
public:
    using Id = Define::Item::Id;
    using BoosterId = Define::Item::BoosterId;

    // An item that a bonus chance has drawn for the next stage.
    struct LotteryItemData {
        int32_t ChanceType = 0; // a Define::Item::BonusChanceType
        int32_t Id = 0;         // the item's id; -1 once it is given
        int32_t Num = 0;
        bool IsLottery = false; // drawn, but not given yet
        int32_t PlayNum = 0;
        int32_t StageID = 0;
        DESCRIBED(LotteryItemData);
    };
    // What is left of a purchase of paid jewels or tickets.
    struct PaidJewelInfo {
        int32_t mNum = 0;
        float mUnitPrice = 0;
        DESCRIBED(PaidJewelInfo);
    };
    // How an item with a deadline has ended: expired or used.
    struct DeadlineItemRecord {
        ENUM(Type, int32_t, Expired, Used);
        int64_t mDate = 0;
        Type mType = Type::Expired;
        int32_t mId = 0;
        int64_t mDeadline = 0;
        friend bool operator<(const DeadlineItemRecord& a, const DeadlineItemRecord& b); // sorts the newest first
        DESCRIBED(DeadlineItemRecord);
    };
    struct LockSourvenirBox {
        int64_t mOpenTime = 0;
        int32_t mId = 0;
        bool CanOpen() const;
        bool CanOpen(int64_t now) const { return now >= mOpenTime; }
        DESCRIBED(LockSourvenirBox);
    };
    // A period in which the player can use a booster without spending it. It ends by the clock or after this much play
    // time, whichever is first.
    struct InfinityBoosterData {
        DateTime mInfinityBoosterExpireDate;
        bool mIsInfinityBoosterState = false; // given, and its end isn't handled yet
        double mInfinityBoosterReminingPlayTime = 0;
        DateTime mInfinityBoosterStartDate = NotRunning;
        DESCRIBED(InfinityBoosterData);
    };
    // A new design for the heroine's buildings.
    struct NoticeMirelBuildingData {
        int32_t ItemId = 0;
        bool IsNotice = false; // not seen yet
        DESCRIBED(NoticeMirelBuildingData);
    };
    // How a payment with jewels or tickets was split.
    struct JewelConsumeInfo {
        int32_t mFree = 0;
        int32_t mPaid = 0;
        float mValue = 0;    // what the paid ones have cost
        Text mDetail = "[]"; // JSON: how many were spent at which price
    };
    using VipTicketConsumeInfo = JewelConsumeInfo;

    ENUM(BOOSTER_TIMER_DISPLAY, int32_t, NONE, TIMER1, TIMER2, TIMER_FULL);

    Item();

    // --- Counts

    // The counts of all items except lives and the six currencies below. The currencies are copied into it when the
    // section is written.
    Dict<int32_t, int32_t> mItemInventry;
    int32_t mPaidJewel = 0, mFreeJewel = 0, mAcorn = 0, mTicket = 5, mVipTicket = 0, mFreeVipTicket = 0;

    int32_t GetItemInventry(int32_t id) const;
    int32_t GetItemInventry(Id id) const { return GetItemInventry(static_cast<int32_t>(id)); }
    void PutItemInventry(int32_t id, int32_t value); // not for lives
    void PutItemInventry(Id id, int32_t value) { PutItemInventry(static_cast<int32_t>(id), value); }
    // Returns the count of any item, including companions and creatures, for which it is 0 or 1.
    int32_t GetItemNum(int32_t itemid) const;
    int32_t GetItemNum(Id itemid) const { return GetItemNum(static_cast<int32_t>(itemid)); }

    int32_t PaidJewel() const { return mPaidJewel; }
    int32_t FreeJewel() const { return mFreeJewel; }
    int32_t Jewel() const { return Sum(mFreeJewel, mPaidJewel); }
    int32_t AllVipTicket() const { return Sum(mFreeVipTicket, mVipTicket); }
    int32_t CumulativeFreeJewel() const { return GetItemInventry(Id::CumulativeFreeJewel); } // received in total
    int32_t Star() const { return GetItemInventry(Id::Star); }
    void SetStar(int32_t value);

#define ITEM_COUNT(name, id)                                 \
    int32_t name() const { return GetItemInventry(Id::id); } \
    void Set##name(int32_t value) { PutItemInventry(Id::id, value); }
    ITEM_COUNT(Acorn, Acorn)
    ITEM_COUNT(JewelBox, JewelBox)
    ITEM_COUNT(Ticket, Ticket)
    ITEM_COUNT(VipTicket, VipTicket)
    ITEM_COUNT(SeasonPassESToken, SeasonPassESEventToken)
    ITEM_COUNT(BingoTicket, BingoEventTicket)
    ITEM_COUNT(FreeVipTicket, FreeVipTicket)
    ITEM_COUNT(DailyChallengeKey, DeilyChallengeKey)
    ITEM_COUNT(CoopMonsterBattleESRewardBox, CoopMonsterBattleESRewardBox)
    ITEM_COUNT(SearchEventFreePickaxe, SearchEventFreePickaxe)
    ITEM_COUNT(FashionFortunePoint, FashionFortunePoint)
    ITEM_COUNT(FashionFortuneKey, FashionFortuneKey)
    ITEM_COUNT(FashionFortuneLoupe, FashionFortuneLoupe)
    ITEM_COUNT(SeasonPassNSToken, SeasonPassNSEventToken)
    ITEM_COUNT(CoopMonsterBattleNSRewardBox, CoopMonsterBattleNSRewardBox)
    ITEM_COUNT(LogTrialPoint, LogTrialPoint)
#undef ITEM_COUNT

    // Called with the new count, which includes free and paid ones.
    Callback<int32_t> OnJewelChanged, OnStarChanged, OnAcornChanged, OnTicketChanged, OnVipTicketChanged;
    void Refresh(); // calls them again, except the one for VIP tickets
    void RemoveAllChangeAction();

    // --- Grants

    // Gives an item: units, time, a companion or whatever its id stands for. Returns its new count; 0 for time,
    // companions and creatures. Negative numbers take away, like RemoveItem. Paid jewels are ignored; use AddPaidJewel.
    int32_t AddItem(int32_t itemid, int32_t adder, int64_t gettime);
    int32_t AddItem(Id itemid, int32_t adder, int64_t gettime) {
        return AddItem(static_cast<int32_t>(itemid), adder, gettime);
    }
    void AddItemWithActionLog(int32_t itemid, int32_t adder, Define::ActionLog::GET_SPOT source, int64_t source1,
                              int64_t source2, bool sendImmediately);
    // Takes away up to num units, with their purchases, deadlines and times. The player's cat takes off clothes that
    // are gone. Returns how many were taken, and saves the other sections that it changes.
    int32_t RemoveItem(int32_t itemid, int32_t num);
    // Puts a present in the box, for items whose contents are drawn on opening. Saves the presents.
    void PutItemsInPresentBox(int32_t itemId, int32_t itemNum);
    void OnInitialAcquisition() const; // tells the analytics what a new player owns

    // Items that the player can own only once. Ids of other kinds are ignored. A negative num takes the item away.
    void AddPartner(int32_t id);
    void AddPlayerIcon(int32_t id);
    void AddDressUpItem(int32_t id);
    void AddIslandSelectBuilding(int32_t id, int32_t num);
    void AddMirelSelectBuilding(int32_t id, int32_t num, bool notice);
    bool HasPartner(int32_t id) const;
    bool HasPlayerIcon(int32_t id) const;
    bool HasDressUpItem(int32_t id) const;
    bool HasIslandSelectBuilding(int32_t id) const;
    bool HasMirelSelectBuilding(int32_t id) const;
    bool CheckHaveUniqueItem(int32_t itemid) const { return HasPartner(itemid) || HasPlayerIcon(itemid); }
    // Called for new items. With "notice" they must be presented to the player.
    Callback<int32_t> OnGetPartner, OnGetPlayerIcon, OnGetIslandSelectBuilding;
    Callback<int32_t, bool> OnGetIslandMaterial, OnGetMirelBuilding;

    int32_t GetHasDressUpItemNum() const; // without free clothes
    int32_t GetHasBuildingItemNum(bool ignoreFreeBuilding = false) const;
    int32_t GetHasMirelSelectBuildingItemNum() const;
    int32_t GetHonorItemNum() const;

    // Gives additional moves. They don't add up: the player has the largest number that was given at once. -1 uses one.
    void AddAddMoveItem(int32_t num);
    bool IsEnableAddMoveItem() const; // for the current stage

    // --- Lives

    static constexpr int32_t LifeRecoverSec = 1800;

    int32_t MaxNormalLifeCount = 5;
    int32_t MaxExtendLifeCount = std::numeric_limits<int32_t>::max();
    int32_t NormalLifeCount = 5;                      // refilled over time
    int32_t ExtendLifeCount = 0;                      // lives above the limit, which are spent first
    DateTime OldestLifeUseTime = DateTime::UnixEpoch; // since when the next life is being refilled
    DateTime LastPlayTime;                            // when lives were last refilled
    bool IsConsumeLifePlayingPuzzle = false;          // the current stage has cost a life; not stored

    int32_t LifeCount() const { return Sum(NormalLifeCount, ExtendLifeCount); }
    int32_t MaxLifeCount() const { return Sum(MaxNormalLifeCount, MaxExtendLifeCount); }
    void SubLifeCount(int32_t num); // takes at most as many as there are
    void AddLifeCount(int32_t num);
    void UpdateLifeCount(); // refills lives that are due, and then saves all sections
    bool IsNormalLifeFull() const { return NormalLifeCount >= MaxNormalLifeCount; }
    bool IsNormalLifeFullRemainCheck() const; // as the screen shows it, without lives that still fly to the header
    int64_t GetLifeRecoverSec() const;        // seconds until the next life; 0 or less if it is due
    DateTime GetFullRecoverDateTime() const;  // the Unix epoch if lives are full

    // --- Periods with endless lives and boosters

    // The start time of a period that isn't running.
    static constexpr DateTime NotRunning = DateTime::Max.WithKind(DateKind::Utc);

    DateTime mInfilintyLifeStartDate = NotRunning;
    DateTime mInfilintyLifeExpireDate;
    double mInfilintyLifeReminingPlayTime = 0;
    bool mIsInfinityLifeState = false; // given, and its end isn't handled yet
    Shared<InfinityBoosterData> InfinityBoosterMissileData, InfinityBoosterBombData, InfinityBoosterRainbowData,
        InfinityBoosterPointCrushData, InfinityBoosterCrossCrushData, InfinityBoosterSwapData,
        InfinityBoosterBoomerangData, InfinityBoosterMissilexBombData;

    // These return how many seconds these items give; 0 for other items.
    int64_t GetInfinityLifeTime(int32_t itemid, int32_t itemnum) const;
    int64_t GetInfinityBoosterTime(int32_t itemid, int32_t itemnum) const;

    void AddInfinityLifeTime(int64_t sec);
    int64_t GetInfinityLifeRemineSec() const;
    bool IsInfinityLifeEnable() const { return GetInfinityLifeRemineSec() > 0; }
    void UpdateInfinityLifeReminingPlayTime(); // call it in every frame
    // Ends the period, but leaves mIsInfinityLifeState to the code that handles the end.
    void ClearInfinityLifeTime();
    int64_t GetInfinityHeartEffectTime() const;
    // Returns 1 if the period has ended since the start of the game, or is still running; 2 if it ended before.
    int32_t GetInfinityHeartEndType() const;

    // These do the same for the booster of an item. Items without such a booster have no time, and nothing changes.
    void AddInfinityBoosterTime(int32_t itemId, int64_t sec);
    int64_t GetInfinityBoosterRemineSec(int32_t itemId) const;
    bool IsInfinityBoosterEnable(int32_t itemId) const { return GetInfinityBoosterRemineSec(itemId) > 0; }
    bool IsInfinityBoosterEnableFromBoosterId(BoosterId boosterId) const {
        return IsInfinityBoosterEnable(GetBoosterItemId(boosterId));
    }
    bool IsInfinityBoosterState(int32_t itemId) const;
    void SetInfinityBoosterState(int32_t itemId, bool state);
    void UpdateInfinityBoosterReminingPlayTime(int32_t itemId);
    void ClearInfinityBoosterTime(int32_t itemId);
    int64_t GetInfinityBoosterEffectTime(int32_t itemId) const;
    int32_t GetInfiniteBoosterEndType(int32_t itemId) const;
    // Returns the id from 11001 to 11008 that stands for this booster; 0 for none.
    int32_t GetInfinityBoosterId(int32_t itemId) const;

    // --- Jewels and tickets

    // Oldest purchase first. Some paid units have no purchase.
    List<PaidJewelInfo> mPaidJewelList = List<PaidJewelInfo>::Empty();
    List<PaidJewelInfo> mPaidVipTicketList = List<PaidJewelInfo>::Empty();
    DateTime NextTicketRecoverTime;

    void AddFreeJewel(int32_t num);
    void AddPaidJewel(int32_t num, float price); // the total price
    // Spends free jewels first, then those of the oldest purchase. Throws and spends nothing if there are too few.
    JewelConsumeInfo SubJewel(int32_t num);
    Text GetPaidJewelDetail() const; // JSON: how many are left at which price
    void AddVipTicket(int32_t num);  // paid ones; call AddPurchase for their price
    void AddFreeVipTicket(int32_t num);
    VipTicketConsumeInfo SubVipTicket(int32_t num); // works like SubJewel
    static void AddPurchase(List<PaidJewelInfo>& purchases, int32_t num, float unitPrice);

    void AddAcorn(int32_t num);
    void AddTicket(int32_t num);
    // Tickets are refilled to 5 once a day.
    void RecoverTicket(); // refills them if it is time, and saves the section
    bool isRecoverTicketNextTime() const;
    void BringBackTicketTime();           // call it when the clock was corrected
    int64_t GetTicketRecoverSec() const;  // seconds until the next change of day
    int64_t GetTicketRecoverSec2() const; // seconds until tickets are refilled

    // --- Boosters

    int32_t GetBooster(BoosterId bid) const; // counts all items of this booster
    // A booster can be three items, which are spent in this order: with a deadline, free, paid.
    int32_t GetBoosterItemId(BoosterId bid) const; // the item that is spent next
    int32_t GetItemIdfromBoosterId(BoosterId bid) const { return GetBoosterItemId(bid); }
    int32_t UseBooster(BoosterId boosterId, int32_t num); // returns the item that was spent last; there must be enough
    bool CheckHaveFreeLimitedBooster() const;
    void AddPaidBooster(int32_t id, int32_t num, int64_t gettime);
    void AddFreeBooster(int32_t id, int32_t num, int64_t gettime) { AddPaidBooster(id, num, gettime); }
    void AddFreeLimitedBooster(int32_t id, int32_t num, int64_t deadline, int64_t gettime);

    // When the player got each unit, oldest first. Only the last 50 are stored.
    Dict<int32_t, List<int64_t>> mItemGetTimeDict = Dict<int32_t, List<int64_t>>::Empty();
    void AddItemGetTime(int32_t id, int32_t num, int64_t time);
    List<int64_t> GetItemGetTime(int32_t id, int32_t num) const; // returns num times; 0 for unknown ones
    void DeleteItemGetTime(int32_t id, int32_t num);

    // --- Deadlines

    static constexpr int64_t NoDeadline = std::numeric_limits<int64_t>::max();

    // A deadline for each unit, earliest first. Expired units stay until CheckItemDeadline or CheckAllItemDeadline
    // removes them. Without a given time, both do nothing until the server's time is known.
    Dict<int32_t, List<int64_t>> mItemDeadlineDict = Dict<int32_t, List<int64_t>>::Empty();
    List<DeadlineItemRecord> mDeadlineItemRecList = List<DeadlineItemRecord>::Empty(); // newest first

    void AddItemDeadline(int32_t id, int32_t num, int64_t deadline);
    List<int64_t> GetDeadlineList(int32_t id) const;
    int64_t GetEarliestItemDeadline(int32_t itemid) const; // NoDeadline if no unit has one
    int64_t GetEarliestItemDeadline() const;               // for all boosters
    void DeleteEarliestItemDeadline(int32_t id);
    int32_t CheckItemDeadline(int32_t id, int64_t time); // removes expired units, and returns how many there were
    int32_t CheckItemDeadline(int32_t id);
    Dict<int32_t, int32_t> CheckAllItemDeadline(); // removes all expired units; returns their numbers by item id
    void DeleteOldDeadlineItemRecord();
    Set<int64_t> GetBoosterLimitNotificationTimes() const; // when to remind the player of deadlines
    BOOSTER_TIMER_DISPLAY GetItemDeadlineIconTimerStatus(int64_t deadline) const;
    BOOSTER_TIMER_DISPLAY GetEarliestItemDeadlineIconTimerStatus(int32_t id) const {
        return GetItemDeadlineIconTimerStatus(GetEarliestItemDeadline(id));
    }

    // --- Materials of the island

    // Materials that the player has ever had.
    Dict<int32_t, bool> mIslandMaterialGetFlag = Dict<int32_t, bool>::Empty();
    // Whether each material was presented to the player. Also contains the VIP ticket.
    Dict<int32_t, bool> mIslandMaterialGetPopupFlag = Dict<int32_t, bool>::Empty();
    // Materials that the player has had: those that still buy something new, and those that buy anything. Not stored.
    Set<int32_t> RequiredMaterialHashSet, EnableMaterialHashSet;

    void AddIslandMaterialItem(int32_t id, int32_t num, bool notice);
    bool HasIslandMaterialItem(int32_t id) const; // true if the player has ever had it
    bool IsShowNewIslandMaterialItem(int32_t id) const;
    void SetShowNewIslandMaterialItem(int32_t id, bool isShow, bool isMaterial);
    List<int32_t> GetNotShowNewIslandMaterialItemList() const;
    void UpdateListRequiredMaterialYet();
    int32_t GetItemIdSelectedByLotteryMaterialBag() const; // draws the contents of a material bag

    // --- New designs for the heroine's buildings, and new clothes

    List<Shared<NoticeMirelBuildingData>> NoticeMirelBuildingList = List<Shared<NoticeMirelBuildingData>>::Empty();
    // By item id; only designs that the island still offers.
    Dict<int32_t, Shared<NoticeMirelBuildingData>> NoticeMirelBuildingDict =
        Dict<int32_t, Shared<NoticeMirelBuildingData>>::Empty();
    bool AddDressLineupNoticeRequest = false;             // the player must be told about new clothes
    bool AddMasterTicketDressLineupNoticeRequest = false; // announces new clothes once the player has a master ticket
    bool AddDressLineupNotified = false;
    bool IsGotRemoteClothesIconAtlas = false;

    bool AddNoticeMirelBuildingList(int32_t id, bool isNotice); // returns false if it is in the list already
    void AddNoticeMirelBuildingDict(const Shared<NoticeMirelBuildingData>& data);
    bool IsNotice(int32_t id) const;
    bool IsNoticeSection(int32_t masterId) const; // true if any design for the same section is new
    bool CheckNoticeAll() const;
    bool ChangeNotice(int32_t id); // marks it as seen; returns false if there is no notice

    // --- Other

    Shared<LotteryItemData> NormalQuestLotteryItemData, MasterQuestLotteryItemData;
    // Unused, but part of the stored form.
    List<LockSourvenirBox> mLockSouvenirBoxList = List<LockSourvenirBox>::Empty();

    void BeforeWrite();
    void AfterRead();

protected:
    void AfterLoad() override;

private:
    static int32_t Sum(int32_t a, int32_t b); // limited to the range of int32_t
    int32_t* FindCounter(int32_t id);         // the count of a currency; null for other items
    void MakeRecords();

    void AddToCount(int32_t id, int32_t num) { PutItemInventry(id, Sum(GetItemInventry(id), num)); }
    void AddToCount(Id id, int32_t num) { AddToCount(static_cast<int32_t>(id), num); }
    void TellChange(Id id); // for currencies
    void Grant(int32_t itemid, int32_t num, int64_t gettime);
    bool SetOwned(int32_t id, bool isOwned); // returns whether it is new
    static JewelConsumeInfo Spend(int32_t& free, int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num);
    static JewelConsumeInfo SpendPaid(int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num);
    int32_t RemoveInfinityTime(int32_t itemid, int32_t num);
    // Removes the item's earliest deadline, and records when and how it ended. The item's count stays as it is.
    void EndEarliest(int32_t id, DeadlineItemRecord::Type type, int64_t time);
    void NoticeNewClothes(int32_t material);
    void NoticeMirelBuilding(int32_t id, bool notice);

    DESCRIBED(Item);
};

} // namespace Data::User
