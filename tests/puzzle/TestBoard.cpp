/*
 * Builds a playable board without the scene of the game and drives it frame by frame. The
 * constructor loads the settings and the piece tables; Draw and Load then turn a text or an asset
 * into board parameters and pass them to Begin, which completes the goals and creates the stage.
 * Swap and Tap only enter a move, so Rest has to run the frames in which it plays out. After that,
 * Faults can compare the cells with the pieces.
 */
#include "TestBoard.h"

#include "BoardFile.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/draw/Camera.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScene.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

// Used in both directions: Draw defines each letter by its tile name, and Drawing finds the letter
// by the kind of the piece. Tile and kind of an entry must therefore belong together.
constexpr struct {
    char Letter;
    const char* Tile;
    PO_KIND Kind;
} Letters[] = {
    {'w', "color_w", PO_KIND::COLOR_W}, {'g', "color_g", PO_KIND::COLOR_G},    {'b', "color_b", PO_KIND::COLOR_B},
    {'o', "color_o", PO_KIND::COLOR_O}, {'p', "color_p", PO_KIND::COLOR_P},    {'W', "horn_w", PO_KIND::HORN_W},
    {'G', "horn_g", PO_KIND::HORN_G},   {'B', "horn_b", PO_KIND::HORN_B},      {'O', "horn_o", PO_KIND::HORN_O},
    {'P', "horn_p", PO_KIND::HORN_P},   {'-', "rocket_h", PO_KIND::ROCKET_H},  {'!', "rocket_v", PO_KIND::ROCKET_V},
    {'*', "bomb", PO_KIND::BOMB},       {'%', "boomerang", PO_KIND::BOOMERANG}};

// Pads the number to six digits, so board 12 has the address BoardParamterData000012. The spelling
// is part of the address.
Text AddressOf(int32_t board) { return Format("BoardParamterData{0:D6}", board); }

// A phase exists if at least one area tile carries its number. Begin counts up from 0 with this
// and stops at the first gap.
bool IsPhaseOf(const BoardParameterData& board, int32_t phase) {
    return board.mBoardAreaTileParameters.Find([&](const auto& cell) { return cell->paramId == phase; }) != nullptr;
}

// Takes the address by value, because the coroutine may be suspended and then needs a copy of its
// own.
template <class T>
Task<Shared<T>> LoadAsset(Text address) {
    co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
}

// Turns an asynchronous load into a blocking one by letting the driver run until the task has
// ended.
template <class T>
Shared<T> Load(Driver& driver, const Text& address) {
    const Task<Shared<T>> loading = StartProcessTask(LoadAsset<T>(address));
    driver.RunUntil([&] { return !loading.IsRunning(); }, 10000);
    return *loading.Result();
}

} // namespace

TestBoard::TestBoard(Driver& driver, int32_t seed) : Stage(New<PuzzleStageData>()), m_Driver(driver) {
    Settings::Load(Folders::Package() + "/settings.ini");
    const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
    driver.RunUntil([&] { return !start.IsRunning(); }, 10000);
    // The leading colons are needed, because the member function Load hides the template of the
    // same name.
    PuzzleObjects::SetTable(::Load<PuzzleObjectDatas>(driver, "BLTIN_PuzzleObjectData"));
    // Draw fetches this table from the ResManager, so it is placed there under the same key.
    ResManager::Instance()->Replace("BLTIN_PuzzleObjectExchangeData",
                                    ::Load<PuzzleObjectExchangeDatas>(driver, "BLTIN_PuzzleObjectExchangeData"));
    PuzzleUtil::SetRandomSeed(seed);

    Stage->MoveLimit = 1000;
}

// Destroys the topmost object above the game, because after Show the game is only a part of a
// larger tree. With Game cleared, Begin creates a bare game again, so a board that shall be
// visible needs another Show.
void TestBoard::Leave() {
    Destroy(Game->GetTransform()->Root()->GetSceneObject());
    Game = nullptr;
}

void TestBoard::Show() {
    const Task<> loading = StartProcessTask(StageScene::LoadViews());
    m_Driver.RunUntil([&] { return !loading.IsRunning(); }, 10000);
    Game = Instantiate(::Load<Template>(m_Driver, "PuzzleRoot")->Root())->GetComponent<PuzzleGame>(Search::Below);
    Game->Views->InitialPuzzlePool({});
}

