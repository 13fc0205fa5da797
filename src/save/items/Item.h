#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/values/Set.h"
#include "save/SaveSection.h"

namespace Define::ActionLog {
enum class GET_SPOT : int32_t;
}

namespace Data::User {

// What the player owns: a count for each item, and all that some kinds of items need beside it.
//     data->mItem->AddItem(reward.Id, reward.Num, DateTimeUtil::NowSeconds());
//     data->SaveItemData();
// Unless a method says so, nothing here saves the section. Times are Unix seconds unless they are dates.
class Item : public SaveSection {
public:
    using Id = Define::Item::Id;
    using BoosterId = Define::Item::BoosterId;

    // What a bonus chance has drawn for the next stage.
    struct LotteryItemData {
        int32_t ChanceType = 0; // a Define::Item::BonusChanceType
        int32_t Id = 0;         // of the item, -1 once it is granted
        int32_t Num = 0;
        bool IsLottery = false; // drawn and not granted yet
        int32_t PlayNum = 0;
        int32_t StageID = 0;
        DESCRIBED(LotteryItemData);
    };
    // The rest of a purchase.
    struct PaidJewelInfo {
        int32_t mNum = 0;
        float mUnitPrice = 0;
        DESCRIBED(PaidJewelInfo);
    };
    // How a unit with a deadline went.
    struct DeadlineItemRecord {
        ENUM(Type, int32_t, Expired, Used);
        int64_t mDate = 0;
        Type mType = Type::Expired;
        int32_t mId = 0;
        int64_t mDeadline = 0;
        friend bool operator<(const DeadlineItemRecord& a, const DeadlineItemRecord& b); // the newest comes first
        DESCRIBED(DeadlineItemRecord);
    };
    struct LockSourvenirBox {
        int64_t mOpenTime = 0;
        int32_t mId = 0;
        bool CanOpen() const;
        bool CanOpen(int64_t now) const { return now >= mOpenTime; }
        DESCRIBED(LockSourvenirBox);
    };
    // A time in which the player may use a booster without spending it. It ends by the clock or when so much has been
    // played, whichever is first.
    struct InfinityBoosterData {
        DateTime mInfinityBoosterExpireDate;
        bool mIsInfinityBoosterState = false; // granted, and its end is not handled yet
        double mInfinityBoosterReminingPlayTime = 0;
        DateTime mInfinityBoosterStartDate = NotRunning;
        DESCRIBED(InfinityBoosterData);
    };
    // A design for the heroine's buildings that the player has got.
    struct NoticeMirelBuildingData {
        int32_t ItemId = 0;
        bool IsNotice = false; // not looked at yet
        DESCRIBED(NoticeMirelBuildingData);
    };
    // What jewels or tickets were spent.
    struct JewelConsumeInfo {
        int32_t mFree = 0;
        int32_t mPaid = 0;
        float mValue = 0;    // what the paid ones had cost
        Text mDetail = "[]"; // how many at which price, in JSON
    };
    using VipTicketConsumeInfo = JewelConsumeInfo;

    ENUM(BOOSTER_TIMER_DISPLAY, int32_t, NONE, TIMER1, TIMER2, TIMER_FULL);

    Item();

    // --- Counts

    // All counts but those of lives and the six currencies below, which enter it when the section is written.
    Dict<int32_t, int32_t> mItemInventry;
    int32_t mPaidJewel = 0, mFreeJewel = 0, mAcorn = 0, mTicket = 5, mVipTicket = 0, mFreeVipTicket = 0;

    int32_t GetItemInventry(int32_t id) const;
    int32_t GetItemInventry(Id id) const { return GetItemInventry(static_cast<int32_t>(id)); }
    void PutItemInventry(int32_t id, int32_t value); // not for lives
    void PutItemInventry(Id id, int32_t value) { PutItemInventry(static_cast<int32_t>(id), value); }
    // Knows companions and creatures too, of which there is one or none.
    int32_t GetItemNum(int32_t itemid) const;
    int32_t GetItemNum(Id itemid) const { return GetItemNum(static_cast<int32_t>(itemid)); }

    int32_t PaidJewel() const { return mPaidJewel; }
    int32_t FreeJewel() const { return mFreeJewel; }
    int32_t Jewel() const { return Sum(mFreeJewel, mPaidJewel); }
    int32_t AllVipTicket() const { return Sum(mFreeVipTicket, mVipTicket); }
    int32_t CumulativeFreeJewel() const { return GetItemInventry(Id::CumulativeFreeJewel); } // ever received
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

