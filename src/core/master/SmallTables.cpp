/*
 * Lists the fields of the rows and tables of the small design tables. A row type names its
 * columns, and a table type has the single field "data". The indexes aren't listed, because each
 * table's AfterRead derives them from the rows.
 */
#include "core/master/SmallTables.h"

#include "engine/assets/DataAsset.h"

namespace Data::Master {

DESCRIBE(OtherFlag, FIELD(Id), FIELD(Type), FIELD(Param1));
DESCRIBE(OtherItems, FIELD(ItemId), FIELD(Name), FIELD(Type));
DESCRIBE(PermissionText, FIELD(SectionId), FIELD(Message1), FIELD(Message2));
DESCRIBE(PurchaseText, FIELD(SectionId), FIELD(Message1), FIELD(Message2));
DESCRIBE(ResourceAssetBundle, FIELD(Id), FIELD(AssetName), FIELD(BundleName));
// Location, rank and rules aren't fields, since the row computes them from StageId.
DESCRIBE(Stages, FIELD(StageId), FIELD(Template), FIELD(LimitSecond), FIELD(GarbageNum), FIELD(QuestionMetadata));
DESCRIBE(TutorialTrigger, FIELD(Id), FIELD(Scene), FIELD(UnlockType), FIELD(UnlockValue), FIELD(Update), FIELD(Type),
         FIELD(CompleteType), FIELD(Episode), FIELD(Value), FIELD(EventId));
DESCRIBE(VideoAdRewards, FIELD(RewardId), FIELD(Type), FIELD(Value));
DESCRIBE(VideoAds, FIELD(VideoAdId), FIELD(RewardCategory), FIELD(RewardId));

// For tables whose only described field is "data". The last line has no semicolon, so each use
// supplies it.
#define DESCRIBE_TABLE(Class)     \
    DESCRIBE(Class, FIELD(data)); \
    DATA_ASSET(Class)
DESCRIBE_TABLE(OtherFlagData);
DESCRIBE_TABLE(OtherItemsData);
DESCRIBE_TABLE(PermissionTextData);
DESCRIBE_TABLE(PurchaseTextData);
DESCRIBE_TABLE(ResourceAssetBundleData);
DESCRIBE_TABLE(StagesData);
DESCRIBE_TABLE(TutorialTriggerData);
DESCRIBE_TABLE(VideoAdRewardsData);
DESCRIBE_TABLE(VideoAdsData);

} // namespace Data::Master
