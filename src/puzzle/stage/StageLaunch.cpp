/*
 * Turns a stage id into a stage that can be played, by loading its table row, definition and board
 * and writing the result into the shared stage context. Choose is the main path: it does all
 * loading that can fail first and changes the context last. The loaders report failure as null, so
 * callers test results instead of catching errors. Refresh later uses the row that Choose has
 * stored to load the definition again. SetDefinition is the common last step of both, which also
 * starts a new play for analytics.
 */
#include "puzzle/stage/StageLaunch.h"

#include "analytics/ActionLogManager.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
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
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"
#include "ui/dialogs/CommonPopup.h"

namespace StageLaunch {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

// These city numbers have loaders of their own in LoadCity, and Choose treats their stages as
// quests.
constexpr int32_t SubQuestCity = 2, MaterialTourCity = 3;
constexpr int32_t FirstDefinition = 100001, OtherFirstDefinition = 1018; // OtherFirstDefinition is used in an A/B test

// The reply is completed by success and by failure alike, with null for the latter, so the wait
// below ends in both cases.
Task<Shared<StageDatas>> LoadCity(int32_t city) {
    const Reply<Shared<StageDatas>> loaded;
    if (city == SubQuestCity) StageDatas::LoadSubQuest(loaded, loaded.Tells(nullptr));
    else if (city == MaterialTourCity) StageDatas::LoadMaterialTour(loaded, loaded.Tells(nullptr));
    else StageDatas::Load(city, loaded, loaded.Tells(nullptr));
    co_return co_await loaded.Get();
}

// Returns null if the file doesn't exist or is damaged.
template <class T>
Task<Shared<T>> LoadFile(Text address) {
    const Reply<Shared<TextAsset>> loaded;
    // There are two ways to fail, a web request error and a general one. Both complete the reply
    // with null.
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, loaded, ResManager::CachePriority::Scene,
                                                            loaded.Tells<Types::WebRequestException>(nullptr),
                                                            loaded.Tells(nullptr));
    const Shared<TextAsset> file = co_await loaded.Get();
    if (!file) co_return nullptr;
    // A damaged file makes the reader throw. The error is logged with the address and turned into
    // null, so that it doesn't pass through the waiting callers.
    try {
        co_return ReadStageFile<T>(file->Content());
    } catch (const std::exception& error) {
        Log::Error(address.Str() + ": " + error.what());
    }
    co_return nullptr;
}

// Returns a copy for the A/B test, so that the row of the table stays unchanged.
Shared<PuzzleStage> RowOf(const Stage& stage) {
    // The rows come from the loaded table, so they are handed out as they are unless this is the
    // first definition and the test is on.
    if (stage.puzzlestage->stagedataid != FirstDefinition || !ABTestManager::IsPuzzleStage1Change())
        return stage.puzzlestage;
    const auto other = New<PuzzleStage>(*stage.puzzlestage);
    other->stagedataid = OtherFirstDefinition;
    return other;
}

} // namespace

// A saved id of 0 or less means that no stage is stored yet, and the first stage of the first city
// is used.
int32_t NextStageId() {
    const int32_t stage = Data::UserData::Instance()->mPlayer->mCurrentStageID;
    return stage > 0 ? stage : StageIDHelper::OrderIDToStageID(1, 1);
}

Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId) {
    // The id is padded to six digits: 1018 gives StageData001018, and 100001 gives
    // StageData100001.
    const auto definition = co_await LoadFile<PuzzleStageData>(Format("StageData{0:D6}", stageDataId));
    // Initialize runs before anyone else sees the definition, so every caller of LoadDefinition
    // gets a prepared one.
    if (definition) definition->Initialize();
    co_return definition;
}

void SetDefinition(const Shared<PuzzleStageData>& definition) {
    GetStageContext().mPuzzleStageParData = definition;
    if (ActionLogManager::IsExist()) ActionLogManager::Instance()->UpdatePuzzlePlayID();
}

Task<Shared<BoardParameterData>> LoadBoard(int32_t boardId) {
    return LoadFile<BoardParameterData>(Format("BoardParamterData{0:D6}", boardId));
}

Task<> Refresh() {
    StageContext& context = GetStageContext();
    // The override wins over the chosen row: with an override of 7 and a row that says 100001,
    // definition 7 is loaded.
    const int32_t other = context.OverrideStageId, own = context.mPuzzleStage ? context.mPuzzleStage->stagedataid : 0;
    if (other > 0 && context.mStage && context.mStage->stageid != other) {
        // A new Stage is made instead of changing the id in place, because mStage can point into
        // the table that Choose loaded.
        context.mStage = New<Stage>();
        context.mStage->stageid = other;
    }
    const int32_t id = other > 0 ? other : own;
    // If loading fails or there is no id, the earlier definition stays set.
    if (const auto definition = id > 0 ? co_await LoadDefinition(id) : nullptr) SetDefinition(definition);
}

Task<Shared<PuzzleStage>> Find(int32_t stageId) {
    const auto table = co_await LoadCity(StageIDHelper::ExtractionCityIDFromStageID(stageId));
    // A missing city table gives null, just like a stage that the table doesn't contain.
    co_return table ? table->GetPuzzleStage(stageId) : nullptr;
}

Task<> TellNotLoaded() {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_ERROR"),
                              LocalizeManager::GetWording("STAGEMENU_NOT_LOADED"));
}

Task<bool> Choose(int32_t stageId) {
    const int32_t city = StageIDHelper::ExtractionCityIDFromStageID(stageId);
    const Shared<StageDatas> table = co_await LoadCity(city);
    const Shared<Stage> stage = table ? table->GetStage(stageId) : nullptr;
    if (!stage || !stage->puzzlestage) co_return false;
    // Both the definition and the background come from this row, which may be the copy for the A/B
    // test.
    const Shared<PuzzleStage> row = RowOf(*stage);
    const Shared<PuzzleStageData> definition = co_await LoadDefinition(row->stagedataid);
    // Refuses stages without a board or a phase, before the player pays for them.
    if (!definition || definition->GetNewClearConditionsCount() == 0 || !co_await LoadBoard(definition->BoardID))
        co_return false;

    // The dialog before the stage shows the pieces as they look in this field.
    PuzzleObjects::ResetFieldPuzzleObjectData();
    // This is the last wait. After it the context is filled in one go, so no other task sees it
    // half changed.
    co_await PuzzleObjects::LoadFieldPuzzleObjectData(row->bgid);
    StageContext& context = GetStageContext();
    const bool isQuest = city == SubQuestCity || city == MaterialTourCity;
    context.mStage = stage;
    context.mPuzzleStage = row;
    SetDefinition(definition);
    // Only these two types are set here. The callers for events, the master quest, monsters and
    // battles overwrite the type after Choose returns, and must do so in that order.
    context.mStageType = isQuest ? StageType::Sub : StageType::Normal;
    context.mEventType = isQuest ? EventType::None : EventOfCity();
    // Clears what an earlier stage may have left, since these flags decide about price and counts.
    context.IsMasterQuestStage = context.IsNoUseHeartStage = false;
    context.RepelDataId = 0;
    context.IsSubQuestStage = isQuest;
    // Other stages leave the id of the last quest stage untouched.
    if (isQuest) context.SubQuestStageId = stageId;
    co_return true;
}

} // namespace StageLaunch
