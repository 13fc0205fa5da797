/*
 * Sends new pieces out of the generators. SetGroups takes the spawn rules of the stage, and must
 * follow Reset, which drops them. On each call, SpawnPuzzleObjects first lets ResetSpawnDatas work
 * out what each group lacks and what may not come, then goes round the generators until none sends
 * a piece. SpawnPuzzleObject chooses the kind, and Make creates the piece, counts it and draws the
 * random number for the next one, so that choices within a frame already see the pieces made
 * before.
 */
#include "puzzle/board/Refill.h"

#include "core/define/PieceKind.h"
#include "engine/frame/Time.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Motion.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

// Number of further calls without a new piece in which SpawnPuzzleObjects still reports activity.
constexpr int32_t SpawnChances = 10;
constexpr int32_t Kinds = static_cast<int32_t>(PO_KIND::NUM);

// The colours of the new pieces in the first lessons, in this order.
constexpr int8_t SpawnTable_1020[] = {0, 4, 3, 2, 3, 0, 1, 0, 2, 4, 2, 4, 2, 4, 3, 1, 0, 4, 3, 0, 2, 0, 1, 4, 3};
constexpr int8_t SpawnTable_1021[] = {2, 1, 3, 3, 2, 4, 2, 2, 1, 0, 2, 4, 1, 3, 1, 0, 0, 3, 1, 0, 3, 0, 4, 0, 2};

// Rests on the order of PO_KIND: what is declared from PCBOX1 to PCBOX3 counts as a box.
bool IsPresentBox(PO_KIND kind) { return kind >= PO_KIND::PCBOX1 && kind <= PO_KIND::PCBOX3; }

Vector2Int SizeOf(PO_KIND kind) { return POSizeTbl[static_cast<int32_t>(PuzzleUtil::SizeOf(kind))]; }

} // namespace

// Data and Delay stay as SetGroups made them, while Requests and Ignored are rebuilt on each call
// of SpawnPuzzleObjects. Requests points to entries that Data owns.
struct Refill::Group {
    Shared<GroupData> Data;
    float Delay = 0;                       // a large piece takes some time to come out
    List<Entry*> Requests;                 // kinds that the board lacks, the largest first
    List<PO_KIND> Ignored;                 // kinds that may not come now
    Numbers Left = Numbers::OfSize(Kinds); // how many more may come, for kinds with a limit
};

Refill::Refill(PuzzleGame& game) : PuzzleConcern(game) { Reset(); }
// Defined here because Group must be complete where m_Groups is destroyed.
Refill::~Refill() = default;

void Refill::Reset() {
    mSpawnNums = Numbers::OfSize(Kinds);
    mConditionSpawnNums = Numbers::OfSize(static_cast<size_t>(PO_CONDITION_KIND::NUM));
    m_Groups.clear();
    m_SpawnNumsPerGroup.clear();
    mLastMagnetSpawnPoint = nullptr;
    spawnChanceCounter = SpawnTableIndex = 0;
    SpawnTableIndexes = {};
    // Resets the definition, since it may have been used for an earlier play.
    if (const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData)
        for (const auto& group : stage->mSPSpawnDataGroups)
            for (const auto& entry : group->SPSpawnDatas) entry->ScoreSpawnNum = 0;
}

// Delay follows the tallest kind in the group: a height of 2 gives 0.1 + 0.15 = 0.25, a height of
// 3 gives 0.35, and a group with only flat pieces keeps 0.
void Refill::SetGroups(const List<Shared<GroupData>>& groups) {
    m_Groups.clear();
    for (const Shared<GroupData>& data : groups) {
        Group& group = m_Groups.emplace_back();
        group.Data = data;
        for (const auto& entry : data->SPSpawnDatas)
            if (const int32_t height = SizeOf(entry->Kind).y; height >= 2)
                group.Delay = std::max(group.Delay, static_cast<float>(height - 1) * 0.1f + 0.15f);
    }
    // Only ever grows, so the numbers counted so far survive when groups are set again within a
    // stage.
    m_SpawnNumsPerGroup.resize(std::max(m_SpawnNumsPerGroup.size(), m_Groups.size()), Numbers::OfSize(Kinds));
}

// The number serves twice: its whole part selects the first generator, and divided by 10000 it
// decides the draw of the kind.
void Refill::InitSpawnRandom() { mSpawnExternalRandom = PuzzleUtil::Random(0.0f, 10000.0f); }