// Adds a line such as "w = color_w" for each known letter that the drawing doesn't define itself,
// and then reads the lines like a board file. A drawing can give a letter another meaning that
// way, but its line has to begin exactly with the letter, a space, the equals sign and a space.
void TestBoard::Draw(const Text& drawing) {
    List<Text> lines = Split(drawing.View(), "\n");
    for (const auto& known : Letters) {
        const Text letter = std::string(1, known.Letter) + " = ";
        if (!lines.Find([&](const Text& line) { return line.StartsWith(letter); })) lines.Add(letter + known.Tile);
    }
    const auto tiles = ResManager::Instance()->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
    Begin(BoardFile(lines, BoardTiles(*tiles, *GetTables().mPuzzleObjectDatas), "the drawn board").Board());
}

void TestBoard::Load(int32_t board, Nullable<int32_t> seed) {
    const Shared<TextAsset> file = ::Load<TextAsset>(m_Driver, AddressOf(board));
    // Set after loading, because a stage that was left continues to draw numbers until then.
    if (seed.HasValue()) PuzzleUtil::SetRandomSeed(seed.Value());
    Begin(ReadStageFile<BoardParameterData>(file->Content()));
}

// Loads each built-in asset whose address begins with StageData, one after the other. A board that
// several stages use gets one list with all of them.
Dict<int32_t, List<Shared<PuzzleStageData>>> TestBoard::Stages() {
    Dict<int32_t, List<Shared<PuzzleStageData>>> stages;
    using Layer = AddressablePseudo;
    List<Text> addresses = Layer::Instance()->Catalog(Layer::CatalogType::BuiltIn)->AddressMap.Keys();
    // Sorting makes the order of the stages for a board independent of the order of the map's
    // keys.
    addresses.Sort();
    for (const Text& address : addresses) {
        if (!address.StartsWith("StageData")) continue;
        const auto stage = ReadStageFile<PuzzleStageData>(::Load<TextAsset>(m_Driver, address)->Content());
        stage->Initialize();
        stages.GetOrAdd(stage->BoardID).Add(stage);
    }
    return stages;
}

bool TestBoard::Begin(const Shared<BoardParameterData>& board) {
    // CreateStage is only given the board, so the definition of the stage goes into the shared
    // context beforehand.
    GetStageContext().mPuzzleStageParData = Stage;
    // Adds a goal that is never reached to each phase without one.
    for (int32_t phase = 0; phase == 0 || IsPhaseOf(*board, phase); ++phase) {
        // Existing goals stay as they are. With two phases and one list of goals, phase 0 is
        // skipped and phase 1 gets the new goal. Phase 0 is handled even if no tile names it. The
        // goals are added to Stage itself, so they remain for later boards with the same
        // definition.
        if (phase < Stage->mNewClearConditions.Count()) continue;
        const auto never = New<PuzzleStageData::ClearConditionData>();
        never->ConditionKind = PO_CONDITION_KIND::COLOR_GRAY;
        never->NeedNum = 1000;
        Stage->mNewClearConditions.Add(New<PuzzleStageData::ConditionListWrapper>())->mClearConditions.Add(never);
    }
    // Game is already set after Show or an earlier board, and is then used again.
    if (!Game) Game = SceneObject::Create("PuzzleGame")->AddComponent<PuzzleGame>();
    const bool isPlayable = Game->Flow->CreateStage(board);
    if (const Ref<StageScene> scene = Game->GetComponent<StageScene>()) scene->PlaceBoard();
    return isPlayable;
}

PuzzleObject* TestBoard::At(int32_t x, int32_t y, PO_LAYER layer) const {
    return Game->Cells->GetPuzzleObject(x, y, layer);
}

