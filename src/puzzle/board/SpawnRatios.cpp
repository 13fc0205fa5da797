/*
 * Builds weighted tables of piece kinds from the stage data and draws kinds from them.
 * InitSPSpawnPORatio gives the groups to Refill, fills the colour table, and copies it to the
 * start of each group's table before the group's other kinds. The colours therefore have the same
 * row numbers in each table, and UpdateAdjustedRatio relies on that. It compares Refill's spawn
 * counts with a saved copy and rewrites the adjusted weights, which Draw and DrawColor read.
 */
#include "puzzle/board/SpawnRatios.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Refill.h"
#include "puzzle/define/Tables.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/LoseStreakAssist.h"
#include "puzzle/stage/StageFlow.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

constexpr int32_t AllColors = 6;

// Chooses a kind by its weight; random is between 0 and 1. Adjusted weights may be negative.
PO_KIND DrawFrom(const List<PO_KIND>& kinds, const List<float>& weights, float random, const List<PO_KIND>& ignored) {
    // Ignored kinds are skipped in both loops, so that the total fits the running sum. With
    // weights 100 and 300 and random 0.5, value is 200; the sums are 100 and 400, so the second
    // kind is drawn. While the total isn't negative, a row with a negative weight can't be drawn,
    // because it only lowers the sum.
    float total = 0;
    const auto isIgnored = [&](int32_t i) { return ignored.Contains(kinds[i]); };
    PO_KIND first = PO_KIND::NONE;
    for (int32_t i = 0; i < kinds.Count(); ++i) {
        if (isIgnored(i)) continue;
        if (first == PO_KIND::NONE) first = kinds[i];
        total += weights[i];
    }
    const float value = total * random;
    float sum = 0;
    for (int32_t i = 0; i < kinds.Count(); ++i) {
        if (isIgnored(i)) continue;
        sum += weights[i];
        if (sum >= value) return kinds[i];
    }
    // Reached if rounding keeps the sum below value, or if no kind is left to choose from; the
    // latter gives COLOR_W.
    return first == PO_KIND::NONE ? PO_KIND::COLOR_W : first;
}

} // namespace

void SpawnRatios::Table::Add(PO_KIND kind, float weight) {
    Kinds.Add(kind);
    Weights.Add(weight);
    Adjusted.Add(weight);
}

// SetGroups comes before the tables are built, because SpawnedInGroup is asked below. A stage
// without groups gets an empty one, so that index 0, the fallback of GroupIndex, exists.
void SpawnRatios::InitSPSpawnPORatio() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return;
    if (stage->mSPSpawnDataGroups.IsEmpty()) stage->mSPSpawnDataGroups.Add(New<PuzzleStageData::SPSpawnDataGroup>());
    mPG.Spawns->SetGroups(stage->mSPSpawnDataGroups);

    List<PO_KIND> colors = List<PO_KIND>::Empty();
    // A specified entry that isn't a colour is replaced by the kind with the number i. With
    // Colornum 4 and two specified colours, rows 2 and 3 get the kinds 2 and 3.
    for (int32_t i = 0; i < std::clamp(stage->Colornum, 1, AllColors); ++i) {
        const bool isGiven = stage->IsColorSpecified && i < stage->ColorSpecifiedList.Count();
        const PO_KIND color = isGiven ? stage->ColorSpecifiedList[i] : static_cast<PO_KIND>(i);
        colors.Add(PuzzleUtil::IsColorPOKind(color) ? color : static_cast<PO_KIND>(i));
    }
    bool isReset = true;
    const List<float> weights = LoseStreakAssist::ColorWeights(mPG, colors, isReset);
    m_Colors = {};
    for (int32_t i = 0; i < colors.Count(); ++i) m_Colors.Add(colors[i], weights[i]);

    m_Groups = List<Table>::Empty();
    for (int32_t i = 0; i < stage->mSPSpawnDataGroups.Count(); ++i) {
        Table& table = m_Groups.Add(m_Colors);
        for (const auto& entry : stage->mSPSpawnDataGroups[i]->SPSpawnDatas) {
            if (entry->SpawnKind != PO_SPAWN_KIND::RATIO || entry->SpawnRatio <= 0) continue;
            // A maximum of 0 means no limit. A kind that has reached its maximum in this group is
            // left out when the tables are built again.
            if (entry->SpawnMaxNum == 0 || mPG.Spawns->SpawnedInGroup(i, entry->Kind) < entry->SpawnMaxNum)
                table.Add(entry->Kind, static_cast<float>(entry->SpawnRatio));
        }
    }
    UpdateAdjustedRatio(isReset);
}