int32_t Refill::SpawnedInGroup(int32_t group, PO_KIND kind) const {
    return static_cast<size_t>(group) < m_SpawnNumsPerGroup.size()
               ? m_SpawnNumsPerGroup[static_cast<size_t>(group)][static_cast<int32_t>(kind)]
               : 0;
}

int32_t Refill::GetGeneratorGroupId(Vector2Int pos) const {
    const PuzzleBgObject* cell = mPG.Cells->GetBgObject(pos.x, pos.y);
    return cell && cell->mKind == BG_KIND::SPAWNPOINT ? cell->mGeneratorGroupId : 0;
}

// Counts a piece by its cell, in the same three lists as Make. A cell that is no spawn point falls
// under generator group 0.
void Refill::CountSpawn(PO_KIND kind, Vector2Int pos) {
    ++mSpawnNums[static_cast<int32_t>(kind)];
    const auto group = static_cast<size_t>(mPG.Ratios->GroupIndex(GetGeneratorGroupId(pos)));
    if (group < m_SpawnNumsPerGroup.size()) ++m_SpawnNumsPerGroup[group][static_cast<int32_t>(kind)];
    ++mConditionSpawnNums[static_cast<int32_t>(PuzzleUtil::GetPOConditionKind(kind))];
}

bool Refill::SpawnPuzzleObjects(float deltatime) {
    const List<PuzzleBgObject*>& points = mPG.Cells->mSpawnPoints;
    // Kept so that a frame without a new piece can put the generator back as it was.
    const Xorshift before = PuzzleUtil::RandomGenerator();
    ResetSpawnDatas();
    bool isActive = false;
    // The random number for the next piece also decides at which generator to start, so that a stage can be replayed
    // exactly.
    const int32_t start = points.IsEmpty() ? 0 : static_cast<int32_t>(mSpawnExternalRandom) % points.Count();
    // Goes round again as long as any generator sent a piece, so one without a delay can send
    // several in a frame.
    for (bool spawned = !points.IsEmpty(); spawned;) {
        spawned = false;
        for (int32_t i = 0; i < points.Count(); ++i) {
            PuzzleBgObject& point = *points[(start + i) % points.Count()];
            point.mGeneratorDelatTime -= deltatime;
            // A generator that still waits counts as activity. In later rounds deltatime is 0, so
            // one that has just got a delay stays here until a later frame.
            if (point.mGeneratorDelatTime > 0) {
                isActive = true;
                continue;
            }
            point.mGeneratorDelatTime = 0;
            if (!SpawnPuzzleObject(point)) continue;
            spawned = isActive = true;
            spawnChanceCounter = SpawnChances;
            point.mGeneratorDelatTime = GetSpawnDelayTime(point);
        }
        deltatime = 0; // counts only once for each frame
    }
    if (isActive) return true;
    // A frame without a new piece must not use up random numbers, since the board may rest for any time.
    PuzzleUtil::RandomGenerator() = before;
    // Counts down from SpawnChances: ten calls in a row return true, the next finds 0, returns
    // false and leaves -1, where the counter stays until a piece comes.
    return spawnChanceCounter >= 0 && spawnChanceCounter-- > 0;
}

// Allows no more pieces than the goal still needs: with a limit of 5, a need of 20 and 18 crushed,
// the result is min(5, 2) = 2. It can fall to 0 or below once the goal is met, and then any number
// on the board is enough.
int32_t Refill::GetExistMaxNum(PO_KIND kind, const Entry& entry) const {
    PO_CONDITION_KIND goal{};
    if (!PuzzleUtil::GetPointablePOConditionKind(kind, goal)) return entry.ExistMaxNum;
    const int32_t needed = mPG.Goals->Needed(goal);
    if (needed == 0) return entry.ExistMaxNum;
    return std::min(entry.ExistMaxNum, needed - mPG.Score->mConditionCrushNums[static_cast<int32_t>(goal)]);
}

// Kinds that share a limit are added together, so one can't be used to get round the limit of
// another.
int32_t Refill::GetExistNum(PO_KIND kind, const Entry& entry) const {
    int32_t count = 0;
    for (const PO_KIND other : PoLimitCountSameKindTbl(kind))
        count += mPG.Counts->mPOKindNums[static_cast<int32_t>(other)];
    if (entry.Kind == PO_KIND::BLINDFOLDER) count += mPG.Gadgets->NumBlindfoldNow();
    return count;
}