    // Each tells the new count, with free and paid units together.
    Callback<int32_t> OnJewelChanged, OnStarChanged, OnAcornChanged, OnTicketChanged, OnVipTicketChanged;
    void Refresh(); // tells all but that of the VIP tickets again
    void RemoveAllChangeAction();

    // --- Grants

    // Gives what an item's id stands for: units, time, a companion and so on, and answers how many there are now. Paid
    // jewels come by AddPaidJewel alone. A negative number takes away, like RemoveItem.
    int32_t AddItem(int32_t itemid, int32_t adder, int64_t gettime);
    int32_t AddItem(Id itemid, int32_t adder, int64_t gettime) {
        return AddItem(static_cast<int32_t>(itemid), adder, gettime);
    }
    void AddItemWithActionLog(int32_t itemid, int32_t adder, Define::ActionLog::GET_SPOT source, int64_t source1,
                              int64_t source2, bool sendImmediately);
    // Takes away as many as there are, but not more than num, with their purchases, deadlines and get times, and takes
    // them off where they are worn. Answers how many it took, and saves the other sections that it changes.
    int32_t RemoveItem(int32_t itemid, int32_t num);
    // For what is drawn when it is opened.
    void PutItemsInPresentBox(int32_t itemId, int32_t itemNum); // saves the presents
    void OnInitialAcquisition() const;                          // tells the analytics what a new player begins with

    // What the player has once or not at all. Ids of other kinds are ignored. Below 0, num takes it away.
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
    // What is new; with notice it is to be presented.
    Callback<int32_t> OnGetPartner, OnGetPlayerIcon, OnGetIslandSelectBuilding;
    Callback<int32_t, bool> OnGetIslandMaterial, OnGetMirelBuilding;

    int32_t GetHasDressUpItemNum() const; // without free clothes
    int32_t GetHasBuildingItemNum(bool ignoreFreeBuilding = false) const;
    int32_t GetHasMirelSelectBuildingItemNum() const;
    int32_t GetHonorItemNum() const;

    // Additional moves do not add up: the player has the most that were given at once. -1 uses one.
    void AddAddMoveItem(int32_t num);
    bool IsEnableAddMoveItem() const; // in the stage being played

    // --- Lives

    static constexpr int32_t LifeRecoverSec = 1800;

    int32_t MaxNormalLifeCount = 5;
    int32_t MaxExtendLifeCount = std::numeric_limits<int32_t>::max();
    int32_t NormalLifeCount = 5;                      // come back with time
    int32_t ExtendLifeCount = 0;                      // those above the limit, which are spent first
    DateTime OldestLifeUseTime = DateTime::UnixEpoch; // since when the next life is on its way
    DateTime LastPlayTime;                            // when lives last came back
    bool IsConsumeLifePlayingPuzzle = false;          // the stage being played has cost a life; not stored

    int32_t LifeCount() const { return Sum(NormalLifeCount, ExtendLifeCount); }
    int32_t MaxLifeCount() const { return Sum(MaxNormalLifeCount, MaxExtendLifeCount); }
    void SubLifeCount(int32_t num); // of those that there are
    void AddLifeCount(int32_t num);
    void UpdateLifeCount(); // gives back what is due, and saves all sections then
    bool IsNormalLifeFull() const { return NormalLifeCount >= MaxNormalLifeCount; }
    bool IsNormalLifeFullRemainCheck() const; // on the screen, where some lives may still be on their way
    int64_t GetLifeRecoverSec() const;        // until the next life, 0 or less when it is due
    DateTime GetFullRecoverDateTime() const;  // the start of 1970 when lives are full

    // --- Lives and boosters without end for a time

    // The start of a time that nobody has granted.
    static constexpr DateTime NotRunning = DateTime::Max.WithKind(DateKind::Utc);

    DateTime mInfilintyLifeStartDate = NotRunning;
    DateTime mInfilintyLifeExpireDate;
    double mInfilintyLifeReminingPlayTime = 0;
    bool mIsInfinityLifeState = false; // granted, and its end is not handled yet
    Shared<InfinityBoosterData> InfinityBoosterMissileData, InfinityBoosterBombData, InfinityBoosterRainbowData,
        InfinityBoosterPointCrushData, InfinityBoosterCrossCrushData, InfinityBoosterSwapData,
        InfinityBoosterBoomerangData, InfinityBoosterMissilexBombData;

