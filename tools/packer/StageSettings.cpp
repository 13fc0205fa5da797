/*
 * Maps the first word of a setting line to a small reader function, which takes the remaining
 * words and stores them in the stage's definition or in its PuzzleStage. ReadStageSetting finds
 * the reader in Settings, calls it and then refuses leftover words, so the readers needn't check
 * for the end themselves. Readers of lists append, hence two lines with the same name add up,
 * while a single number is overwritten by the later line.
 */
#include "StageSettings.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"

using namespace Define::Puzzle;

namespace {

using Definition = PuzzleStageData;

// Groups are numbered from 1 without gaps, so asking for a higher one also creates those before
// it. With an empty list, group 3 adds the Ids 1, 2 and 3 and returns the entry at index 2. Later
// lines for group 1 or 2 then find their entries already there.
Definition::SPSpawnDataGroup& GroupOf(Words& line, Definition& to) {
    const int32_t number = line.Number("group");
    if (number < 1 || number > 9) line.Refuse("groups are 1 to 9");
    while (to.mSPSpawnDataGroups.Count() < number) {
        const auto group = to.mSPSpawnDataGroups.Add(New<Definition::SPSpawnDataGroup>());
        group->Id = to.mSPSpawnDataGroups.Count();
    }
    return *to.mSPSpawnDataGroups[number - 1];
}

// The options may come in any order. "keep" and "every" also choose how the piece spawns, so the
// later of the two wins, while "weight" leaves that choice alone.
void ReadSpawn(Words& line, Definition& to, PuzzleStage&) {
    const auto entry = GroupOf(line, to).SPSpawnDatas.Add(New<Definition::SPSpawnData>());
    entry->Kind = line.Name<PO_KIND>("piece");
    // Starting from 0 lets the check at the end notice that a piece spawning by ratio was given no
    // weight.
    entry->SpawnRatio = entry->SpawnScore = 0;
    while (!line.IsAtEnd()) {
        if (line.Skip("weight")) {
            entry->SpawnRatio = line.Number("weight");
        } else if (line.Skip("keep")) {
            entry->SpawnKind = PO_SPAWN_KIND::LIMIT;
            entry->ExistMaxNum = line.Number("number to keep");
        } else if (line.Skip("every")) {
            entry->SpawnKind = PO_SPAWN_KIND::SCORE;
            entry->SpawnScore = line.Number("score");
            // A larger limit from an earlier "most" stays: "most 3 every 500" keeps 3. In "every
            // 500 most 3" the 3 replaces this 1.
            entry->ExistMaxNum = std::max(entry->ExistMaxNum, 1); // with a limit of 0 none would appear
        } else if (line.Skip("most")) {
            entry->ExistMaxNum = line.Number("number at once");
        } else if (line.Skip("total")) {
            entry->SpawnMaxNum = line.Number("number in all");
        } else {
            line.Refuse("what is " + line.Next("word").Str() + "?");
        }
    }
    // Has to wait for the end of the line, since a "keep" or "every" anywhere on it makes a weight
    // unnecessary.
    if (entry->SpawnKind == PO_SPAWN_KIND::RATIO && entry->SpawnRatio <= 0) line.Refuse("such a piece never comes");
}

Vector2Int ReadRange(Words& line) {
    const int32_t lowest = line.Number("lowest number");
    return {lowest, line.Number("highest number")};
}

// Of these settings, this one makes the stage a monster battle. "turns" and "power" fill in their
// ranges but leave the quest kind as it is.
void ReadMonster(Words& line, Definition& to, PuzzleStage&) {
    to.mQuestKind = Definition::eQuestKind::MONSTER_BATTLE;
    to.mMonsterKind = line.Number("monster");
    to.mMonsterAttackKind = line.Name<PO_KIND>("attack");
}

void ReadTurns(Words& line, Definition& to, PuzzleStage&) {
    to.mMonsterAttackTurnRange = ReadRange(line);
    to.mMonsterAttackInitialTurn = line.Number("first turn");
}

void ReadReward(Words& line, Definition&, PuzzleStage& stage) {
    const auto reward = stage.rewarddatas.Add(New<PuzzleStage::RewardData>());
    reward->itemid = line.Number("item");
    reward->itemvalue = line.Number("number");
    // Without "or" the two fields for the substitute keep their initial values. Another word at
    // this place stays unread, and ReadStageSetting refuses it.
    if (!line.Skip("or")) return;
    reward->insteaditemid = line.Number("item");
    reward->insteaditemvalue = line.Number("number");
}

void ReadMaterial(Words& line, Definition&, PuzzleStage& stage) {
    const auto material = stage.materialdatas.Add(New<PuzzleStage::MaterialData>());
    material->itemid = line.Number("item");
    material->itemratio = line.Number("number in a million");
}

void ReadColors(Words& line, Definition& to, PuzzleStage&) {
    to.IsColorSpecified = true;
    while (!line.IsAtEnd()) to.ColorSpecifiedList.Add(line.Name<PO_KIND>("colour"));
    // Replaces the number of colours from the stage's line: three kinds here give 3, whatever that
    // line said. Settings must therefore be applied after that line has been read.
    to.Colornum = to.ColorSpecifiedList.Count();
}

void ReadLook(Words& line, Definition& to, PuzzleStage&) {
    const auto look = to.mChangePieceDataList.Add(New<Definition::ChangePieceData>());
    look->Kind = line.Name<PO_KIND>("piece");
    look->SpriteName = line.Next("picture");
}

void ReadPie(Words& line, Definition& to, PuzzleStage&) {
    const auto pie = to.mPieCondition.Add(New<Definition::PieCondition>());
    pie->mIdentifer = line.Number("pie");
    while (!line.IsAtEnd()) pie->mColorKind.Add(line.Name<Definition::ePieColorKind>("colour"));
}

void ReadMusic(Words& line, Definition& to, PuzzleStage&) {
    to.mCustomBackgroundMusicUse = true;
    while (!line.IsAtEnd()) to.mBackgroundMusicKey.Add(line.Number("music"));
}

template <auto Member>
void ReadFlag(Words&, Definition& to, PuzzleStage&) {
    to.*Member = true;
}

// Reads a number into a member of the definition or of the stage.
template <auto Member>
void ReadNumber(Words& line, Definition& to, PuzzleStage& stage) {
    // Decided at compile time: a pointer to a member of the definition is applied to the
    // definition, and one that doesn't fit there to the stage. StageID takes the first way, bgid
    // the second.
    if constexpr (requires { to.*Member; }) to.*Member = line.Number("number");
    else stage.*Member = line.Number("number");
}

// The value is a template argument because the table holds plain function pointers, which can't
// carry data. "plain" sets showreward to 0, where StagesFile::Add had put 1.
template <auto Member, int32_t Value>
void ReadSwitch(Words&, Definition&, PuzzleStage& stage) {
    stage.*Member = Value;
}

// A new setting needs just an entry here. Lambdas fit as long as they capture nothing, since only
// then do they convert to the function pointer.
constexpr struct {
    const char* Name;
    void (*Read)(Words& line, Definition& to, PuzzleStage& stage);
} Settings[] = {
    {"number", ReadNumber<&Definition::StageID>},
    {"colours", ReadColors},
    {"shifted", ReadFlag<&Definition::IsRandomColorChange>},
    {"endless", ReadFlag<&Definition::IsMoveLimitInfinity>},
    {"shared", ReadFlag<&Definition::mIsCommonConditions>},
    {"rush", ReadNumber<&Definition::m_RireRireRushComboNum>},
    {"scores",
     [](Words& line, Definition& to, PuzzleStage&) {
         for (int32_t* score : {&to.mScoreThrStar1, &to.mScoreThrStar2, &to.mScoreThrStar3})
             *score = line.Number("score");
     }},
    {"spawn", ReadSpawn},
    {"box", [](Words& line, Definition& to, PuzzleStage&) { GroupOf(line, to).IsUseGenerator = true; }},
    {"look", ReadLook},
    {"pie", ReadPie},
    {"monster", ReadMonster},
    {"turns", ReadTurns},
    {"power", [](Words& line, Definition& to, PuzzleStage&) { to.mMonsterAttackPowerRange = ReadRange(line); }},
    {"music", ReadMusic},
    {"reward", ReadReward},
    {"material", ReadMaterial},
    {"companions", ReadNumber<&PuzzleStage::mewkinlotterygroup>},
    {"items", ReadNumber<&PuzzleStage::itemlotterygroup>},
    {"jewels", ReadNumber<&PuzzleStage::rewardjewel>},
    {"background", ReadNumber<&PuzzleStage::bgid>},
    {"camera", ReadNumber<&PuzzleStage::capturecameraid>},
    {"buttons", ReadNumber<&PuzzleStage::winscreentype>},
    {"more", ReadNumber<&PuzzleStage::offsetturnnum>},
    {"master", ReadNumber<&PuzzleStage::offsetturnnummaster>},
    {"plain", ReadSwitch<&PuzzleStage::showreward, 0>},
    {"home", ReadSwitch<&PuzzleStage::masterquestexclusion, 1>},
};

} // namespace

// The line is taken by value, so reading uses up a copy. StagesFile relies on this when it applies
// the same default line to many stages.
void ReadStageSetting(Words line, PuzzleStageData& definition, PuzzleStage& stage) {
    const Text name = line.Next("setting");
    for (const auto& setting : Settings) {
        if (name != setting.Name) continue;
        setting.Read(line, definition, stage);
        // "camera 2 3" stops here: the reader has taken the 2, and the 3 is left over.
        if (!line.IsAtEnd()) line.Refuse("what is " + line.Next("word").Str() + "?");
        return;
    }
    line.Refuse("there is no setting " + name.Str());
}