void Refill::ResetSpawnDatas() {
    // The counter spaces out pieces that leave the same generator in one frame, so it starts anew
    // here.
    for (PuzzleBgObject* point : mPG.Cells->mSpawnPoints) point->mFrameSpawnCounter = 0;
    const bool isWon = mPG.Goals->CheckWin();
    constexpr int32_t BoxNeeds = 15; // number of pieces on the board before a box may come
    const bool isSparse = mPG.Counts->mPOColorNum + mPG.Counts->mPOSPKindNum < BoxNeeds;
    for (size_t g = 0; g < m_Groups.size(); ++g) {
        Group& group = m_Groups[g];
        group.Requests.Clear();
        group.Ignored.Clear();
        for (const Shared<Entry>& entry : group.Data->SPSpawnDatas) {
            const bool isLimit = entry->SpawnKind == PO_SPAWN_KIND::LIMIT;
            if (isLimit && isWon) continue;
            const PO_KIND kind = mPG.Ratios->GetSpawnRandomKindExchange(entry->Kind);
            if (!isLimit && IsPresentBox(kind)) {
                if (isSparse) group.Ignored.Add(kind);
                if (isSparse || isWon) continue;
            }
            const int32_t max = GetExistMaxNum(entry->Kind, *entry), have = GetExistNum(kind, *entry);
            if (isLimit) {
                // Uses the kind as written in the entry, since Make counts by that one, while have
                // is taken for the kind that really comes.
                const bool isSpent = entry->SpawnMaxNum > 0 &&
                                     SpawnedInGroup(static_cast<int32_t>(g), entry->Kind) >= entry->SpawnMaxNum;
                if (have >= max) continue;
                if (!isSpent) group.Requests.Add(entry.Get());
                // With a limit of 3 and one piece on the board, 2 more may come. Use counts this
                // down as pieces are made.
                if (entry->ExistMaxNum > 0) group.Left[static_cast<int32_t>(kind)] = max - have;
                continue;
            }
            if (entry->ExistMaxNum > 0) {
                if (have >= max) group.Ignored.Add(kind);
                else group.Left[static_cast<int32_t>(kind)] = max - have;
            }
            if (isWon) group.Ignored.Add(kind);
        }
        // Sorts by area, then height, then width, so that large pieces try for the free space
        // first. Of two kinds with two cells, the upright one goes before the flat one.
        group.Requests.Sort([](const Entry* a, const Entry* b) {
            const Vector2Int one = SizeOf(a->Kind), other = SizeOf(b->Kind);
            return std::tuple(-one.x * one.y, -one.y, -one.x) < std::tuple(-other.x * other.y, -other.y, -other.x);
        });
    }
}

// Applies the delay to whatever piece was made, as long as some entry of the group may still come.
// Runs after Make, so it sees the kinds that Use has just ruled out.
float Refill::GetSpawnDelayTime(const PuzzleBgObject& spawnpoint) const {
    const auto index = static_cast<size_t>(mPG.Ratios->GroupIndex(spawnpoint.mGeneratorGroupId));
    if (index >= m_Groups.size()) return 0;
    const Group& group = m_Groups[index];
    for (const Shared<Entry>& entry : group.Data->SPSpawnDatas)
        if (!group.Ignored.Contains(entry->Kind) &&
            (entry->SpawnKind != PO_SPAWN_KIND::LIMIT || group.Requests.Contains(entry.Get())))
            return group.Delay;
    return 0;
}

