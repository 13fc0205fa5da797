#include "design/TableList.h"

#include "design/AchievementData.h"
#include "design/CodePublishData.h"
#include "design/ConversionItemData.h"
#include "design/CountryDatas.h"
#include "design/DesignTables.h"
#include "design/EnvironmentBiologyData.h"
#include "design/EventBotDressData.h"
#include "design/ExpeditionData.h"
#include "design/FriendPresentRewardDatas.h"
#include "design/IslandData.h"
#include "design/IslandGrowthData.h"
#include "design/IslandMaterialData.h"
#include "design/IslandObjectSelectionData.h"
#include "design/IslandRewardData.h"
#include "design/IslandSelectBuildingData.h"
#include "design/IslandTapEventData.h"
#include "design/IslandTapEventRewardData.h"
#include "design/MasterQuestMemoryStoryData.h"
#include "design/MasterQuestRankingRewardData.h"
#include "design/MasterQuestRankingRewardGroupData.h"
#include "design/MewkinData.h"
#include "design/MewkinReactionTableData.h"
#include "design/MewkinRewardData.h"
#include "design/MewkinTouristProgressData.h"
#include "design/MirelReportData.h"
#include "design/MonsterDatas.h"
#include "design/MyMewkinClothesData.h"
#include "design/MyMewkinClothesExtentionData.h"
#include "design/NetworkErrorDatas.h"
#include "design/OstrelEngineDatas.h"
#include "design/PlayerCountryDatas.h"
#include "design/PlayerIconDatas.h"
#include "design/PuzzleRewardLotteryData.h"
#include "design/QuestionnaireDatas.h"
#include "design/ReleaseFunctionData.h"
#include "design/ReleaseTimeData.h"
#include "design/RepelStageDatas.h"
#include "design/RirePowerData.h"
#include "design/ShopItemDatas.h"
#include "design/StageRewardJemData.h"
#include "design/StarTrunkDatas.h"
#include "design/StoryPlayDatas.h"
#include "design/SubQuestData.h"
#include "engine/describe/MessagePack.h"

