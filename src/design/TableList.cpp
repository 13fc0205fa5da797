/*
 * Lists the sources of the design tables and builds for each the functions that clear and fill its
 * member of GetTables(). From() turns a pointer to such a member into a TableSource: the member
 * gives the table's type, and the functions named after it prepare the table once it is read. A
 * caller walks AllTables() and passes bytes to Take, which reads, prepares and then stores the
 * table. The rows themselves load nothing.
 */
#include "design/TableList.h"

#include "design/DesignTables.h"
#include "design/companions/ExpeditionData.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MewkinReactionTableData.h"
#include "design/companions/MewkinRewardData.h"
#include "design/companions/MewkinTouristProgressData.h"
#include "design/companions/MirelReportData.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/companions/MyMewkinClothesExtentionData.h"
#include "design/events/EventBotDressData.h"
#include "design/events/MasterQuestRankingRewardData.h"
#include "design/events/MasterQuestRankingRewardGroupData.h"
#include "design/events/ReleaseTimeData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/island/IslandData.h"
#include "design/island/IslandGrowthData.h"
#include "design/island/IslandMaterialData.h"
#include "design/island/IslandObjectSelectionData.h"
#include "design/island/IslandRewardData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/island/IslandTapEventData.h"
#include "design/island/IslandTapEventRewardData.h"
#include "design/island/ReleaseFunctionData.h"
#include "design/items/ConversionItemData.h"
#include "design/items/FriendPresentRewardDatas.h"
#include "design/missions/AchievementData.h"
#include "design/missions/SubQuestData.h"
#include "design/player/CodePublishData.h"
#include "design/player/CountryDatas.h"
#include "design/player/NetworkErrorDatas.h"
#include "design/player/OstrelEngineDatas.h"
#include "design/player/PlayerCountryDatas.h"
#include "design/player/PlayerIconDatas.h"
#include "design/player/QuestionnaireDatas.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "design/puzzle/RirePowerData.h"
#include "design/puzzle/StageRewardJemData.h"
#include "design/shop/ShopItemDatas.h"
#include "design/shop/StarTrunkDatas.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "design/stories/StoryPlayDatas.h"
#include "engine/describe/MessagePack.h"

namespace {

// Deduces the table type from a member pointer: for mShopItemDatas, T is ShopItemDatas. It needs
// no body, because it appears only inside decltype, which doesn't call it. A row thus names just
// its member, and the type can't disagree with it.
template <class T>
T TableIn(Shared<T> DesignTables::*);

// Describes a table. The downloaded table has the same name without "BLTIN_", unless another name is given.
template <auto Holder, auto... Prepare>
constexpr TableSource From(const char* builtIn, const char* downloaded = nullptr) {
    using T = decltype(TableIn(Holder));
    // Sources is constexpr, so reaching this throw stops the build instead of failing at run time.
    // A null name is derived: "BLTIN_ShopData" without its first 6 characters gives "ShopData", a
    // pointer into the same literal. An empty name isn't null, so it is kept and means that there
    // is no download. A row with its own download name skips the check, which lets its built-in
    // address be empty.
    if (!downloaded && !std::string_view(builtIn).starts_with("BLTIN_")) throw "its address begins with BLTIN_";
    return {.BuiltIn = builtIn,
            .Downloaded = downloaded ? downloaded : builtIn + std::char_traits<char>::length("BLTIN_"),
            .Type = &TypeOf<T>,
            .Clear = [] { GetTables().*Holder = nullptr; },
            .Take =
                [](ByteView bytes) {
                    // The table is read and prepared in a local first. If either step throws, the
                    // member keeps what it had, so a bad download doesn't destroy a built-in table
                    // already stored. The fold calls the Prepare functions from left to right, or
                    // does nothing if the row names none. Holder and Prepare are template
                    // arguments, so the lambdas capture nothing and convert to plain function
                    // pointers.
                    const auto table = New<T>(MessagePack::Read<T>(bytes, PackRules::Lenient));
                    (std::invoke(Prepare, *table), ...);
                    // Replaces the pointer and leaves the old table unchanged. A download taken
                    // after the built-in table takes its place whole, without merging rows.
                    GetTables().*Holder = table;
                }};
}

using Tables = DesignTables;
// The order of the rows is the order of loading. A table with its own lookup must name the
// function that builds it: without Initialize, MyMewkinClothesExtentionData would be stored with
// an empty dictionary. Such a function must be callable without arguments.
constexpr TableSource Sources[] = {
    From<&Tables::mNetworkErrorDatas>("BLTIN_NetworkErrorData", ""),
    From<&Tables::mPlayerCountryDatas>("BLTIN_PlayerCountryData", ""),
    From<&Tables::mPlayerIconDatas>("BLTIN_PlayerIconData"),
    // Stories aren't downloaded.
    From<&Tables::mStoryPlayDatas, &StoryPlayDatas::Initilize>("BLTIN_StoryPlayData", "BLTIN_StoryPlayData"),
    From<&Tables::mCountryDatas>("BLTIN_CountryData"), // not used
    From<&Tables::mSPBonusDatas, &StarTrunkDatas::Initilize>("BLTIN_SPBonus"),
    From<&Tables::mShopItemDatas>("BLTIN_ShopData"),
    From<&Tables::mOstrelEngineDatas, &OstrelEngineDatas::Initialize>("BLTIN_OstrelEngineData"),
    From<&Tables::ReleaseTimeMasterData>("BLTIN_ReleaseTimeData"), // not used
    From<&Tables::MewkinMasterData, &MewkinData::Initialize>("BLTIN_MewkinData"),
    From<&Tables::MewkinRewardMasterData, &MewkinRewardData::Initialize>("BLTIN_MewkinRewardData"),
    From<&Tables::MewkinReactionTableMasterData, &MewkinReactionTableData::Initialize>("BLTIN_MewkinReactionTableData"),
    From<&Tables::MewkinTouristProgressMasterData, &MewkinTouristProgressData::Initialize>(
        "BLTIN_MewkinTouristProgressData"), // not used
    From<&Tables::MyMewkinClothesMasterData, &MyMewkinClothesData::Initialize>("BLTIN_MyMewkinClothes"),
    From<&Tables::MyMewkinClothesExtentionData, &MyMewkinClothesExtentionData::Initialize>(
        "BLTIN_MyMewkinClothesExtention"),
    From<&Tables::IslandGrowthMasterData>("BLTIN_IslandGrowthData"),
    From<&Tables::IslandRewardMasterData>("BLTIN_IslandProgressReward"),
    From<&Tables::IslandObjectSelectionMasterData>("BLTIN_IslandObjectSelectionData"), // not used
    From<&Tables::IslandSelectBuildingMasterData, &IslandSelectBuildingData::Init>("BLTIN_IslandSelectBuildingData"),
    From<&Tables::ReleaseFunctionMasterData, &ReleaseFunctionData::Initialize>("BLTIN_ReleaseFunctionData"),
    From<&Tables::ExpeditionMasterData>("BLTIN_ExpeditionData"), // not used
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
    // The home screen initializes this table each time, since the available steps depend on the time.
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

// The span refers to an array with static storage, so it stays valid for the whole run.
std::span<const TableSource> AllTables() { return Sources; }