    // How much time units of an item bring, in seconds; 0 for other items.
    int64_t GetInfinityLifeTime(int32_t itemid, int32_t itemnum) const;
    int64_t GetInfinityBoosterTime(int32_t itemid, int32_t itemnum) const;

    void AddInfinityLifeTime(int64_t sec);
    int64_t GetInfinityLifeRemineSec() const;
    bool IsInfinityLifeEnable() const { return GetInfinityLifeRemineSec() > 0; }
    void UpdateInfinityLifeReminingPlayTime(); // once in each frame
    void ClearInfinityLifeTime();              // leaves the state to who handles the end
    int64_t GetInfinityHeartEffectTime() const;
    int32_t GetInfinityHeartEndType() const; // 1 when it ended, or will end, in this run of the game; 2 before

    // The same for the booster that an item stands for. Items of other boosters have no time, and nothing changes.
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
    int32_t GetInfinityBoosterId(int32_t itemId) const; // 11001 to 11008, by which the time is known; 0 for none

    // --- Jewels and tickets

    // The oldest comes first. Paid units may have come without a purchase.
    List<PaidJewelInfo> mPaidJewelList = List<PaidJewelInfo>::Empty();
    List<PaidJewelInfo> mPaidVipTicketList = List<PaidJewelInfo>::Empty();
    DateTime NextTicketRecoverTime;

    void AddFreeJewel(int32_t num);
    void AddPaidJewel(int32_t num, float price); // the price of all together
    // Spends free ones first, then those of the oldest purchase. Throws, and spends nothing, when there are too few.
    JewelConsumeInfo SubJewel(int32_t num);
    Text GetPaidJewelDetail() const; // how many are left at which price, in JSON
    void AddVipTicket(int32_t num);  // paid ones; AddPurchase notes what they cost
    void AddFreeVipTicket(int32_t num);
    VipTicketConsumeInfo SubVipTicket(int32_t num); // like SubJewel
    static void AddPurchase(List<PaidJewelInfo>& purchases, int32_t num, float unitPrice);

    void AddAcorn(int32_t num);
    void AddTicket(int32_t num);
    // Tickets are filled up to 5 once a day.
    void RecoverTicket(); // when it is time; saves the section
    bool isRecoverTicketNextTime() const;
    void BringBackTicketTime();           // when the clock was corrected
    int64_t GetTicketRecoverSec() const;  // until the next change of day
    int64_t GetTicketRecoverSec2() const; // until tickets are filled up

    // --- Boosters

    int32_t GetBooster(BoosterId bid) const; // of all its items
    // Boosters are spent in this order: those that end, free ones, paid ones.
    int32_t GetBoosterItemId(BoosterId bid) const; // the next
    int32_t GetItemIdfromBoosterId(BoosterId bid) const { return GetBoosterItemId(bid); }
    int32_t UseBooster(BoosterId boosterId, int32_t num); // answers the last item; there must be enough
    bool CheckHaveFreeLimitedBooster() const;
    void AddPaidBooster(int32_t id, int32_t num, int64_t gettime);
    void AddFreeBooster(int32_t id, int32_t num, int64_t gettime) { AddPaidBooster(id, num, gettime); }
    void AddFreeLimitedBooster(int32_t id, int32_t num, int64_t deadline, int64_t gettime);

    // When units came, the oldest first. Only the last 50 are known.
    Dict<int32_t, List<int64_t>> mItemGetTimeDict = Dict<int32_t, List<int64_t>>::Empty();
    void AddItemGetTime(int32_t id, int32_t num, int64_t time);
    List<int64_t> GetItemGetTime(int32_t id, int32_t num) const; // as many as asked for, with 0 for unknown ones
    void DeleteItemGetTime(int32_t id, int32_t num);

    // --- Deadlines

    static constexpr int64_t NoDeadline = std::numeric_limits<int64_t>::max();

    // One for each unit, the earliest first. Units stay until the checks take them away.
    Dict<int32_t, List<int64_t>> mItemDeadlineDict = Dict<int32_t, List<int64_t>>::Empty();
    List<DeadlineItemRecord> mDeadlineItemRecList = List<DeadlineItemRecord>::Empty(); // the newest first