// The field has a border of one cell on each side, which is left out: a FieldArraySizeX of 10
// gives 8 letters per row. Rows run from the highest y down to 1, and no line break follows the
// last one.
Text TestBoard::Drawing() const {
    std::string drawing;
    for (int32_t y = Game->Cells->FieldArraySizeY - 2; y > 0; --y) {
        for (int32_t x = 1; x < Game->Cells->FieldArraySizeX - 1; ++x) {
            const PuzzleObject* piece = At(x, y);
            const auto* known = std::find_if(std::begin(Letters), std::end(Letters), [&](const auto& letter) {
                return piece && letter.Kind == piece->GetKind();
            });
            // A cell without a piece becomes a dot if a piece could be placed there, and otherwise
            // a space.
            drawing += known != std::end(Letters)                       ? known->Letter
                       : piece                                          ? '?'
                       : Game->Cells->IsPlacableBG(x, y, PO_SIZE::X1Y1) ? '.'
                                                                        : ' ';
        }
        drawing += y > 1 ? "\n" : "";
    }
    return drawing;
}

// Goes from the cell to coordinates on the board, from there through the parent of the pieces to
// the world, and through the camera to the screen.
Vector2 TestBoard::OnScreen(Vector2 cell) const {
    const Vector3 at = Game->Cells->GetDefaultCoords(PO_SIZE::X1Y1, cell);
    return Vector2(Game->Views->mCamera->WorldToScreen(
        Game->Views->mPuzzleObjectParent->GetTransform()->ToWorld({at.x, at.y, 0})));
}

// True means only that the swipe was handed over, not that it led to a match. Call Rest before
// looking at the result.
bool TestBoard::Swap(Vector2Int cell, Vector2Int step) {
    PuzzleObject* piece = At(cell.x, cell.y);
    if (!piece || !Game->Input->HasInput(piece)) return false;
    Game->Input->SwipePuzzleObject(piece, step.x, step.y);
    return true;
}

bool TestBoard::Tap(Vector2Int cell) {
    PuzzleObject* piece = At(cell.x, cell.y);
    if (!piece || !Game->Input->HasInput(piece)) return false;
    Game->Input->OnClickPuzzleObject(piece);
    return true;
}

// The board may rest before it accepts input again. Displays that are closing delay the next move, too.
bool TestBoard::IsHeldUp() const {
    // After a win or a loss nothing is held up, or else Rest could wait for input that doesn't
    // come back.
    if (Game->Goals->CheckWin() || Game->Goals->CheckLose()) return false;
    if (Game->Flow->mState == StageFlow::STATE::RIRERIRERUSH_TURN_WAIT) return !Game->Input->HasInput(nullptr);
    return Game->Flow->mState == StageFlow::STATE::NORMAL &&
           (Game->Input->mInputSpanTime > 0 || !Game->Hud->IsComboGaugeHidden() || Game->Hud->IsBusy() ||
            Game->Cells->mPObjList.Find([](const PuzzleObject* piece) { return piece->IsNoClickTimerExist(); }));
}

// Runs at least one frame, so a move entered just before gets the chance to start. Calm frames
// must follow each other directly, as any unrest sets the count back to 0; how many are needed is
// asked anew each time, because a rush may begin or end meanwhile. With frames = 2, two frames run
// and the third round throws.
void TestBoard::Rest(int frames) {
    constexpr int32_t RushCalm = 6; // during a rush, matches are only searched after the pieces have come to rest
    int32_t calm = 0;
    do {
        if (frames-- == 0)
            ThrowError(ErrorKind::State, "The board doesn't come to rest:\n" + Game->Tick->WhatHoldsUp());
        m_Driver.Frames();
        calm = Game->Flow->IsAtRest() && !IsHeldUp() ? calm + 1 : 0;
    } while (calm < (Game->Combos->IsRireRireRush() ? RushCalm : 1));
}