namespace {

template <class T>
T TableIn(Shared<T> DesignTables::*);

// What the game downloads has the same name without "BLTIN_", unless another one is given.
template <auto Holder, auto... Prepare>
constexpr TableSource From(const char* builtIn, const char* downloaded = nullptr) {
    using T = decltype(TableIn(Holder));
    return {.BuiltIn = builtIn,
            .Downloaded = downloaded ? downloaded : builtIn + std::char_traits<char>::length("BLTIN_"),
            .Type = &TypeOf<T>,
            .Clear = [] { GetTables().*Holder = nullptr; },
            .Take =
                [](ByteView bytes) {
                    const auto table = New<T>(MessagePack::Read<T>(bytes, PackRules::Lenient));
                    (std::invoke(Prepare, *table), ...);
                    GetTables().*Holder = table;
                }};
}

using Tables = DesignTables;
constexpr TableSource Sources[] = {
    From<&Tables::mNetworkErrorDatas>("BLTIN_NetworkErrorData", ""),
    From<&Tables::mPlayerCountryDatas>("BLTIN_PlayerCountryData", ""),
    From<&Tables::mPlayerIconDatas>("BLTIN_PlayerIconData"),
    // Stories are never downloaded.
    From<&Tables::mStoryPlayDatas, &StoryPlayDatas::Initilize>("BLTIN_StoryPlayData", "BLTIN_StoryPlayData"),
    From<&Tables::mCountryDatas>("BLTIN_CountryData"),
    From<&Tables::mSPBonusDatas, &StarTrunkDatas::Initilize>("BLTIN_SPBonus"),
    From<&Tables::mShopItemDatas>("BLTIN_ShopData"),
    From<&Tables::mOstrelEngineDatas, &OstrelEngineDatas::Initialize>("BLTIN_OstrelEngineData"),
    From<&Tables::ReleaseTimeMasterData>("BLTIN_ReleaseTimeData"),
    From<&Tables::MewkinMasterData, &MewkinData::Initialize>("BLTIN_MewkinData"),
    From<&Tables::MewkinRewardMasterData, &MewkinRewardData::Initialize>("BLTIN_MewkinRewardData"),
    From<&Tables::MewkinReactionTableMasterData, &MewkinReactionTableData::Initialize>("BLTIN_MewkinReactionTableData"),
    From<&Tables::MewkinTouristProgressMasterData, &MewkinTouristProgressData::Initialize>(
        "BLTIN_MewkinTouristProgressData"),
    From<&Tables::MyMewkinClothesMasterData, &MyMewkinClothesData::Initialize>("BLTIN_MyMewkinClothes"),
    From<&Tables::MyMewkinClothesExtentionData, &MyMewkinClothesExtentionData::Initialize>(
        "BLTIN_MyMewkinClothesExtention"),
    From<&Tables::IslandGrowthMasterData>("BLTIN_IslandGrowthData"),
    From<&Tables::IslandRewardMasterData>("BLTIN_IslandProgressReward"),
    From<&Tables::IslandObjectSelectionMasterData>("BLTIN_IslandObjectSelectionData"),
    From<&Tables::IslandSelectBuildingMasterData, &IslandSelectBuildingData::Init>("BLTIN_IslandSelectBuildingData"),
    From<&Tables::ReleaseFunctionMasterData, &ReleaseFunctionData::Initialize>("BLTIN_ReleaseFunctionData"),
    From<&Tables::ExpeditionMasterData>("BLTIN_ExpeditionData"),
    From<&Tables::EventBotDressMasterData, &EventBotDressData::Initialize>("BLTIN_EventBotDressData"),
    From<&Tables::QuestionnaireMasterData>("BLTIN_QuestionnaireData"),
    From<&Tables::MasterQuestRankingRewardMasterData, &MasterQuestRankingRewardData::Initialize>(
        "BLTIN_MasterQuestRankingReward"),
    From<&Tables::MasterQuestRankingRewardGroupMasterData, &MasterQuestRankingRewardGroupData::Initialize>(
        "BLTIN_MasterQuestRankingRewaGroupData"),
    From<&Tables::MasterQuestMemoryStoryMasterData, &MasterQuestMemoryStoryData::Initialize>("",
                                                                                             "MasterQuestMemoryStory"),
    From<&Tables::MirelReportMasterData, &MirelReportData::Initialize>("BLTIN_MirelReportData"),
    From<&Tables::PuzzleRewardLotteryMasterData, &PuzzleRewardLotteryData::Initialize>("BLTIN_PuzzleRewardLotteryData"),
    From<&Tables::RepelStageMasterData>("BLTIN_RepelStageData"),
    From<&Tables::SubQuestMasterData, &SubQuestData::Initialize>("BLTIN_SubQuestData"),
    From<&Tables::EnvironmentBiologyMasterData, &EnvironmentBiologyData::Initialize>("BLTIN_EnvironmentBiologyData"),
    From<&Tables::IslandMaterialMasterData, &IslandMaterialData::Initialize>("BLTIN_IslandMaterialData"),
    // The home makes it ready each time, since the steps that the player may take depend on the time.
    From<&Tables::IslandMasterData>("BLTIN_Island000"),
    From<&Tables::IslandTapEventMasterData, &IslandTapEventData::Initialize>("BLTIN_IslandTapEventData"),
    From<&Tables::IslandTapEventRewardMasterData, &IslandTapEventRewardData::Initialize>(
        "BLTIN_IslandTapEventRewardData"),
    From<&Tables::MonsterData>("BLTIN_MonsterData"),
    From<&Tables::FriendPresentRewardData>("BLTIN_FriendPresentRewardData"),
    From<&Tables::ConversionItemMasterData, &ConversionItemData::Initialize>("BLTIN_ConversionItem"),
    From<&Tables::RirePowerMasterData, &RirePowerData::Initialize>("BLTIN_RirePowerData"),
    From<&Tables::CodePublishData>("BLTIN_CodePublishData"),
    From<&Tables::StageRewardJemData>("BLTIN_StageRewardJemData"),
    From<&Tables::AchievementData, &AchievementData::Init>("BLTIN_AchievementData"),
};

} // namespace

std::span<const TableSource> AllTables() { return Sources; }
