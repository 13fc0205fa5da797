/*
 * Reads a list of stages in one pass and builds from it the city's table and a definition for each
 * stage. The constructor holds back a stage line until its indented settings are complete, then
 * Add parses it, checks it against its board and applies the defaults followed by the stage's own
 * settings. A stage thus gets the defaults that stand above it, not later ones. WriteTables then
 * stores the results through Output.
 */
#include "StagesFile.h"

#include "BoardFile.h"
#include "Output.h"
#include "StageSettings.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"

namespace {

// Distinct from the numbers of the lesson stages, which the game knows.
constexpr int32_t NumbersOfCity = 100000;

constexpr int MostGoals = 3; // as many as the display has room for

// "City001.stages" gives 1. Any other name, or one without a readable number, gives 0, which
// stands for no city.
int32_t CityOf(const Text& path) {
    const Text name = Files::NameOf(path);
    return name.StartsWith("City") ? ParseOr<int32_t>(name.Replace("City", "").Replace(".stages", ""), 0) : 0;
}

} // namespace

StagesFile::StagesFile(const Text& path) : m_City(New<StageDatas>()) {
    m_City->version = 1;
    m_City->cityid = CityOf(path);
    m_Folder = Files::FolderOf(path);
    const BoardTiles tiles(m_Folder);
    int number = 0, chapter = 0;
    Words stage;
    Settings own = Settings::Empty();
    // A stage that is at its end means that none is waiting. This holds for the initial empty one,
    // and also after Add, which reads to the end of the line.
    const auto finish = [&] {
        if (!stage.IsAtEnd()) Add(stage, own, tiles);
        own.Clear();
    };
    for (const Text& text : Files::ReadLines(path)) {
        ++number;
        if (text.IsEmpty() || text.StartsWith("#")) continue;
        const Words line(text, path.Str() + ", line " + std::to_string(number));
        if (text.View()[0] >= '0' && text.View()[0] <= '9') {
            finish();
            stage = line;
            ++chapter;
            continue;
        }
        // Reads from a copy, because ReadStageSetting later expects the line to begin with the
        // name.
        const Text name = Words(line).Next("setting");
        if (text.StartsWith(" ")) {
            if (stage.IsAtEnd()) line.Refuse("there is no stage above");
            own.Add({name, line});
            continue;
        }
        // The waiting stage must be added before m_ForAll changes, or it would get a default that
        // stands below it.
        finish();
        stage = {};
        // Drops defaults of this name from before the last stage, but keeps those of the same
        // chapter. Two "reward" lines in a row both apply, while a "reward" after the next stage
        // replaces them both.
        m_ForAll.RemoveIf([&](const Setting& old) { return old.Name == name && old.Chapter != chapter; });
        m_ForAll.Add({name, line, chapter});
    }
    // No further line follows the last stage to set this off.
    finish();
}

void StagesFile::Add(Words& line, const Settings& own, const BoardTiles& tiles) {
    using Definition = PuzzleStageData;
    using Goal = Define::Puzzle::PO_CONDITION_KIND;
    const auto row = New<Stage>();
    row->orderid = row->displayid = m_City->stages.Count() + 1;
    row->stageid = StageIDHelper::OrderIDToStageID(m_City->cityid, row->orderid);
    PuzzleStage& puzzle = *row->puzzlestage;
    puzzle.showreward = 1;
    puzzle.rewarddatas.Clear();
    puzzle.materialdatas.Clear();

    const auto stage = m_Stages.Add(New<Definition>());
    // Stage 12 of city 1 becomes 100012. Without a city the number is 0 until the setting "number"
    // provides one, which is checked after the settings.
    stage->StageID = m_City->cityid * NumbersOfCity + (m_City->cityid ? row->orderid : 0);
    stage->BoardID = line.Number("board");
    stage->MoveLimit = line.Number("number of moves");
    stage->Colornum = line.Number("number of colours");
    stage->Difficulty = line.Name<Definition::eDifficluty>("difficulty");
    puzzle.rewardacorn = line.Number("number of acorns");
    // Runs at least once, so that a line without goals is refused for its empty phase. "WOODBOX 0
    // / DOLL_A 3" makes two phases of one goal each; the "/" ends the inner loop and is consumed
    // by it.
    do {
        const auto phase = stage->mNewClearConditions.Add(New<Definition::ConditionListWrapper>());
        while (!line.IsAtEnd() && !line.Skip("/")) {
            const auto condition = phase->mClearConditions.Add(New<Definition::ClearConditionData>());
            condition->ConditionKind = line.Name<Goal>("kind to clear");
            condition->NeedNum = line.Number("number to clear");
            if (condition->ConditionKind == Goal::COLOR_JAMCOOKIE && condition->NeedNum != 0)
                line.Refuse("jam cookies aren't counted, only all of them (0) can be a goal");
        }
        if (phase->mClearConditions.Count() > MostGoals) line.Refuse("there is room for three goals");
        if (phase->mClearConditions.IsEmpty()) line.Refuse("there is nothing to clear");
    } while (!line.IsAtEnd());

    const Text path = Files::Join(m_Folder, Format("BoardParamterData{0:D6}.board", stage->BoardID));
    if (!Files::Exists(path)) line.Refuse("there is no " + Files::NameOf(path).Str());
    const BoardFile board(Files::ReadLines(path), tiles, path);
    stage->mBoardType = board.Type();
    if (board.PhaseCount() != stage->mNewClearConditions.Count()) line.Refuse("the board has another number of phases");

    for (const Setting& setting : m_ForAll) {
        const auto isSame = [&](const Setting& other) { return other.Name == setting.Name; };
        // A default is left out entirely if the stage has a setting of that name. Applying both
        // would append to lists such as the rewards instead of replacing them.
        if (!own.Find(isSame)) ReadStageSetting(setting.Line, *stage, puzzle);
    }
    for (const Setting& setting : own) ReadStageSetting(setting.Line, *stage, puzzle);
    if (stage->StageID == 0) line.Refuse("a stage of no city needs a number");
    // Copied only now, as a "number" setting may have changed the StageID.
    puzzle.stagedataid = stage->StageID;
    m_City->AddStages(row);
}

void StagesFile::WriteTables(const Text& folder) const {
    // Stages outside of the cities get their definitions, but no table.
    if (m_City->cityid) {
        const Bytes city = StageDatas::Serialize(*m_City);
        for (const std::string_view address : {StageDatas::BLTIN_ADDRESS_FORMAT, StageDatas::ADDRESS_FORMAT})
            Output::Write(Files::Join(folder, Format(address, m_City->cityid) + ".bytes"), city);
    }
    for (const auto& stage : m_Stages) {
        Output::Write(Files::Join(folder, Format("StageData{0:D6}.bytes", stage->StageID)),
                      MakeStageFile(MessagePack::Write(*stage)));
    }
}