// Tries the choices in a fixed order and stops at the first that fits: pieces due for the score,
// then requests, then a draw from the ratios, and last a plain colour.
bool Refill::SpawnPuzzleObject(PuzzleBgObject& point) {
    const Vector2Int from = point.mBoardPos;
    if (m_Groups.empty() || mPG.Combos->IsRireRireRush() || mPG.Matches->IsExistLinkBanOverlay(from.x, from.y))
        return false;
    const int32_t index = mPG.Ratios->GroupIndex(point.mGeneratorGroupId);
    Group& group = m_Groups[static_cast<size_t>(index)];
    // All draws in this call share the number; only Make replaces it, once a piece exists.
    const float random = mSpawnExternalRandom / 10000;

    // counted is the kind named by the rules, and kind the one it is exchanged for. If there is no
    // room, nothing has changed yet and the next choice can be tried.
    const auto tryKind = [&](PO_KIND counted, bool isDrawn) {
        const PO_KIND kind = mPG.Ratios->GetSpawnRandomKindExchange(counted);
        const PO_SIZE size = PuzzleUtil::SizeOf(kind);
        const Vector2Int step = StepOf(point.mGravityDir), cells = SizeOf(kind);
        // Moves away from the generator by the piece's own size: with a step of (0, -1) and a
        // piece of 2 x 2 cells, (3, 9) leads to (3, 7).
        const Vector2Int target = from + Vector2Int(step.x * cells.x, step.y * cells.y);
        if (!mPG.Placement->IsPlacable(target.x, target.y, PO_LAYER::NORMAL, size, nullptr, false) ||
            !mPG.Cells->IsThroughOverlay(target.x, target.y, size, false))
            return false;
        Make(point, counted, kind, isDrawn, target);
        return true;
    };
    if (point.mIsBannedSpawnFall) return tryKind(mPG.Ratios->DrawColor(random), true);
    for (const Shared<Entry>& entry : group.Data->SPSpawnDatas) {
        if (!IsDueForScore(group, index, *entry) || !tryKind(entry->Kind, false)) continue;
        // Raised only once the piece exists, so a due piece that found no room stays due.
        ++entry->ScoreSpawnNum;
        return true;
    }
    for (const Entry* request : group.Requests) {
        // Checked again because requests are gathered once for each frame, and earlier pieces of
        // the same frame may have used up the number.
        const bool isSpent = request->SpawnMaxNum > 0 && SpawnedInGroup(index, request->Kind) >= request->SpawnMaxNum;
        const bool isFollowed = request->Kind == PO_KIND::FLOWER && mLastMagnetSpawnPoint == &point;
        // A generator that has just sent a flower continues with a random piece, so that the requested flowers don't
        // come all at once.
        const bool isDrawn = isSpent || isFollowed || group.Ignored.Contains(request->Kind);
        if (tryKind(isDrawn ? mPG.Ratios->Draw(index, group.Ignored, random) : request->Kind, isDrawn)) return true;
    }
    return tryKind(mPG.Ratios->Draw(index, group.Ignored, random), true) ||
           tryKind(mPG.Ratios->DrawColor(random), true); // a coloured piece fits where a large one doesn't
}

// True if the player has enough points for another piece of this kind.
bool Refill::IsDueForScore(const Group& group, int32_t index, const Entry& entry) const {
    // Each piece needs another SpawnScore points: with 1000, the first is due at 1000 and the
    // second at 2000. Left must be above 0, and ResetSpawnDatas sets it only for entries with an
    // ExistMaxNum.
    const bool isSpent = entry.SpawnMaxNum > 0 && SpawnedInGroup(index, entry.Kind) >= entry.SpawnMaxNum;
    return entry.SpawnKind == PO_SPAWN_KIND::SCORE && !isSpent && !group.Ignored.Contains(entry.Kind) &&
           group.Left[static_cast<int32_t>(entry.Kind)] > 0 &&
           mPG.PuzzleAdapter->GetScore() >= entry.SpawnScore * (entry.ScoreSpawnNum + 1);
}

// Returns the colour of the next piece in a lesson, whose board should not change unexpectedly. Each column alternates
// between two colours, and its neighbours use two others, so that new pieces don't match.
PO_KIND Refill::LessonColor(int32_t column) {
    // Column 0 gives 0, 1, 0, 1 and column 3 gives 2, 3, 2, 3. Each column has its own counter, so
    // the order in which generators act doesn't matter.
    const int32_t turn = SpawnTableIndexes[column]++;
    return static_cast<PO_KIND>(column % 2 * 2 + turn % 2);
}

PO_KIND Refill::GetFixSpawnKind(PO_KIND kind, Vector2Int from) {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage || !mPG.Lessons->IsRunning()) return kind;
    const int8_t* table = stage->StageID == 1020 ? SpawnTable_1020 : stage->StageID == 1021 ? SpawnTable_1021 : nullptr;
    // Lessons without a table replace only colours; those with one replace any kind.
    if (!table) return PuzzleUtil::IsColorPOKind(kind) ? LessonColor(from.x) : kind;
    // Serves both tables, so they must have the same length. After the last entry the chosen kind
    // is used as it is.
    if (SpawnTableIndex >= static_cast<int32_t>(std::size(SpawnTable_1020))) return kind;
    return static_cast<PO_KIND>(table[SpawnTableIndex++]);
}

