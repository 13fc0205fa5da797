/*
 * Loads the game's own stage assets and checks that they fit together: rows of pieces, drawings
 * that become boards, goals that can be reached, lessons, monsters, fights and events. Most checks
 * follow the same chain, from a city's table to a stage row, from its stagedataid to the stage
 * definition, and from the BoardID there to the board. The tests share no state; each loads what
 * it needs through Load(), and helpers outside the fixture turn boards, event tables and piece
 * names into values that are easy to compare.
 */
#include "BoardFile.h"
#include "assets/AddressablePseudo.h"
#include "core/define/PieceKind.h"
#include "core/define/Stage.h"
#include "core/define/TutorialFlag.h"
#include "design/island/IslandData.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleObjectDatas.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/define/Tables.h"

#include <set>

namespace {

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Puzzle::PO_KIND;

// Checks the built-in stages.
struct StageContentTest : GameTest {
    StageContentTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    // Turns the asynchronous loading into a plain call, so that tests can use the asset at once.
    // The result is read only after the task has ended.
    template <class T>
    Shared<T> Load(const Text& address) {
        // The address is taken by value, so the coroutine keeps its own copy while it is
        // suspended.
        const auto load = [](Text address) -> Task<Shared<T>> {
            co_await AddressablePseudo::Instance()->Init();
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<T>(address);
        };
        const Task<Shared<T>> running = StartProcessTask(load(address));
        RunUntil([&] { return !running.IsRunning(); }, 10000);
        return *running.Result();
    }
};

TEST_F(StageContentTest, EveryKindOfPieceHasItsRow) {
    const auto table = Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData");
    // This one stops the test, because the checks after the loop index the table by kind and would
    // read past the end of a shorter one.
    ASSERT_EQ(table->mDatas.Count(), static_cast<int>(PO_KIND::NUM));
    for (int kind = 0; kind < table->mDatas.Count(); ++kind) {
        // Other code can find a row by using the kind as its index only while the rows stand in
        // the order of the enum.
        EXPECT_EQ(static_cast<int>(table->mDatas[kind]->Kind), kind);
        EXPECT_EQ(table->mDatas[kind]->baseSprites.Count(), 3);
    }
    EXPECT_TRUE(table->mDatas[0]->baseSprites[0]);
    EXPECT_EQ(table->mDatas[static_cast<int>(PO_KIND::CLOUD_8x6)]->Size(), Vector2Int(8, 6));
}

// Returns the tiles of all cells, column by column. "-" stands for a piece of any colour.
std::string TilesOf(BoardParameterData& board, const PuzzleObjectExchangeDatas& tiles) {
    // Cells with neither a tile nor a background leave no line, so an expected text also proves
    // that nothing else lies on the board.
    std::string all;
    for (int32_t x = 0; x < board.mFieldRect.width; ++x)
        for (int32_t y = 0; y < board.mFieldRect.height; ++y) {
            const auto cell = board.GetTileObject(x, y, true);
            std::string names;
            // A cell can hold several tiles at once. They are joined in this fixed order, which
            // the expected texts must follow; a negative index means that the layer is empty.
            for (const int16_t index :
                 {cell->mObjectTileExchangeIndex, cell->mOverlayExchangeIndex, cell->mUnderlayExchangeIndex,
                  cell->mWarpExchangeIndex, cell->mGravityExchangeIndex})
                if (index >= 0) names += " " + tiles.mDatas[index]->TileName.Str();
            // The dash is used only if no layer gave a name. A large piece is named at one cell,
            // so the other cells it covers also show as a dash.
            if (names.empty() && board.GetTileBgObject(x, y, false)) names = " -";
            if (!names.empty()) all += Format("{0},{1}{2}\n", x, y, names).Str();
        }
    return all;
}

// The expected coordinates leave a border of one cell around the drawing, and y grows upwards. In
// the first case the lower row ".W" is y = 1 and the upper row ".#" is y = 2, so the box stands at
// 2,1 and the source of column 1 at 1,3. Column 2 gets no source, since a wall closes its top. In
// the last case the first phase is one cell wide, and with the borders the second one begins at x
// = 4.
TEST_F(StageContentTest, DrawingsBecomeBoards) {
    const auto tiles = Load<PuzzleObjectExchangeDatas>("BLTIN_PuzzleObjectExchangeData");
    const BoardTiles names(*tiles, *Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData"));
    const struct {
        const char* What;
        List<Text> Lines;
        const char* Tiles;
    } Cases[] = {
        {"new pieces come from above, but not out of a wall",
         {".#", ".W", "", "W = woodbox1 grass2"},
         "1,1 -\n1,2 -\n1,3 generater_piece_d\n2,1 woodbox1 grass2\n"},
        {"a large piece lies at its lower left cell, and leaves at the bottom",
         {" 1", "DD", "DD", "__", "", "D = doll_a_x2y2"},
         "1,0 fall_piece_d\n1,1 doll_a_x2y2\n1,2 -\n1,3 generater_piece_d\n"
         "2,0 fall_piece_d\n2,1 -\n2,2 -\n2,3 generater_piece_d_01\n"},
        {"a warp leads from one room to the other",
         {"..|1", "##|", "..| 1"},
         "1,1 -\n1,3 piece_wi1\n1,4 generater_piece_d\n2,1 piece_wo1\n2,3 -\n2,4 generater_piece_d\n"},
        {"the second phase lies beside the first one, and its pieces come from the right",
         {".", "", "then right", "", "<"},
         "1,1 -\n1,2 generater_piece_d\n4,1 gravity_cursor_l\n5,1 generater_piece_l\n"},
    };
    for (const auto& [what, lines, expected] : Cases)
        EXPECT_EQ(TilesOf(*BoardFile(lines, names, what).Board(), *tiles), expected) << what;
    // The doll covers two by two cells, but the drawing gives it a single row.
    EXPECT_ANY_THROW(BoardFile({"DD", "", "D = doll_a_x2y2"}, names, "half a doll"));
    EXPECT_ANY_THROW(BoardFile({"W", "", "W = wodbox1"}, names, "a misspelt tile"));
    // Pieces enter a wind from behind: from the right for "<" and from the left for ">". With one
    // blank between them both would need the same cell; two blanks give each its own.
    EXPECT_ANY_THROW(BoardFile({"< >"}, names, "one source for two winds"));
    EXPECT_NO_THROW(BoardFile({"<  >"}, names, "a source for each"));
}

// The pieces of each goal must be on the board, or appear through colours, spawned pieces or matches.
TEST_F(StageContentTest, EveryStageCanBeWon) {
    // The city, the side quests, the material tours, the bosses, and the stages of monsters and other events.
    List<Shared<Stage>> stages;
    // Each pair is a city and the least number of stages it must have. More stages may be added
    // without a change here.
    for (const auto& [city, count] : {std::pair(1, 200), {2, 6}, {3, 4}, {4, 1}, {5, 23}, {6, 75}}) {
        const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, city);
        const int before = stages.Count();
        stages.AddAll(StageDatas::Deserialize(Load<TextAsset>(address)->Content())->stages.Values());
        EXPECT_GE(stages.Count() - before, count);
    }
    // Boards may be shared by stages, so the set only counts the different ones. Definitions may
    // not: Add() returns false for a number seen before, and that fails the test.
    auto boards = Set<int32_t>::Empty(), definitions = Set<int32_t>::Empty();
    for (const Shared<Stage>& row : stages) {
        SCOPED_TRACE(row->stageid);
        const int32_t number = row->puzzlestage->stagedataid;
        EXPECT_TRUE(definitions.Add(number)) << number << " is another stage";
        const auto stage =
            ReadStageFile<PuzzleStageData>(Load<TextAsset>(Format("StageData{0:D6}", number))->Content());
        EXPECT_EQ(stage->StageID, number);
        const Text boardAddress = Format("BoardParamterData{0:D6}", stage->BoardID);
        const auto board = ReadStageFile<BoardParameterData>(Load<TextAsset>(boardAddress)->Content());
        boards.Add(stage->BoardID);
        EXPECT_GE(stage->MoveLimit, 10);
        // The master quest has no lessons and locks no boosters, so it must exclude lesson stages.
        const bool isLesson = TutorialUIManager::GetPuzzleTutorialId(number) != Define::TutorialFlag::Id::NONE;
        // Reads as "a lesson implies exclusion"; stages that are no lesson may have either value.
        EXPECT_TRUE(!isLesson || row->puzzlestage->masterquestexclusion == 1);

        // Starts with the pieces of the board and then gains those that appear later in play, so
        // that a goal for a spawned piece counts as reachable.
        Set<PO_KIND> pieces = board->mAppearancePOKinds;
        int32_t groups = 0;
        for (const auto& group : stage->mSPSpawnDataGroups) {
            // The ids must run 1, 2, 3 and so on in the order of the list. A gap or a swap would
            // make a generator use another group.
            EXPECT_EQ(group->Id, ++groups) << "generators know their group by its place";
            for (const auto& entry : group->SPSpawnDatas) pieces.Add(entry->Kind);
        }
        // Browned meat is on no board at the start; the machine makes it during play.
        if (pieces.Contains(PO_KIND::GRILL_MACHINE)) pieces.Add(PO_KIND::BROWNED_MEAT);
        // The Snoutles that this monster calls need an entrance.
        if (stage->mMonsterAttackKind == PO_KIND::GRAKK) EXPECT_TRUE(pieces.Contains(PO_KIND::SNOUTLE_POINT_1));
        for (int phase = 0; phase < stage->GetClearConditionsCount(); ++phase)
            for (const auto& condition : stage->GetClearConditions(phase)) {
                // Colour goals come first in the enum, and their number is the colour itself. With
                // a Colornum of 4, goals 0 to 3 can be met, while goal 4 would ask for a colour
                // that never falls.
                if (condition->ConditionKind <= PO_CONDITION_KIND::COLOR_GRAY) {
                    EXPECT_LT(static_cast<int32_t>(condition->ConditionKind), stage->Colornum);
                    EXPECT_GT(condition->NeedNum, 0);
                    continue;
                }
                if (condition->ConditionKind <= PO_CONDITION_KIND::BOMB ||
                    condition->ConditionKind == PO_CONDITION_KIND::BOOMERANG)
                    continue; // made by the player's matches
                const auto& goal = Define::Puzzle::POConditionKindTable(condition->ConditionKind);
                // Carpets have no count, they only spread.
                const auto& kinds = goal.Count.IsEmpty() ? goal.Exchange : goal.Count;
                // One of the kinds is enough, because a goal may accept several variants of a
                // piece.
                EXPECT_TRUE(kinds.Find([&](PO_KIND kind) { return pieces.Contains(kind); }))
                    << EnumName(condition->ConditionKind).View();
            }
    }
    // Counts boards, not stages, so that many stages on a few boards would not pass.
    EXPECT_GE(boards.Count(), 41);
}

// Lesson stages lock the boosters that a player may have bought for the next stage. Only the rush needs two lessons in
// a row.
TEST_F(StageContentTest, AnOrdinaryStageLiesBetweenTwoLessons) {
    constexpr int32_t EndOfRush = 15;
    const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, 1);
    const auto city = StageDatas::Deserialize(Load<TextAsset>(address)->Content());
    const auto isLesson = [&city](int32_t stage) {
        // Goes by order, so the loop below relies on the city's orders running from 1 to the
        // number of its stages without a gap.
        const int32_t number = city->GetPuzzleStage(StageIDHelper::OrderIDToStageID(1, stage))->stagedataid;
        return TutorialUIManager::GetPuzzleTutorialId(number) != Define::TutorialFlag::Id::NONE;
    };
    // Ties the constant to the data: if the rush ends elsewhere, this fails before the loop can
    // check the wrong range.
    ASSERT_TRUE(isLesson(EndOfRush));
    // Looks at neighbours, beginning with 15 and 16. Pairs inside the rush are left out.
    for (int32_t stage = EndOfRush + 1; stage <= city->stages.Count(); ++stage)
        EXPECT_FALSE(isLesson(stage - 1) && isLesson(stage)) << stage;
}