// Counts only the pieces that came since the last reset. After a reset the sum is 0, so the
// adjusted weights equal the plain ones.
void SpawnRatios::UpdateAdjustedRatio(bool isResetSpawnNums) {
    const List<int32_t>& spawned = mPG.Spawns->mSpawnNums;
    if (isResetSpawnNums || m_SpawnNumsSave.IsEmpty()) m_SpawnNumsSave = spawned;
    const int32_t count = m_Colors.Kinds.Count();
    float sum = 0, mean = 0;
    for (int32_t i = 0; i < count; ++i) {
        const auto kind = static_cast<int32_t>(m_Colors.Kinds[i]);
        sum += static_cast<float>(spawned[kind] - m_SpawnNumsSave[kind]);
        mean += m_Colors.Weights[i] / static_cast<float>(count);
    }
    const auto adjust = [&](Table& table) {
        for (int32_t i = 0; i < table.Kinds.Count(); ++i) {
            table.Adjusted[i] = table.Weights[i];
            if (sum <= 10 || i >= count || mean <= 0) continue; // too few pieces for a correction
            const auto kind = static_cast<int32_t>(m_Colors.Kinds[i]);
            // With four colours of weight 100 and 20 pieces so far, a colour that came twice has a
            // share of 0.4 and gets (1 + 0.6) * 100 = 160. One that came 12 times has 2.4 and gets
            // -40. Corrected colours are on a scale around 100, while the other kinds keep their
            // plain weights.
            const float share =
                static_cast<float>(spawned[kind] - m_SpawnNumsSave[kind]) / sum * static_cast<float>(count);
            const float wanted = table.Weights[i] / mean;
            table.Adjusted[i] = (wanted + (wanted - share)) * 100;
        }
    };
    adjust(m_Colors);
    for (Table& table : m_Groups) adjust(table);
}

// Colours are refused, since removing one would shift the rows that must match m_Colors. The saved
// counts stay, so the balance goes on.
void SpawnRatios::RemovePORatio(PO_KIND kind, int32_t group) {
    if (PuzzleUtil::IsColorPOKind(kind) || group >= m_Groups.Count()) return;
    Table& table = m_Groups[group];
    const int32_t row = table.Kinds.IndexOf(kind);
    if (row < 0) return;
    table.Kinds.RemoveAt(row);
    table.Weights.RemoveAt(row);
    table.Adjusted.RemoveAt(row);
    UpdateAdjustedRatio(false);
}

// Generator groups count from 1. With three groups, 3 gives 2, while 0 and 4 both give 0.
int32_t SpawnRatios::GroupIndex(int32_t generatorGroup) const {
    return generatorGroup > 0 && generatorGroup <= m_Groups.Count() ? generatorGroup - 1 : 0;
}

PO_KIND SpawnRatios::GetRandomPOKind() {
    return DrawFrom(m_Colors.Kinds, m_Colors.Weights, PuzzleUtil::GetRandomFLOAT01(), {});
}

List<PO_KIND> SpawnRatios::GetRandomCrayonColors(int32_t num) {
    const List<PO_KIND> colors = PuzzleUtil::Shuffle(m_Colors.Kinds);
    List<PO_KIND> chosen = List<PO_KIND>::Empty();
    // Repeats the shuffled order if more are wanted than there are colours: with four colours, the
    // fifth is the first again.
    for (int32_t i = 0; i < num && !colors.IsEmpty(); ++i) chosen.Add(colors[i % colors.Count()]);
    return chosen;
}

PO_KIND SpawnRatios::GetSpawnRandomKindExchange(PO_KIND kind) {
    if (kind < PO_KIND::COLOR_JAMCOOKIE_RANDOM_1 || kind > PO_KIND::COLOR_JAMCOOKIE_RANDOM_3) return kind;
    const int32_t level = static_cast<int32_t>(kind) - static_cast<int32_t>(PO_KIND::COLOR_JAMCOOKIE_RANDOM_1) + 1;
    return ColorJamCookie(GetRandomPOKind(), level);
}

PO_KIND SpawnRatios::GetRandomColorPOKindFromBoard() const {
    const PieceList colored = mPG.Cells->GetPuzzleObjectsColor(PO_LAYER::NORMAL);
    return colored.IsEmpty() ? PO_KIND::COLOR_W : colored[PuzzleUtil::Random(0, colored.Count())]->GetKind();
}

bool SpawnRatios::IsFillColorPiece(PO_KIND kind) const { return m_Colors.Kinds.Contains(kind); }

PO_KIND SpawnRatios::DrawColor(float random) const {
    if (mPG.Flow->mClearBonusDoing)
        return BonusSpawnKindTbl[PuzzleUtil::Random(0, static_cast<int32_t>(std::size(BonusSpawnKindTbl)))];
    return DrawFrom(m_Colors.Kinds, m_Colors.Adjusted, random, {});
}

PO_KIND SpawnRatios::Draw(int32_t group, const List<PO_KIND>& ignored, float random) const {
    // The ignored kinds don't matter on this path, because only colours are drawn.
    if (mPG.Flow->mClearBonusDoing || group >= m_Groups.Count()) return DrawColor(random);
    return DrawFrom(m_Groups[group].Kinds, m_Groups[group].Adjusted, random, ignored);
}
