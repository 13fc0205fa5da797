#include "design/TableList.h"

#include "design/AchievementData.h"
#include "design/CodePublishData.h"
#include "design/ConversionItemData.h"
#include "design/DesignTables.h"
#include "design/EnvironmentBiologyData.h"
#include "design/IslandData.h"
#include "design/IslandMaterialData.h"
#include "design/IslandSelectBuildingData.h"
#include "design/MasterQuestMemoryStoryData.h"
#include "design/MasterQuestRankingRewardData.h"
#include "design/MasterQuestRankingRewardGroupData.h"
#include "design/MewkinData.h"
#include "design/MonsterDatas.h"
#include "design/MyMewkinClothesData.h"
#include "design/MyMewkinClothesExtentionData.h"
#include "design/OstrelEngineDatas.h"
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

template <auto Holder, auto... Prepare>
constexpr TableSource From(const char* builtIn, const char* downloaded) {
    using T = decltype(TableIn(Holder));
    return {.BuiltIn = builtIn,
            .Downloaded = downloaded,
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
    From<&Tables::mPlayerIconDatas>("BLTIN_PlayerIconData", "PlayerIconData"),
    // Stories are never downloaded.
    From<&Tables::mStoryPlayDatas, &StoryPlayDatas::Initilize>("BLTIN_StoryPlayData", "BLTIN_StoryPlayData"),
    From<&Tables::mSPBonusDatas, &StarTrunkDatas::Initilize>("BLTIN_SPBonus", "SPBonus"),
    From<&Tables::mShopItemDatas>("BLTIN_ShopData", "ShopData"),
    From<&Tables::mOstrelEngineDatas, &OstrelEngineDatas::Initialize>("BLTIN_OstrelEngineData", "OstrelEngineData"),
    From<&Tables::ReleaseTimeMasterData>("BLTIN_ReleaseTimeData", "ReleaseTimeData"),
    From<&Tables::MewkinMasterData, &MewkinData::Initialize>("BLTIN_MewkinData", "MewkinData"),
    From<&Tables::MyMewkinClothesMasterData, &MyMewkinClothesData::Initialize>("BLTIN_MyMewkinClothes",
                                                                               "MyMewkinClothes"),
    From<&Tables::MyMewkinClothesExtentionData, &MyMewkinClothesExtentionData::Initialize>(
        "BLTIN_MyMewkinClothesExtention", "MyMewkinClothesExtention"),
    // The home prepares it each time it is loaded, since the steps that the player may take depend on the time.
    From<&Tables::IslandMasterData>("BLTIN_Island000", "Island000"),
    From<&Tables::IslandSelectBuildingMasterData, &IslandSelectBuildingData::Init>("BLTIN_IslandSelectBuildingData",
                                                                                   "IslandSelectBuildingData"),
    From<&Tables::ReleaseFunctionMasterData, &ReleaseFunctionData::Initialize>("BLTIN_ReleaseFunctionData",
                                                                               "ReleaseFunctionData"),
    From<&Tables::QuestionnaireMasterData>("BLTIN_QuestionnaireData", "QuestionnaireData"),
    From<&Tables::MasterQuestRankingRewardMasterData, &MasterQuestRankingRewardData::Initialize>(
        "BLTIN_MasterQuestRankingReward", "MasterQuestRankingReward"),
    From<&Tables::MasterQuestRankingRewardGroupMasterData, &MasterQuestRankingRewardGroupData::Initialize>(
        "BLTIN_MasterQuestRankingRewaGroupData", "MasterQuestRankingRewaGroupData"),
    From<&Tables::MasterQuestMemoryStoryMasterData, &MasterQuestMemoryStoryData::Initialize>("",
                                                                                             "MasterQuestMemoryStory"),
    From<&Tables::PuzzleRewardLotteryMasterData, &PuzzleRewardLotteryData::Initialize>("BLTIN_PuzzleRewardLotteryData",
                                                                                       "PuzzleRewardLotteryData"),
    From<&Tables::RepelStageMasterData>("BLTIN_RepelStageData", "RepelStageData"),
    From<&Tables::SubQuestMasterData, &SubQuestData::Initialize>("BLTIN_SubQuestData", "SubQuestData"),
    From<&Tables::EnvironmentBiologyMasterData, &EnvironmentBiologyData::Initialize>("BLTIN_EnvironmentBiologyData",
                                                                                     "EnvironmentBiologyData"),
    From<&Tables::IslandMaterialMasterData, &IslandMaterialData::Initialize>("BLTIN_IslandMaterialData",
                                                                             "IslandMaterialData"),
    From<&Tables::MonsterData, &MonsterDatas::Initialize>("BLTIN_MonsterData", "MonsterData"),
    From<&Tables::ConversionItemMasterData, &ConversionItemData::Initialize>("BLTIN_ConversionItem", "ConversionItem"),
    From<&Tables::RirePowerMasterData>("BLTIN_RirePowerData", "RirePowerData"),
    From<&Tables::CodePublishData>("BLTIN_CodePublishData", "CodePublishData"),
    From<&Tables::StageRewardJemData>("BLTIN_StageRewardJemData", "StageRewardJemData"),
    From<&Tables::AchievementData, &AchievementData::Init>("BLTIN_AchievementData", "AchievementData"),
};

} // namespace

std::span<const TableSource> AllTables() { return Sources; }