// Walks through lists and dictionaries at any depth and collects the numbers under the key
// "StageID". For {"StageID": 7, "a": [{"StageID": 8}]} it returns 7 and 8. Other plain values give
// an empty list, and repeats are kept.
List<int32_t> StagesIn(const JsonValue& value) {
    auto found = List<int32_t>::Empty();
    if (value.GetKind() == JsonValue::Kind::List)
        for (const JsonValue& item : value.Items()) found.AddAll(StagesIn(item));
    if (value.GetKind() == JsonValue::Kind::Dict)
        for (const auto& [name, member] : value.Members()) {
            if (name == "StageID") found.Add(static_cast<int32_t>(member.ToInt()));
            else found.AddAll(StagesIn(member));
        }
    return found;
}

Set<int32_t> StagesOfEvents() {
    auto stages = Set<int32_t>::Empty();
    // The tables are read as plain values instead of their own types, so a new event table needs
    // no code here as long as its file name and its key follow the others.
    for (const Text& table : Files::FindFiles(Folders::Package() + "/../baked/tables_new", "Event*.bytes"))
        for (const int32_t stage : StagesIn(MessagePack::Read<JsonValue>(Files::Read(table)))) stages.Add(stage);
    return stages;
}

// Returns the name of a piece without its level, colour, direction and size.
std::string NameOf(PO_KIND kind) {
    std::string name = EnumName(kind).Str();
    // Cuts at the first digit. Without one, find_first_of() returns the largest number and min()
    // keeps the whole name.
    name.resize(std::min(name.size(), name.find_first_of("0123456789")));
    const auto cut = [&name](std::string_view end) {
        if (name.ends_with(end)) name.resize(name.size() - end.size());
    };
    // CLOUD_8x6 is "CLOUD_" by now and becomes "CLOUD".
    for (const char* size : {"_X", "_"}) cut(size);
    if (name.starts_with("DOLL")) return name; // the dolls are three different pieces
    // Each ending is tried once, in this order, so the order matters for names with two of them:
    // PIPE_L_D would become PIPE, but PIPE_D_L only PIPE_D.
    for (const char* end : {"_RANDOM", "_GRAY", "_W", "_G", "_B", "_O", "_P", "_R", "_H", "_V", "_U", "_D", "_L"})
        cut(end);
    return name;
}