// Does nothing for a kind without a limit. Otherwise all kinds that share it lose one: with 2
// left, the second piece brings it to 0, and the kind is ignored until ResetSpawnDatas clears the
// list.
void Refill::Use(Group& group, PO_KIND kind) {
    if (group.Left[static_cast<int32_t>(kind)] <= 0) return;
    for (const PO_KIND other : PoLimitCountSameKindTbl(kind)) {
        int32_t& left = group.Left[static_cast<int32_t>(other)];
        if (left > 0 && --left < 1) group.Ignored.Add(other);
    }
}

// Expects that target has been found free and that the group exists, as SpawnPuzzleObject ensures.
void Refill::Make(PuzzleBgObject& point, PO_KIND counted, PO_KIND kind, bool isDrawn, Vector2Int target) {
    const int32_t index = mPG.Ratios->GroupIndex(point.mGeneratorGroupId);
    Group& group = m_Groups[static_cast<size_t>(index)];
    // A lesson may change the kind once more. Goals and limits below go by the new kind, the
    // numbers of the entries by counted.
    kind = GetFixSpawnKind(kind, point.mBoardPos);

    PuzzleObject* piece = mPG.Placement->CreatePuzzleObject(kind, PO_FORM::NORMAL, target, PO_LAYER::NORMAL, 0, false);
    // Raised before the position is worked out: the first piece of a frame starts one step behind
    // the generator and the second two steps, so they come out in a row and not on top of each
    // other.
    ++point.mFrameSpawnCounter;
    piece->mCreateBgObj = &point;
    piece->localPosition = piece->mPositionBefore =
        mPG.Cells->GetDefaultCoords(piece->Data().mSize, Vector2(point.mBoardPos)) -
        GravityV3Tbl[static_cast<int32_t>(point.mGravityDir)] * static_cast<float>(point.mFrameSpawnCounter);
    piece->localScale = point.mIsSpplyBox ? Vector3() : Vector3(1, 1, 1);
    if (piece->mGO) piece->mGO->UpdatePosition(true);
    piece->mMoveInfoList.Clear();
    piece->mMoveInfoList.Add({point.mBoardPos, target, point.mGravityDir, false, -1, false, false});
    piece->StartMove(piece->mMoveInfoList, Vector2(piece->localPosition), true, true);

    ++mSpawnNums[static_cast<int32_t>(counted)];
    const int32_t spawned = ++m_SpawnNumsPerGroup[static_cast<size_t>(index)][static_cast<int32_t>(counted)];
    ++mConditionSpawnNums[static_cast<int32_t>(PuzzleUtil::GetPOConditionKind(kind))];
    // A drawn kind that has reached its number leaves the ratios, or later draws could still bring
    // it: with a SpawnMaxNum of 3, this happens at the third piece.
    if (isDrawn && !PuzzleUtil::IsColorPOKind(kind)) {
        const auto* entry = group.Data->SPSpawnDatas.Find([&](const auto& row) { return row->Kind == counted; });
        if (entry && (*entry)->SpawnRatio > 0 && (*entry)->SpawnMaxNum > 0 && spawned >= (*entry)->SpawnMaxNum)
            mPG.Ratios->RemovePORatio(kind, index);
    }
    if (kind == PO_KIND::FLOWER) mLastMagnetSpawnPoint = &point;
    Use(group, kind);
    // Comes after the piece is made, so a generator that finds no room keeps the same number for
    // its next try.
    InitSpawnRandom();
    mPG.Ratios->UpdateAdjustedRatio(false);
}

// Turns each trace piece that lies free into a match of its own, with itself as trigger, and
// leaves its removal to the handling of matches. A piece that is covered, moving or already
// crushed is passed over.
void Refill::CheckTraceCrush() {
    if (!mIsTraceStage) return;
    for (PuzzleObject* piece : mPG.Cells->mPObjList) {
        if (piece->mLayer != PO_LAYER::UNDERLAY2 || !piece->IsTrace || piece->mDestroyed || piece->mCrushed ||
            piece->mCoverd || !piece->IsStay())
            continue;
        const Vector2Int at = piece->mBoardPos;
        // Anything in the layer above, on any cell of the piece's area, still holds it back.
        if (mPG.Cells->GetPuzzleObjectInSize(at.x, at.y, PO_LAYER::UNDERLAY, piece->Data().mSize, nullptr)) continue;
        const Shared<MatchInfo> match = mPG.Matches->PopNewMatchInfo();
        match->triggerPO = piece;
        match->matchedPOs.Add(piece);
        match->matchkind = MATCH_KIND::TRACE;
        mPG.Matches->AddMatchInfoList(match);
    }
}
