/*
 * Keeps the game's design tables, stage tables and server settings in one shared object that
 * GetTables() returns. The rows of TableList.cpp fill many of the members: Take stores a finished
 * table in its member, and Clear sets the member back to null. Other code reads the members
 * directly, as IslandData::RemoveUnreleased does with mSettingManifest, and has to check for null
 * first.
 */
#pragma once

#include "core/Prelude.h"

// Only the names are declared here, so including this header doesn't bring in the tables'
// definitions. Code that reads the fields of a table must also include the header of that table.
struct AchievementData;
struct AdSettingManifest;
struct CityDatas;
struct CodePublishData;
struct ConversionItemData;
struct CountryDatas;
struct CustomCurves;
struct EnvironmentBiologyData;
struct EventBotDressData;
struct ExpeditionData;
struct FriendPresentRewardDatas;
struct InterstitialManifest;
struct IslandData;
struct IslandGrowthData;
struct IslandMaterialData;
struct IslandObjectSelectionData;
struct IslandRewardData;
struct IslandSelectBuildingData;
struct IslandTapEventData;
struct IslandTapEventRewardData;
struct MasterQuestMemoryStoryData;
struct MasterQuestRankingRewardData;
struct MasterQuestRankingRewardGroupData;
struct MewkinData;
struct MewkinReactionTableData;
struct MewkinRewardData;
struct MewkinTouristProgressData;
struct MirelReportData;
struct MonsterDatas;
struct MyMewkinClothesData;
struct MyMewkinClothesExtentionData;
struct NetworkErrorDatas;
struct OstrelEngineDatas;
struct PartnerDatas;
struct PlayerCountryDatas;
struct PlayerIconDatas;
struct PuzzleObjectDatas;
struct PuzzleObjectExchangeDatas;
struct PuzzleRewardLotteryData;
struct QuestionnaireDatas;
struct RecruitData;
struct ReleaseFunctionData;
struct ReleaseTimeData;
struct RepelStageDatas;
struct RirePowerData;
struct RootBoxDatas;
struct SaleSettingDatas;
struct SegmentationManifest;
struct SettingManifest;
struct ShopItemDatas;
struct StageDatas;
struct StageRewardJemData;
struct StarTrunkDatas;
struct StoryPlayDatas;
struct SubQuestData;

