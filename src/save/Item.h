#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/values/Set.h"
#include "save/SaveSection.h"

namespace Data::User {

// What the player owns: a count for each item, and all that some kinds of items need beside it.
//     data->mItem->AddItem(reward.Id, reward.Num, DateTimeUtil::NowSeconds());
//     data->SaveItemData();
// Counts, deadlines and get times go by item id, and times are Unix seconds unless they are dates.
class Item : public SaveSection {
public:
    using Id = Define::Item::Id;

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

    // --- Lives

    int32_t MaxNormalLifeCount = 5;
    int32_t MaxExtendLifeCount = std::numeric_limits<int32_t>::max();
    int32_t NormalLifeCount = 5;                      // come back with time
    int32_t ExtendLifeCount = 0;                      // those above the limit
    DateTime OldestLifeUseTime = DateTime::UnixEpoch; // since when the next life is on its way
    DateTime LastPlayTime;                            // when lives last came back
    bool IsConsumeLifePlayingPuzzle = false;          // the stage being played has cost a life; not stored

    int32_t LifeCount() const;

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

    // --- Jewels and tickets

    // The oldest comes first. Paid units may have come without a purchase.
    List<PaidJewelInfo> mPaidJewelList = List<PaidJewelInfo>::Empty();
    List<PaidJewelInfo> mPaidVipTicketList = List<PaidJewelInfo>::Empty();
    DateTime NextTicketRecoverTime;

    // --- Boosters and what has a deadline

    static constexpr int64_t NoDeadline = std::numeric_limits<int64_t>::max();

    // A deadline for each unit, the earliest first.
    Dict<int32_t, List<int64_t>> mItemDeadlineDict = Dict<int32_t, List<int64_t>>::Empty();
    List<DeadlineItemRecord> mDeadlineItemRecList = List<DeadlineItemRecord>::Empty(); // the newest first
    // When each unit came, the oldest first.
    Dict<int32_t, List<int64_t>> mItemGetTimeDict = Dict<int32_t, List<int64_t>>::Empty();

    int64_t GetEarliestItemDeadline(int32_t itemid) const; // NoDeadline when no unit ends
    void DeleteOldDeadlineItemRecord();

    // --- Materials, designs and clothes

    Dict<int32_t, bool> mIslandMaterialGetFlag = Dict<int32_t, bool>::Empty();      // those that the player ever had
    Dict<int32_t, bool> mIslandMaterialGetPopupFlag = Dict<int32_t, bool>::Empty(); // and whether they were presented
    List<Shared<NoticeMirelBuildingData>> NoticeMirelBuildingList = List<Shared<NoticeMirelBuildingData>>::Empty();
    // By item; only designs that the island still knows.
    Dict<int32_t, Shared<NoticeMirelBuildingData>> NoticeMirelBuildingDict =
        Dict<int32_t, Shared<NoticeMirelBuildingData>>::Empty();
    bool AddDressLineupNoticeRequest = false;             // there are new clothes to tell of
    bool AddMasterTicketDressLineupNoticeRequest = false; // once the player has a master ticket
    bool AddDressLineupNotified = false;
    bool IsGotRemoteClothesIconAtlas = false;

    void AddNoticeMirelBuildingDict(const Shared<NoticeMirelBuildingData>& data);

    // --- Other

    Shared<LotteryItemData> NormalQuestLotteryItemData, MasterQuestLotteryItemData;
    List<LockSourvenirBox> mLockSouvenirBoxList = List<LockSourvenirBox>::Empty(); // kept for the file alone

    void BeforeWrite();
    void AfterRead();

private:
    static int32_t Sum(int32_t a, int32_t b); // the nearest number there is
    // The counter of a currency, none for other items.
    int32_t* FindCounter(int32_t id);
    void MakeRecords();

    DESCRIBED(Item);
};

} // namespace Data::User