// Checks in both directions: each occupied cell must belong to a listed piece that covers it, and
// each listed piece must own its cells and be seen where it lies. Resting pieces must also have no
// unfinished business. Each finding adds a line.
Text TestBoard::Faults() const {
    Text faults = "";
    const BoardCells& cells = *Game->Cells;
    const auto name = [](const PuzzleObject* piece) {
        return Format("{0} of {1}, {2}", EnumName(piece->GetKind()), piece->mBoardPos.x, piece->mBoardPos.y);
    };
    for (int32_t layer = 0; layer < BoardCells::Layers; ++layer)
        for (int32_t x = 0; x < cells.FieldArraySizeX; ++x)
            for (int32_t y = 0; y < cells.FieldArraySizeY; ++y) {
                PuzzleObject* piece = At(x, y, static_cast<PO_LAYER>(layer));
                if (!piece) continue;
                const Vector2Int size = piece->Data().Size(), from = piece->mBoardPos;
                // mBoardPos is the lower left cell of a piece. One of 2 by 2 cells at 3, 1 may
                // fill columns 3 and 4, so finding it in column 5 is a fault.
                if (x < from.x || y < from.y || x >= from.x + size.x || y >= from.y + size.y)
                    faults += Format("{0} lies at {1}, {2} too\n", name(piece), x, y);
                if (piece->mLayer != static_cast<PO_LAYER>(layer)) faults += name(piece) + " lies on another layer\n";
                if (!cells.mPObjList.Contains(piece)) faults += name(piece) + " has gone but keeps its cell\n";
            }
    for (PuzzleObject* piece : cells.mPObjList) {
        if (piece->mKeepHide || piece->mGimmick.IsLeaving) continue; // the piece is in the air or leaving the board
        const Vector2Int size = piece->Data().Size();
        for (int32_t i = 0; i < size.x * size.y; ++i) {
            // Counts through the cells row by row: for a width of 2, i = 2 is the cell above the
            // lower left one, and i = 3 the one to its right.
            const Vector2Int at = piece->mBoardPos + Vector2Int(i % size.x, i / size.x);
            if (cells.GetPuzzleObject(at, piece->mLayer) != piece)
                faults += Format("{0} doesn't lie at {1}, {2}\n", name(piece), at.x, at.y);
        }
        const Vector3 place = cells.GetDefaultCoords(piece->Data().mSize, Vector2(piece->mBoardPos));
        if (Distance(Vector2(place), Vector2(piece->localPosition)) > 1e-3f)
            faults += Format("{0} is seen at {1}, {2}\n", name(piece), piece->localPosition.x, piece->localPosition.y);
        // The checks below apply only to a piece that stays; one in motion may rightly be reserved
        // or have hits to come.
        if (!piece->IsStay()) continue;
        if (piece->mMatchID != 0) faults += name(piece) + " is reserved for a match\n";
        if (piece->IsCrushing()) faults += name(piece) + " takes itself for crushed\n";
        if (!piece->mIsMovable && piece->Data().isMovable && !piece->mCoverd) faults += name(piece) + " can't move\n";
        if (!piece->mAddtiveCrushInfos.IsEmpty()) faults += name(piece) + " has hits to come\n";
        if (piece->mLayer == PO_LAYER::NORMAL && piece->Data().mSize == PO_SIZE::X1Y1) {
            // Compares what the piece says about being captured with what lies over it. Only one
            // cell is looked up, which is why larger pieces are left out. If several layers hold
            // it, the last one in the list is named.
            PO_KIND holder = PO_KIND::NONE;
            for (const PO_LAYER layer : {PO_LAYER::OVERLAY, PO_LAYER::OVERLAY2, PO_LAYER::SPECIAL})
                if (const PuzzleObject* over = cells.GetPuzzleObject(piece->mBoardPos, layer); over && over->IsCapture)
                    holder = over->GetKind();
            if ((holder != PO_KIND::NONE) != piece->IsCaptured())
                faults += Format("{0} is held by {1}, and {2} lies over it\n", name(piece),
                                 EnumName(piece->mCapturedKind), EnumName(holder));
        }
        if (piece->mLayer != PO_LAYER::NORMAL || !piece->Data().isMovable || !piece->mIsMovable) continue;
        if (Game->Combos->IsRireRireRush()) continue; // nothing falls until the rush is over
        FallSearch::Moves moves;
        Game->Falls->SearchMoveTargetOne(piece->mBoardPos, piece, piece->Data().isCollectable, piece->Data().mSize,
                                         moves, false);
        if (!moves.IsEmpty()) faults += name(piece) + " hangs in the air\n";
    }
    if (Game->Flow->mState != StageFlow::STATE::NORMAL) return faults;
    Game->Matches->ClearMarks();
    for (PuzzleObject* piece : cells.mPObjList) {
        // The check for a match may change this flag, so it is put back afterwards. Looking for
        // faults must not alter how the board plays on.
        const bool isRequested = piece->mMatchCheckRequest;
        if (Game->Matches->CheckPOMatch(piece, {})) faults += name(piece) + " matches but stays\n";
        piece->mMatchCheckRequest = isRequested;
    }
    return faults;
}
