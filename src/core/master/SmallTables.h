/*
 * Holds the rows of each table in "data" and, for most tables, a dictionary that AfterRead builds
 * from them. Tables whose key may repeat use GroupBy and give a list of rows per key, while tables
 * with a unique key use IndexBy and give one row. The dictionaries share the row objects with
 * "data" but don't follow later changes to the list or to a key, so AfterRead has to run again
 * after such a change. Running it again replaces the old dictionary.
 */
#pragma once

#include "core/master/RowLookUp.h"
#include "engine/assets/Asset.h"

// The small design tables. Most have an index by one of their fields.
namespace Data::Master {

struct OtherFlag {
    int64_t Id = 0;
    int32_t Type = 0, Param1 = 0;
    DESCRIBED(OtherFlag);
};
struct OtherFlagData : Asset {
    List<Shared<OtherFlag>> data;
    // The key type must match the type of the row's field, here 64 bits, because GroupBy deduces
    // both from one parameter.
    Dict<int64_t, List<Shared<OtherFlag>>> SelectId;

    void AfterRead() { SelectId = GroupBy(&OtherFlag::Id, data); }
    DESCRIBED(OtherFlagData);
};

struct OtherItems {
    int32_t ItemId = 0;
    Text Name, Type;
    DESCRIBED(OtherItems);
};
struct OtherItemsData : Asset {
    List<Shared<OtherItems>> data;
    // Rows with the same id stay together in the order of data. Ids 7, 9, 7 give a list of two
    // rows under 7 and a list of one under 9.
    Dict<int32_t, List<Shared<OtherItems>>> SelectItemid;

    void AfterRead() { SelectItemid = GroupBy(&OtherItems::ItemId, data); }
    DESCRIBED(OtherItemsData);
};

struct PermissionText {
    int32_t SectionId = 0;
    Text Message1, Message2;
    DESCRIBED(PermissionText);
};
struct PermissionTextData : Asset {
    List<Shared<PermissionText>> data;
    // A section can have several rows, so a lookup gives a list even if there is just one.
    Dict<int32_t, List<Shared<PermissionText>>> SelectSectionid;

    void AfterRead() { SelectSectionid = GroupBy(&PermissionText::SectionId, data); }
    DESCRIBED(PermissionTextData);
};

struct PurchaseText {
    int32_t SectionId = 0;
    Text Message1, Message2;
    DESCRIBED(PurchaseText);
};
struct PurchaseTextData : Asset {
    List<Shared<PurchaseText>> data;
    Dict<int32_t, List<Shared<PurchaseText>>> SelectSectionid;

    void AfterRead() { SelectSectionid = GroupBy(&PurchaseText::SectionId, data); }
    DESCRIBED(PurchaseTextData);
};

struct ResourceAssetBundle {
    int32_t Id = 0;
    Text AssetName, BundleName;
    DESCRIBED(ResourceAssetBundle);
};
struct ResourceAssetBundleData : Asset {
    List<Shared<ResourceAssetBundle>> data;
    Dict<int32_t, List<Shared<ResourceAssetBundle>>> SelectId;

    void AfterRead() { SelectId = GroupBy(&ResourceAssetBundle::Id, data); }
    DESCRIBED(ResourceAssetBundleData);
};

struct Stages {
    int32_t StageId = 0;
    Text Template;
    int32_t LimitSecond = 0, GarbageNum = 0;
    List<int32_t> QuestionMetadata;

    // These return the parts of the stage id, from its first digits to its last: location, rank, main rule and sub
    // rule.
    int32_t LocationId() const { return StageId / 1000000; }
    // Drops the last five digits and keeps the next one: 12345678 gives 123, and then 3.
    int32_t Rank() const { return StageId / 100000 % 10; }
    // Two digits, found by subtracting the leading part: 12345678 gives 12345 - 12300 = 45.
    int32_t MainRule() const { return StageId / 1000 - StageId / 100000 * 100; }
    // One digit: 12345678 gives 123456 - 123450 = 6. The last two digits, here 78, belong to none
    // of the four parts.
    int32_t SubRule() const { return StageId / 100 - StageId / 1000 * 10; }
    DESCRIBED(Stages);
};
struct StagesData : Asset {
    List<Shared<Stages>> data;
    // One row per stage id. If an id is repeated, the later rows can be reached only through data.
    Dict<int32_t, Shared<Stages>> SelectStageid;

    void AfterRead() { SelectStageid = IndexBy(&Stages::StageId, data); }
    DESCRIBED(StagesData);
};

struct TutorialTrigger {
    Text Id;
    int32_t Scene = 0, UnlockType = 0;
    Text UnlockValue;
    int32_t Update = 0, Type = 0, CompleteType = 0, Episode = 0, Value = 0, EventId = 0;
    DESCRIBED(TutorialTrigger);
};
// This table has no index, so its rows have to be searched in data, for example with FindBy.
struct TutorialTriggerData : Asset {
    List<Shared<TutorialTrigger>> data;
    DESCRIBED(TutorialTriggerData);
};

struct VideoAdRewards {
    int32_t RewardId = 0;
    Text Type;
    int32_t Value = 0;
    DESCRIBED(VideoAdRewards);
};
struct VideoAdRewardsData : Asset {
    List<Shared<VideoAdRewards>> data;
    // Holds one row per reward id, the first in data.
    Dict<int32_t, Shared<VideoAdRewards>> SelectRewardid;

    void AfterRead() { SelectRewardid = IndexBy(&VideoAdRewards::RewardId, data); }
    DESCRIBED(VideoAdRewardsData);
};

struct VideoAds {
    int32_t VideoAdId = 0;
    Text RewardCategory;
    int32_t RewardId = 0;
    DESCRIBED(VideoAds);
};
struct VideoAdsData : Asset {
    List<Shared<VideoAds>> data;
    Dict<int32_t, Shared<VideoAds>> SelectVideoadid;

    void AfterRead() { SelectVideoadid = IndexBy(&VideoAds::VideoAdId, data); }
    DESCRIBED(VideoAdsData);
};

} // namespace Data::Master