    void AddItemDeadline(int32_t id, int32_t num, int64_t deadline);
    List<int64_t> GetDeadlineList(int32_t id) const;
    int64_t GetEarliestItemDeadline(int32_t itemid) const; // NoDeadline when no unit ends
    int64_t GetEarliestItemDeadline() const;               // of boosters
    void DeleteEarliestItemDeadline(int32_t id);
    int32_t CheckItemDeadline(int32_t id, int64_t time); // how many have ended
    int32_t CheckItemDeadline(int32_t id);
    Dict<int32_t, int32_t> CheckAllItemDeadline(); // by item, only those of which any have
    void DeleteOldDeadlineItemRecord();
    Set<int64_t> GetBoosterLimitNotificationTimes() const; // when to remind the player of an end
    BOOSTER_TIMER_DISPLAY GetItemDeadlineIconTimerStatus(int64_t deadline) const;
    BOOSTER_TIMER_DISPLAY GetEarliestItemDeadlineIconTimerStatus(int32_t id) const {
        return GetItemDeadlineIconTimerStatus(GetEarliestItemDeadline(id));
    }

    // --- Materials of the island

    Dict<int32_t, bool> mIslandMaterialGetFlag = Dict<int32_t, bool>::Empty();      // those that the player ever had
    Dict<int32_t, bool> mIslandMaterialGetPopupFlag = Dict<int32_t, bool>::Empty(); // and whether they were presented
    // Of those that the player ever had: what still buys something new, and what buys anything. Not stored.
    Set<int32_t> RequiredMaterialHashSet, EnableMaterialHashSet;

    void AddIslandMaterialItem(int32_t id, int32_t num, bool notice);
    bool HasIslandMaterialItem(int32_t id) const; // ever had
    bool IsShowNewIslandMaterialItem(int32_t id) const;
    void SetShowNewIslandMaterialItem(int32_t id, bool isShow, bool isMaterial);
    List<int32_t> GetNotShowNewIslandMaterialItemList() const;
    void UpdateListRequiredMaterialYet();
    int32_t GetItemIdSelectedByLotteryMaterialBag() const; // draws what a material bag holds

    // --- New designs for the heroine's buildings, and new clothes

    List<Shared<NoticeMirelBuildingData>> NoticeMirelBuildingList = List<Shared<NoticeMirelBuildingData>>::Empty();
    // By item; only designs that the island still knows.
    Dict<int32_t, Shared<NoticeMirelBuildingData>> NoticeMirelBuildingDict =
        Dict<int32_t, Shared<NoticeMirelBuildingData>>::Empty();
    bool AddDressLineupNoticeRequest = false;             // there are new clothes to tell of
    bool AddMasterTicketDressLineupNoticeRequest = false; // there will be, once the player has a master ticket
    bool AddDressLineupNotified = false;
    bool IsGotRemoteClothesIconAtlas = false;

    bool AddNoticeMirelBuildingList(int32_t id, bool isNotice); // false for one that is there already
    void AddNoticeMirelBuildingDict(const Shared<NoticeMirelBuildingData>& data);
    bool IsNotice(int32_t id) const;
    bool IsNoticeSection(int32_t masterId) const; // of any design for the same section of the island
    bool CheckNoticeAll() const;
    bool ChangeNotice(int32_t id); // marks it as looked at; false when there is none

    // --- Other

    Shared<LotteryItemData> NormalQuestLotteryItemData, MasterQuestLotteryItemData;
    List<LockSourvenirBox> mLockSouvenirBoxList = List<LockSourvenirBox>::Empty(); // kept for the file alone

    void BeforeWrite();
    void AfterRead();

protected:
    void AfterLoad() override;

private:
    static int32_t Sum(int32_t a, int32_t b); // the nearest number there is
    int32_t* FindCounter(int32_t id);         // of a currency, none for other items
    void MakeRecords();

    void AddToCount(int32_t id, int32_t num) { PutItemInventry(id, Sum(GetItemInventry(id), num)); }
    void AddToCount(Id id, int32_t num) { AddToCount(static_cast<int32_t>(id), num); }
    void TellChange(Id id); // of a currency
    void Grant(int32_t itemid, int32_t num, int64_t gettime);
    bool SetOwned(int32_t id, bool isOwned); // whether it is new
    static JewelConsumeInfo Spend(int32_t& free, int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num);
    static JewelConsumeInfo SpendPaid(int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num);
    int32_t RemoveInfinityTime(int32_t itemid, int32_t num);
    // Takes the unit away that ends first.
    void EndEarliest(int32_t id, DeadlineItemRecord::Type type, int64_t time);
    void NoticeNewClothes(int32_t material);
    void NoticeMirelBuilding(int32_t id, bool notice);

    DESCRIBED(Item);
};

} // namespace Data::User
