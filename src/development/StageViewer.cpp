/*
 * Builds a playable stage from built-in assets. Show() finds the stage's row, loads the definition
 * and the board that it leads to, fills the stage context, and only then creates the puzzle's
 * objects. Play() repeats Show() for one stage after another, while Offer() creates no puzzle and
 * opens the dialog instead. Stage numbers are split in the same way throughout: the thousands give
 * the city and the rest the place within it.
 */
#include "development/StageViewer.h"

#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageScene.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"

namespace {

// Stage 2001 is the first of city 2. Stage 12 has no thousands and belongs to city 1.
constexpr int32_t CitySize = 1000, Cities = 6;

// Set at the start of Show(), even for stages that then can't be loaded.
Static<bool> s_IsOpen;

template <class T>
Task<Shared<T>> Load(Text address) {
    co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
}

// Loads a text asset and parses it as T. A missing file is logged here and gives null, so callers
// only have to test the result.
template <class T>
Task<Shared<T>> LoadStageFile(Text address) {
    const Shared<TextAsset> file = co_await Load<TextAsset>(address);
    if (file) co_return ReadStageFile<T>(file->Content());
    Log::Error("There is no " + address.Str());
    co_return nullptr;
}

// Returns the stage's row from the table of its city. For a stage without a city, returns a row that contains only the
// number of the stage's definition.
Task<Shared<PuzzleStage>> FindStage(int32_t stage) {
    const int32_t city = std::max(stage / CitySize, 1);
    const auto other = New<PuzzleStage>();
    other->stagedataid = stage;
    // Numbers from 7000 on are beyond the last city: 7001 is taken as the number of a definition.
    if (city > Cities) co_return other;
    const Shared<TextAsset> table = co_await Load<TextAsset>(Format(StageDatas::BLTIN_ADDRESS_FORMAT, city));
    const int32_t id = StageIDHelper::OrderIDToStageID(city, stage % CitySize);
    // A missing table or row isn't an error: the number itself is then tried as that of a
    // definition.
    const Shared<PuzzleStage> found = table ? StageDatas::Deserialize(table->Content())->GetPuzzleStage(id) : nullptr;
    co_return found ? found : other;
}

} // namespace

bool StageViewer::IsOpen() { return s_IsOpen; }

Task<Ref<SceneObject>> StageViewer::Show(int32_t stage) {
    s_IsOpen = true;
    const Text exchange = "BLTIN_PuzzleObjectExchangeData";
    PuzzleObjects::SetTable(co_await Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData"));
    ResManager::Instance()->Replace(exchange, co_await Load<PuzzleObjectExchangeDatas>(exchange));
    const Shared<PuzzleStage> row = co_await FindStage(stage);
    co_await PuzzleObjects::LoadFieldPuzzleObjectData(row->bgid);
    // The number is padded to six digits: definition 12 is "StageData000012". It comes from the
    // row and may differ from the number of the stage.
    const auto definition = co_await LoadStageFile<PuzzleStageData>(Format("StageData{0:D6}", row->stagedataid));
    if (!definition) co_return nullptr;
    definition->Initialize();
    const auto board =
        co_await LoadStageFile<BoardParameterData>(Format("BoardParamterData{0:D6}", definition->BoardID));
    const auto root = co_await Load<Template>("PuzzleRoot");
    // No objects have been created up to here, so a failed load leaves nothing in the scene to
    // destroy.
    if (!board || !root) co_return nullptr;
    co_await StageScene::LoadViews();
    co_await StageScene::LoadSounds();

    StageContext& context = GetStageContext();
    // Filled before the root is created, so that its components can find the stage in the context
    // from their start on.
    context.mPuzzleStage = row;
    context.mPuzzleStageParData = definition;
    const Ref<SceneObject> made = Instantiate(root->Root());
    const Ref<PuzzleGame> game = made->GetComponent<PuzzleGame>(Search::Below);
    game->Views->InitialPuzzlePool({});
    // Only logged: the stage is shown nevertheless, so that the board can be looked at.
    if (!game->Flow->CreateStage(board)) Log::Error("The board has no move");
    game->Hud->BeginStage(stage);
    co_await game->GetComponent<StageScene>()->ShowBackground(row->bgid);
    game->GetComponent<StageScene>()->Tint();
    co_return made;
}

Task<> StageViewer::Play(int32_t stage) {
    // Ends when Show() returns null, such as after a win in the last stage that has a definition.
    while (const Ref<SceneObject> root = co_await Show(stage)) {
        const Ref<PuzzleGame> game = root->GetComponent<PuzzleGame>(Search::Below);
        const auto isOver = [&game] {
            // A win or defeat doesn't count until mIsAllStop is set, so the stage isn't removed
            // while the board is still moving.
            return game->Tick->mIsAllStop && (game->Goals->CheckWin() || game->Goals->CheckLose());
        };
        co_await Until([&isOver] { return isOver(); });
        co_await RealSeconds(1.5);
        // Adds 1 after a win and 0 after a defeat: 12 becomes 13 or stays 12. This must be read
        // before the root is destroyed, as the game is part of it.
        stage += game->Goals->CheckWin();
        Destroy(root);
    }
}

Task<> StageViewer::Offer(int32_t stage) {
    const int32_t id = StageIDHelper::OrderIDToStageID(std::max(stage / CitySize, 1), stage % CitySize);
    if (!co_await StageLaunch::Choose(id)) ThrowError(ErrorKind::Argument, Format("There is no stage {0}", stage));
    // Null for stages that belong to no sub-quest. For the others, the section is registered in
    // the save and in the context before the dialog opens.
    if (const auto quest = GetTables().SubQuestMasterData->GetSubQuestSetFromStageId(id)) {
        Data::User::SubQuest& quests = *Data::UserData::Instance()->mSubQuest;
        if (quest->IsTour()) quests.RegisterMaterialTourClearedInfo(quest);
        else quests.RegisterClearedInfo(quest->sectionid);
        GetStageContext().SubQuestSectionId = quest->sectionid;
        GetStageContext().SubQuestType = static_cast<int32_t>(quest->type());
    }
    // Show() isn't called on this way, so the table of puzzle objects has to be set here for the
    // dialog.
    PuzzleObjects::SetTable(co_await Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData"));
    StagePlayPopup::Open(false, {}, {});
}