// Each piece, monster and fight that the game contains must occur in some stage.
TEST_F(StageContentTest, AllPiecesMonstersAndFightsAreMetOnTheWay) {
    // These pieces are created by others during a stage, or exist only as names.
    const std::set<std::string> others = {
        "HORN",         "BOOMERANG",  "FIRE",         "DEADLEAVES_BG",  "CHARCOAL",      "PARALYSIS",
        "BURROWLET",    "ORE_ATK",    "BROWNED_MEAT", "PCBOX",          "TICKET",        "DARUMA",
        "SPRING_WATER", "THROW_ROCK", "SHARD_FALL",   "INFERNO_BREATH", "GLACIAL_SHARD", "MEGA_BREATH"};
    std::set<std::string> met;
    auto monsters = Set<int32_t>::Empty(), fights = Set<int32_t>::Empty();
    // Notes what one stage shows: the pieces of its board, those it spawns and, for a battle, the
    // monster and its attack. Other quests return early, so their monster fields do not count.
    const auto look = [&](int32_t number) {
        const auto stage =
            ReadStageFile<PuzzleStageData>(Load<TextAsset>(Format("StageData{0:D6}", number))->Content());
        const Text address = Format("BoardParamterData{0:D6}", stage->BoardID);
        const auto board = ReadStageFile<BoardParameterData>(Load<TextAsset>(address)->Content());
        for (const PO_KIND kind : board->mAppearancePOKinds) met.insert(NameOf(kind));
        for (const auto& group : stage->mSPSpawnDataGroups)
            for (const auto& entry : group->SPSpawnDatas) met.insert(NameOf(entry->Kind));
        if (stage->mQuestKind != PuzzleStageData::eQuestKind::MONSTER_BATTLE) return;
        met.insert(NameOf(stage->mMonsterAttackKind));
        monsters.Add(stage->mMonsterKind);
    };

    // From city 5 on, a stage counts only if an event table names it, since it could not be
    // reached otherwise.
    constexpr int32_t FirstOfEvents = 5;
    const Set<int32_t> ofEvents = StagesOfEvents();
    for (int32_t city = 1; city <= 6; ++city) {
        const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, city);
        const auto table = StageDatas::Deserialize(Load<TextAsset>(address)->Content());
        for (const auto& [id, stage] : table->stages)
            if (city < FirstOfEvents || ofEvents.Contains(id)) look(stage->puzzlestage->stagedataid);
    }
    const auto island = IslandData::Deserialize(Load<TextAsset>("BLTIN_Island000")->Content());
    // The parameter of such a step is the id of the fight, which is compared with the keys of the
    // fight table below.
    for (const auto& step : island->GetEventProgressDataList(IslandData::eProgressType::RepelQuest))
        fights.Add(step->FindEvent(IslandData::eProgressType::RepelQuest)->param);
    // Stages of fights are looked at as well, because a monster or piece may occur nowhere else.
    const auto rows = MessagePack::Read<RepelStageDatas>(Load<TextAsset>("BLTIN_RepelStageData")->Content());
    for (const auto& [id, fight] : rows.datas) {
        EXPECT_TRUE(fights.Contains(id)) << "no step of the island begins the fight " << id;
        look(fight->puzzleStageId);
    }

    const auto known = MessagePack::Read<MonsterDatas>(Load<TextAsset>("BLTIN_MonsterData")->Content());
    for (const int32_t monster : known.datas.Keys()) EXPECT_TRUE(monsters.Contains(monster)) << "monster " << monster;
    for (const auto& piece : Load<PuzzleObjectDatas>("BLTIN_PuzzleObjectData")->mDatas)
        if (piece->isValidData)
            EXPECT_NE(met.contains(NameOf(piece->Kind)), others.contains(NameOf(piece->Kind)))
                << EnumName(piece->Kind).View();
}

TEST_F(StageContentTest, EventsPlayStagesThatExist) {
    auto known = Set<int32_t>::Empty();
    for (const int32_t city : {1, 5, 6}) {
        const Text address = Format(StageDatas::BLTIN_ADDRESS_FORMAT, city);
        const auto table = StageDatas::Deserialize(Load<TextAsset>(address)->Content());
        for (const int32_t stage : table->stages.Keys()) known.Add(stage);
    }
    const Set<int32_t> ofEvents = StagesOfEvents();
    // Without this, a search that finds no files would let the loop below pass with nothing to
    // check.
    EXPECT_GT(ofEvents.Count(), 50);
    for (const int32_t stage : ofEvents) EXPECT_TRUE(known.Contains(stage)) << stage;
}

} // namespace