// The loaded design tables. Each is null until it has been loaded:
//     if (const Shared<ShopItemDatas> shop = GetTables().mShopItemDatas) ...
struct DesignTables {
    // Has no row in TableList.cpp, so going through AllTables() neither fills nor clears it. The
    // same holds for mPuzzleObjectDatas and mPartnerDatas.
    Shared<CustomCurves> mCustomCurves;
    Shared<NetworkErrorDatas> mNetworkErrorDatas;
    Shared<PuzzleObjectDatas> mPuzzleObjectDatas;
    Shared<PuzzleObjectExchangeDatas> mPuzzleObjectExchangeDatas; // not used
    Shared<PlayerCountryDatas> mPlayerCountryDatas;
    Shared<CountryDatas> mCountryDatas; // not used
    Shared<CityDatas> mCityDatas;       // not used
    Shared<PartnerDatas> mPartnerDatas;
    Shared<PlayerIconDatas> mPlayerIconDatas;
    Shared<StoryPlayDatas> mStoryPlayDatas;
    Shared<StarTrunkDatas> mStarTrunkDatas; // not used
    // Has the same type as mStarTrunkDatas but is a table of its own. Its row in TableList.cpp is
    // bound to this member and not to the type, so the two don't mix.
    Shared<StarTrunkDatas> mSPBonusDatas;
    Shared<RootBoxDatas> mRootBoxDatas; // not used
    Shared<ShopItemDatas> mShopItemDatas;
    Shared<SaleSettingDatas> mSaleSettingDatas; // not used
    Shared<OstrelEngineDatas> mOstrelEngineDatas;
    Shared<ReleaseTimeData> ReleaseTimeMasterData; // not used
    Shared<ReleaseFunctionData> ReleaseFunctionMasterData;
    Shared<MewkinData> MewkinMasterData;
    Shared<MewkinRewardData> MewkinRewardMasterData;
    Shared<MewkinReactionTableData> MewkinReactionTableMasterData;
    Shared<MewkinTouristProgressData> MewkinTouristProgressMasterData; // not used
    Shared<MyMewkinClothesData> MyMewkinClothesMasterData;
    // The leading :: is needed where a member has the same name as its type. Without it, the name
    // would mean two things within this struct.
    Shared<::MyMewkinClothesExtentionData> MyMewkinClothesExtentionData;
    // Stored without being initialized, unlike many other tables. IslandData::RemoveUnreleased
    // removes steps from its list in place, so they are gone until the table is read again.
    Shared<IslandData> IslandMasterData;
    Shared<IslandGrowthData> IslandGrowthMasterData;
    Shared<IslandRewardData> IslandRewardMasterData;
    Shared<IslandObjectSelectionData> IslandObjectSelectionMasterData; // not used
    Shared<IslandSelectBuildingData> IslandSelectBuildingMasterData;
    Shared<IslandMaterialData> IslandMaterialMasterData;
    Shared<IslandTapEventData> IslandTapEventMasterData;
    Shared<IslandTapEventRewardData> IslandTapEventRewardMasterData;
    Shared<ExpeditionData> ExpeditionMasterData; // not used
    Shared<::RecruitData> RecruitData;           // not used
    Shared<QuestionnaireDatas> QuestionnaireMasterData;
    Shared<MonsterDatas> MonsterData;
    Shared<FriendPresentRewardDatas> FriendPresentRewardData;
    Shared<ConversionItemData> ConversionItemMasterData;
    Shared<MasterQuestRankingRewardData> MasterQuestRankingRewardMasterData;
    Shared<MasterQuestRankingRewardGroupData> MasterQuestRankingRewardGroupMasterData;
    // Comes only from a download, since its row has no built-in address. It stays null until that
    // download has been taken.
    Shared<MasterQuestMemoryStoryData> MasterQuestMemoryStoryMasterData;
    Shared<MirelReportData> MirelReportMasterData;
    Shared<PuzzleRewardLotteryData> PuzzleRewardLotteryMasterData;
    Shared<RepelStageDatas> RepelStageMasterData;
    Shared<SubQuestData> SubQuestMasterData;
    Shared<EnvironmentBiologyData> EnvironmentBiologyMasterData;
    Shared<EventBotDressData> EventBotDressMasterData;
    Shared<::StageRewardJemData> StageRewardJemData;
    Shared<RirePowerData> RirePowerMasterData;
    Shared<::CodePublishData> CodePublishData;
    Shared<::AchievementData> AchievementData;

    // The stages of the cities, and of other kinds such as events.
    Dict<int32_t, Shared<StageDatas>> mCityStageDatasDict = Dict<int32_t, Shared<StageDatas>>::Empty();
    // A separate pointer: assigning it doesn't change the entries of mCityStageDatasDict.
    Shared<StageDatas> mCurrentCityStageDatas;
    Shared<StageDatas> mSubQuestStageDatas;
    Shared<StageDatas> mMaterialTourStageDatas;
    Shared<StageDatas> mSeasonPassESStageDatas;        // not used
    Shared<StageDatas> mBossQuestStageDatas;           // not used
    Shared<StageDatas> mBingoStageDatas;               // not used
    Shared<StageDatas> mCoopMonsterBattleESStageDatas; // not used
    Shared<StageDatas> mBeginnerEventStageDatas;       // not used
    Shared<StageDatas> mEmergencyQuestStageDatas;      // not used

    // Settings from the server that are currently valid.
    Shared<SettingManifest> mSettingManifest;
    Shared<SegmentationManifest> mSegmantationManifest;
    Shared<InterstitialManifest> mInterstitialManifest;
    // Starts as an empty list, so it can be walked before any settings have arrived, while the
    // single manifests above need a null check.
    List<Shared<AdSettingManifest>> mAdSettingManifestList = List<Shared<AdSettingManifest>>::Empty();
};

// Returns a reference to the shared object, so an assignment to a member is seen by all callers. A
// pointer copied out earlier still refers to the former table after a reload.
DesignTables& GetTables();
