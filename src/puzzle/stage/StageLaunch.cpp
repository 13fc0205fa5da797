#include "puzzle/stage/StageLaunch.h"

#include "app/StageContext.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace StageLaunch {
namespace {

constexpr int32_t SubQuestCity = 2, MaterialTourCity = 3;

Task<Shared<StageDatas>> LoadCity(int32_t city) {
    const Reply<Shared<StageDatas>> loaded;
    if (city == SubQuestCity) StageDatas::LoadSubQuest(loaded, loaded.Tells(nullptr));
    else if (city == MaterialTourCity) StageDatas::LoadMaterialTour(loaded, loaded.Tells(nullptr));
    else StageDatas::Load(city, loaded, loaded.Tells(nullptr));
    co_return co_await loaded.Get();
}

} // namespace

int32_t NextStageId() {
    const int32_t stage = Data::UserData::Instance()->mPlayer->mCurrentStageID;
    return stage > 0 ? stage : StageIDHelper::OrderIDToStageID(1, 1);
}

Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId) {
    const Text address = Format("StageData{0:D6}", stageDataId);
    const Reply<Shared<TextAsset>> loaded;
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, loaded, ResManager::CachePriority::Scene,
                                                            loaded.Tells<Types::WebRequestException>(nullptr),
                                                            loaded.Tells(nullptr));
    const Shared<TextAsset> file = co_await loaded.Get();
    if (!file) co_return nullptr;
    try {
        const auto definition = ReadStageFile<PuzzleStageData>(file->Content());
        definition->Initialize();
        co_return definition;
    } catch (const std::exception& error) {
        Log::Error(address.Str() + ": " + error.what());
    }
    co_return nullptr;
}

Task<bool> Choose(int32_t stageId) {
    const int32_t city = StageIDHelper::ExtractionCityIDFromStageID(stageId);
    const Shared<StageDatas> table = co_await LoadCity(city);
    const Shared<Stage> stage = table ? table->GetStage(stageId) : nullptr;
    if (!stage || !stage->puzzlestage) co_return false;
    const Shared<PuzzleStageData> definition = co_await LoadDefinition(stage->puzzlestage->stagedataid);
    if (!definition) co_return false;

    StageContext& context = GetStageContext();
    const bool isQuest = city == SubQuestCity || city == MaterialTourCity;
    context.mStage = stage;
    context.mPuzzleStage = stage->puzzlestage;
    context.mPuzzleStageParData = definition;
    context.mStageType = isQuest ? Define::Stage::StageType::Sub : Define::Stage::StageType::Normal;
    context.mEventType = Define::Stage::EventType::None;
    context.IsMasterQuestStage = false;
    context.IsSubQuestStage = isQuest;
    if (isQuest) context.SubQuestStageId = stageId;
    co_return true;
}

} // namespace StageLaunch
