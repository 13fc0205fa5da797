#include "StagesFile.h"

#include "Output.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"

namespace {

// The words of a line, one after the other.
class Words {
public:
    Words(const Text& line, std::string place) : m_Place(std::move(place)) {
        for (const Text& word : Split(line, " ")) {
            if (!word.IsEmpty()) m_Words.Add(word);
        }
    }

    bool IsAtEnd() const { return m_Next >= m_Words.Count(); }
    int32_t Number(const char* what) {
        const Nullable<int32_t> number = Parse<int32_t>(Next(what));
        if (!number.HasValue()) Refuse(what);
        return number.Value();
    }
    template <class T>
    T Name(const char* what) {
        const Nullable<T> value = ParseEnum<T>(Next(what));
        if (!value.HasValue()) Refuse(what);
        return value.Value();
    }

private:
    Text Next(const char* what) {
        if (IsAtEnd()) ThrowError(ErrorKind::Format, m_Place + ": " + what + " is missing");
        return m_Words[m_Next++];
    }
    void Refuse(const char* what) const {
        ThrowError(ErrorKind::Format, m_Place + ": " + m_Words[m_Next - 1].Str() + " is no " + what);
    }

    List<Text> m_Words = List<Text>::Empty();
    int m_Next = 0;
    std::string m_Place;
};

Text CityOf(const Text& path) { return Files::NameOf(path).Replace("City", "").Replace(".stages", ""); }

} // namespace

StagesFile::StagesFile(const Text& path) : m_City(New<StageDatas>()) {
    m_City->version = 1;
    m_City->cityid = ParseOr<int32_t>(CityOf(path), 0);
    if (m_City->cityid <= 0) ThrowError(ErrorKind::Format, path.Str() + ": the name tells no city");
    int line = 0;
    for (const Text& text : Files::ReadLines(path)) {
        ++line;
        if (text.IsEmpty() || text.StartsWith("#")) continue;
        Words words(text, path.Str() + ", line " + std::to_string(line));

        const auto row = New<Stage>();
        row->orderid = row->displayid = m_City->stages.Count() + 1;
        row->stageid = StageIDHelper::OrderIDToStageID(m_City->cityid, row->orderid);
        const auto stage = m_Stages.Add(New<PuzzleStageData>());
        stage->StageID = row->puzzlestage->stagedataid = m_City->cityid * 1000 + row->orderid;
        stage->BoardID = words.Number("board");
        stage->MoveLimit = words.Number("number of moves");
        stage->Colornum = words.Number("number of colours");
        stage->Difficulty = words.Name<PuzzleStageData::eDifficluty>("difficulty");
        row->puzzlestage->rewardacorn = words.Number("number of acorns");
        row->puzzlestage->showreward = 1;

        const auto phase = stage->mNewClearConditions.Add(New<PuzzleStageData::ConditionListWrapper>());
        do {
            const auto condition = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
            condition->ConditionKind = words.Name<Define::Puzzle::PO_CONDITION_KIND>("kind to clear");
            condition->NeedNum = words.Number("number to clear");
        } while (!words.IsAtEnd());
        m_City->AddStages(row);
    }
}

void StagesFile::WriteTables(const Text& folder) const {
    const Bytes city = StageDatas::Serialize(*m_City);
    for (const std::string_view address : {StageDatas::BLTIN_ADDRESS_FORMAT, StageDatas::ADDRESS_FORMAT})
        Output::Write(Files::Join(folder, Format(address, m_City->cityid) + ".bytes"), city);
    for (const auto& stage : m_Stages) {
        Output::Write(Files::Join(folder, Format("StageData{0:D6}.bytes", stage->StageID)),
                      MakeStageFile(MessagePack::Write(*stage)));
    }
}
