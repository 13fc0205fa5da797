#include "puzzle/stage/StageLaunch.h"

#include "app/StageContext.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "events/ABTests.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"

namespace StageLaunch {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

constexpr int32_t SubQuestCity = 2, MaterialTourCity = 3;
constexpr int32_t FirstDefinition = 1019, OtherFirstDefinition = 1018; // which some players get in a test

Task<Shared<StageDatas>> LoadCity(int32_t city) {
    const Reply<Shared<StageDatas>> loaded;
    if (city == SubQuestCity) StageDatas::LoadSubQuest(loaded, loaded.Tells(nullptr));
    else if (city == MaterialTourCity) StageDatas::LoadMaterialTour(loaded, loaded.Tells(nullptr));
    else StageDatas::Load(city, loaded, loaded.Tells(nullptr));
    co_return co_await loaded.Get();
}

// The stage of the running event that follows the present one; the first one follows the last.
template <class Save, class Design>
int32_t AfterThat(const Shared<Save>& save, const Shared<Design>& design) {
    if (!save || !design) return 0;
    const auto next = design->GetStageData(save->CurrentStageIndex + 1);
    const auto stage = next ? next : design->GetStageData(0);
    return stage ? stage->StageID : 0;
}

int32_t NextOfEvent(EventType event) {
    if (!ScheduleManager::IsExist()) return 0;
    const ScheduleManager& schedules = *ScheduleManager::Instance();
    switch (event) {
        case EventType::SeasonPassES:
            return AfterThat(schedules.mCurrentSave_SeasonPassES(), schedules.mCurrentSchedule_SeasonPassESData);
        case EventType::Bingo: return AfterThat(schedules.mCurrentSave_Bingo(), schedules.mCurrentSchedule_BingoData);
        case EventType::CoopMonsterBattleES:
            return AfterThat(schedules.mCurrentSave_CoopMonsterBattleES(),
                             schedules.mCurrentSchedule_CoopMonsterBattleESData);
        case EventType::BeginnerEvent:
            return AfterThat(schedules.mCurrentSave_BeginnerEvent(), schedules.mCurrentSchedule_BeginnerEventData);
        default: return 0;
    }
}

// The table and the id of the stage that a win leads to; 0 for none.
std::pair<Shared<StageDatas>, int32_t> FindNext() {
    const StageContext& context = GetStageContext();
    const DesignTables& tables = GetTables();
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    if (context.PuzzleEmergencyValidStage) {
        if (!context.IsMasterQuestStage) return {tables.mCurrentCityStageDatas, player.mCurrentStageID};
        const int32_t last = StageIDHelper::DisplayIDToStageID(player.MasterQuestSaveData->MaxStageID);
        const auto result = last > 0 ? Data::UserData::Instance()->mStages->GetPuzzleStageSave(last) : nullptr;
        return {tables.mCurrentCityStageDatas, result && result->IsClear() ? player.GetMasterQuestStageId() : 0};
    }
    if (context.mStageType == StageType::Event) return {tables.mCurrentCityStageDatas, NextOfEvent(context.mEventType)};
    if (!context.IsSubQuestStage) return {tables.mCurrentCityStageDatas, player.mCurrentStageID + 1};
    if (context.IsMasterQuestStage) return {tables.mCurrentCityStageDatas, player.GetNextMasterQuestStageId()};
    const bool isTour = context.SubQuestType != 0;
    return {isTour ? tables.mMaterialTourStageDatas : tables.mSubQuestStageDatas, context.SubQuestStageId};
}

// None when it isn't there or damaged.
template <class T>
Task<Shared<T>> LoadFile(Text address) {
    const Reply<Shared<TextAsset>> loaded;
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, loaded, ResManager::CachePriority::Scene,
                                                            loaded.Tells<Types::WebRequestException>(nullptr),
                                                            loaded.Tells(nullptr));
    const Shared<TextAsset> file = co_await loaded.Get();
    if (!file) co_return nullptr;
    try {
        co_return ReadStageFile<T>(file->Content());
    } catch (const std::exception& error) {
        Log::Error(address.Str() + ": " + error.what());
    }
    co_return nullptr;
}

} // namespace

int32_t NextStageId() {
    const int32_t stage = Data::UserData::Instance()->mPlayer->mCurrentStageID;
    return stage > 0 ? stage : StageIDHelper::OrderIDToStageID(1, 1);
}

Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId) {
    const auto definition = co_await LoadFile<PuzzleStageData>(Format("StageData{0:D6}", stageDataId));
    if (definition) definition->Initialize();
    co_return definition;
}

Task<Shared<BoardParameterData>> LoadBoard(int32_t boardId) {
    return LoadFile<BoardParameterData>(Format("BoardParamterData{0:D6}", boardId));
}

Task<> PrepareNext() {
    StageContext& context = GetStageContext();
    context.mPuzzleStageParDataNext = nullptr;
    const auto [table, id] = FindNext();
    const Shared<PuzzleStage> next = table && id > 0 ? table->GetPuzzleStage(id) : nullptr;
    if (next) context.mPuzzleStageParDataNext = co_await LoadDefinition(next->stagedataid);
}

Task<bool> Choose(int32_t stageId) {
    const int32_t city = StageIDHelper::ExtractionCityIDFromStageID(stageId);
    const Shared<StageDatas> table = co_await LoadCity(city);
    const Shared<Stage> stage = table ? table->GetStage(stageId) : nullptr;
    if (!stage || !stage->puzzlestage) co_return false;
    int32_t& number = stage->puzzlestage->stagedataid;
    if (number == FirstDefinition && ABTestManager::IsPuzzleStage1Change()) number = OtherFirstDefinition;
    const Shared<PuzzleStageData> definition = co_await LoadDefinition(number);
    if (!definition) co_return false;

    StageContext& context = GetStageContext();
    const bool isQuest = city == SubQuestCity || city == MaterialTourCity;
    context.mStage = stage;
    context.mPuzzleStage = stage->puzzlestage;
    context.mPuzzleStageParData = definition;
    context.mStageType = isQuest ? StageType::Sub : StageType::Normal;
    context.mEventType = EventType::None;
    context.IsMasterQuestStage = false;
    context.IsSubQuestStage = isQuest;
    if (isQuest) context.SubQuestStageId = stageId;
    co_return true;
}

} // namespace StageLaunch
