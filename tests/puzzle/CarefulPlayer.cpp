/*
 * Chooses and plays moves on a test board by estimating what each would gain. LookAround asks
 * Consider about every movable piece; that adds up values for matches, for firing special pieces
 * and for mixing two of them, and collects the worthwhile ones in m_Choices. Move then plays the
 * choices in order until one uses up a move. Only the present board is valued, not what falls in
 * later. The estimates use m_Scores, which LookAround renews, so it has to run before them.
 */
#include "puzzle/CarefulPlayer.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/define/Tables.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangScores.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

// Goals that are colours also progress by chance. Obstacles on the board don't.
constexpr float Goal = 10, GoalColor = 4, Obstacle = 3, Plain = 0.3f, Doll = 6, Special = 5;
constexpr float Rocket = 6, Boomerang = 7, Bomb = 10, Horn = 16; // when a match creates them

// What a match leaves behind: the goal that the new special piece counts towards, and its value.
struct Made {
    PO_CONDITION_KIND Goal;
    float Worth;
};

// A horizontal row of four makes a vertical rocket and the other way round. A match that creates
// nothing gives a Worth of 0, and then Goal has no meaning.
Made MadeBy(MATCH_KIND match) {
    switch (match) {
        case MATCH_KIND::FIFTH: return {PO_CONDITION_KIND::HORN_W, Horn};
        case MATCH_KIND::THREE_THREE: return {PO_CONDITION_KIND::BOMB, Bomb};
        case MATCH_KIND::SQUARE: return {PO_CONDITION_KIND::BOOMERANG, Boomerang};
        case MATCH_KIND::FORTH_H: return {PO_CONDITION_KIND::ROCKET_V, Rocket};
        case MATCH_KIND::FORTH_V: return {PO_CONDITION_KIND::ROCKET_H, Rocket};
        default: return {};
    }
}

constexpr Vector2Int Straight[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

} // namespace

CarefulPlayer::CarefulPlayer(TestBoard& board) : m_Board(board) {}
CarefulPlayer::~CarefulPlayer() = default;

// Value of crushing this piece once; null and covered pieces give 0. The order of the checks
// matters: a wanted colour must be found before the general case for colours, or it would count
// 0.3 instead of 4.
float CarefulPlayer::OfHit(const PuzzleObject* piece) const {
    if (!piece || piece->mCoverd) return 0;
    // Data() can't be called on a const piece, hence the cast.
    const auto& data = const_cast<PuzzleObject*>(piece)->Data();
    const StageGoals& goals = *m_Board.Game->Goals;
    const K kind = piece->GetKind();
    if (data.isCollectable) return 0; // leaves the board by itself
    // A piece with a nonzero mMaterialID doesn't count towards the goal and is valued by the
    // checks below.
    if (PuzzleUtil::IsPOConditionable(kind) && !piece->mMaterialID &&
        goals.IsOpen(PuzzleUtil::GetPOConditionKind(kind)))
        return piece->IsColor ? GoalColor : Goal;
    if (piece->IsColor) return Plain;
    if (piece->IsSPKind) return Special;
    // While traces are wanted, grass is worth as much as a goal if a trace lies under it and next
    // to nothing otherwise. Without that goal it counts as an ordinary obstacle. The range relies
    // on the grass kinds being neighbours in the enum.
    if (kind >= K::GRASS1 && kind <= K::GRASS3 && goals.IsOpen(PO_CONDITION_KIND::TRACE)) {
        const PuzzleObject* below = m_Board.At(piece->mBoardPos.x, piece->mBoardPos.y, PO_LAYER::UNDERLAY2);
        return below && below->IsTrace ? Goal : Plain;
    }
    return Obstacle;
}

// Extra value for emptying a cell when something that has to leave the board waits upstream. A
// negative result means that nothing waits there; which piece it is doesn't matter here.
float CarefulPlayer::OfFalling(Vector2Int cell) const {
    PuzzleObject* waiting = nullptr;
    return m_Scores->FindCorrectableUpstream(cell, waiting) >= 0 ? Doll : 0;
}

// True if a piece in this cell could reach an exit. A piece below that neither moves nor can be
// crushed by special pieces bars the way for good.
bool CarefulPlayer::LeadsOut(Vector2Int cell) const {
    PuzzleObject* below = m_Board.At(cell.x, cell.y - 1);
    const bool isBarred = below && !below->Data().isMovable && !below->Data().isSPCrushable; // such as a ballista
    return !isBarred && m_Board.Game->Falls->GetDistToFallPoint(cell.x, cell.y) >= 0;
}

// Value of what a match of this colour does to a cell beside it. Coloured boxes only react to
// their own colour, and TakesSideCrush has the last word for other gimmicks.
float CarefulPlayer::OfSide(Vector2Int cell, K color) const {
    const auto hit = [&](PuzzleObject* piece) {
        const bool isTaken = piece && piece->Data().isSideCrushable &&
                             (!piece->IsColorWoodBox || POColorTbl(piece->GetKind()) == color) &&
                             PieceGimmick::TakesSideCrush(*piece, color);
        return isTaken ? OfHit(piece) + OfFalling(cell) : 0;
    };
    PuzzleObject* over = m_Board.Game->Cells->GetUpperOverlayPuzzleObject(cell.x, cell.y, true, false);
    const float worth = hit(over);
    // A cover or a jammer takes the hit alone. With another overlay, or none, the piece in the
    // cell counts as well.
    if (over && (over->IsCoverPiece || over->IsJammer())) return worth;
    return worth + hit(m_Board.At(cell.x, cell.y));
}

// Adds up the created piece, the matched pieces and the cells beside them. Four unwanted plain
// pieces in a row give 6 + 4 * 0.3 = 7.2 before the sides are counted, and 10 more if the vertical
// rocket is a goal. The positions are read from the pieces, so during a trial swap they must
// already be the new ones.
float CarefulPlayer::OfMatch(const MatchInfo& match) const {
    const Made made = MadeBy(match.matchkind);
    float worth = made.Worth;
    if (worth > 0 && m_Board.Game->Goals->IsOpen(made.Goal)) worth += Goal;
    List<Vector2Int> sides = List<Vector2Int>::Empty();
    const K color = match.triggerPO->GetKind();
    for (const PuzzleObject* piece : match.matchedPOs) {
        const Vector2Int at = piece->mBoardPos;
        const PuzzleObject* over = m_Board.Game->Cells->GetUpperOverlayPuzzleObject(at.x, at.y, false, false);
        worth += OfHit(over);
        // A captured piece only loses what holds it. It stays in its cell, so neither the piece
        // nor a fall counts.
        if (!piece->IsCaptured()) worth += OfHit(piece) + OfFalling(at);
        for (const Vector2Int step : Straight) {
            const Vector2Int beside = at + step;
            const auto isSame = [&](const PuzzleObject* other) { return other->mBoardPos == beside; };
            // A cell that touches several matched pieces is listed once, because the match hits it
            // only once.
            if (!match.matchedPOs.Find(isSame) && !sides.Contains(beside)) sides.Add(beside);
        }
    }
    for (const Vector2Int cell : sides) worth += OfSide(cell, color);
    return worth;
}

// Value of a special piece's effect on one cell. Cells off the board give 0, so areas may reach
// over the edge without being clipped. The topmost overlay shields everything beneath it, even if
// it can't be crushed itself.
float CarefulPlayer::OfEffect(Vector2Int cell) const {
    const BoardCells& cells = *m_Board.Game->Cells;
    if (!cells.CheckOnBoard(cell)) return 0;
    PuzzleObject* over = cells.GetUpperOverlayPuzzleObject(cell.x, cell.y, true, false);
    if (over) return over->Data().isSPCrushable ? OfHit(over) : 0;
    PuzzleObject* piece = m_Board.At(cell.x, cell.y);
    if (!piece || !piece->Data().isSPCrushable) return 0;
    const PuzzleObject* under = cells.GetUpperOverlayPuzzleObject(cell.x, cell.y, false, false);
    return OfHit(piece) + OfHit(under) + OfFalling(cell);
}

// Both corners are included.
float CarefulPlayer::OfArea(Vector2Int from, Vector2Int to) const {
    float worth = 0;
    for (int32_t y = from.y; y <= to.y; ++y)
        for (int32_t x = from.x; x <= to.x; ++x) worth += OfEffect({x, y});
    return worth;
}

float CarefulPlayer::OfColor(K color) const {
    float worth = 0;
    for (const PuzzleObject* piece : m_Board.Game->Cells->GetPuzzleObjects(color, PO_LAYER::NORMAL))
        worth += OfEffect(piece->mBoardPos);
    return worth;
}

// Sum of the highest count values that rate gives for the cells in play. With 0.3, 10, 4 and 3 and
// a count of 3 that is 17; if there are fewer cells, all are added.
template <class Rate>
float CarefulPlayer::Best(int32_t count, const Rate& rate) const {
    List<float> found = List<float>::Empty();
    for (const Vector2Int cell : m_Board.Game->Cells->PhaseArea()) found.Add(rate(cell));
    found.Sort([](float a, float b) { return a > b; });
    float worth = 0;
    for (int32_t i = 0; i < std::min(count, found.Count()); ++i) worth += found[i];
    return worth;
}

// Value of setting off a special piece at a cell, which may be the one it is about to be swapped
// into. Area.Max lies just outside the area, so 1 is taken off for the last cell. A bomb reaches
// two cells each way, which makes 5 by 5. A boomerang hits its neighbours and the best single
// target.
float CarefulPlayer::OfFiring(const PuzzleObject& special, Vector2Int at, const PuzzleObject* onto) const {
    const BoardCells::Area area = m_Board.Game->Cells->PhaseArea();
    const Vector2Int last = area.Max - Vector2Int(1, 1);
    const K kind = special.GetKind();
    switch (kind) {
        case K::ROCKET_H: return OfArea({area.Min.x, at.y}, {last.x, at.y});
        case K::ROCKET_V: return OfArea({at.x, area.Min.y}, {at.x, last.y});
        case K::BOMB: return OfArea(at - Vector2Int(2, 2), at + Vector2Int(2, 2));
        case K::BOOMERANG: {
            float worth = Best(1, [this](Vector2Int cell) { return OfEffect(cell); });
            for (const Vector2Int step : Straight) worth += OfEffect(at + step);
            return worth;
        }
        default:
            if (!PuzzleUtil::IsHornPOKind(kind)) return 0;
            // A horn swapped with a coloured piece takes that colour; otherwise its own one
            // counts.
            return OfColor(onto && onto->IsColorPO() ? onto->GetKind() : PuzzleUtil::ColorOfHorn(kind));
    }
}

// Value of swapping two special pieces with each other. The cases are checked from the strongest
// down, and each relies on the earlier ones being excluded: a boomerang that gets past the bomb
// and the rocket must have met another boomerang.
float CarefulPlayer::OfMix(const PuzzleObject& special, const PuzzleObject& other, Vector2Int at) const {
    const auto is = [&](K kind) { return special.GetKind() == kind || other.GetKind() == kind; };
    const bool hasRocket = is(K::ROCKET_H) || is(K::ROCKET_V), hasBomb = is(K::BOMB), hasBoomerang = is(K::BOOMERANG);
    const BoardCells::Area area = m_Board.Game->Cells->PhaseArea();
    const Vector2Int last = area.Max - Vector2Int(1, 1);
    // Cells where the row and the column overlap are counted twice; this is only an estimate.
    const auto cross = [&](Vector2Int cell, int32_t around) {
        return OfArea({area.Min.x, cell.y - around}, {last.x, cell.y + around}) +
               OfArea({cell.x - around, area.Min.y}, {cell.x + around, last.y});
    };
    const bool isHorn = PuzzleUtil::IsHornPOKind(special.GetKind()),
               isOtherHorn = PuzzleUtil::IsHornPOKind(other.GetKind());
    if (isHorn && isOtherHorn) return OfArea(area.Min, last);
    // One horn changes a good part of the board but not all of it, so the full value is reduced.
    if (isHorn || isOtherHorn) return OfArea(area.Min, last) * 0.7f;
    if (hasBoomerang && hasBomb)
        return Best(1, [&](Vector2Int cell) { return OfArea(cell - Vector2Int(2, 2), cell + Vector2Int(2, 2)); });
    // Half the cross is the average of the row and the column through the target, as the rocket
    // clears only one of them.
    if (hasBoomerang && hasRocket) return Best(1, [&](Vector2Int cell) { return cross(cell, 0) / 2; });
    if (hasBoomerang) return Best(3, [this](Vector2Int cell) { return OfEffect(cell); });
    // Two bombs reach four cells each way, which makes 9 by 9.
    if (hasBomb && !hasRocket) return OfArea(at - Vector2Int(4, 4), at + Vector2Int(4, 4));
    // hasBomb turns into 0 or 1 here: two rockets clear one row and one column, a rocket with a
    // bomb three of each.
    return cross(at, hasBomb);
}

// Choices without value are dropped. The lot from 0 to 0.999 makes equal choices come out in
// varying order, and it can also outweigh a real difference of less than 1.
void CarefulPlayer::Add(PuzzleObject* piece, Vector2Int step, float worth) {
    if (worth <= 0) return;
    const float lot = static_cast<float>(m_Dice.Next() % 1000) / 1000;
    m_Choices.Add({piece->mBoardPos, step, worth + lot});
}

// Value of a swap, found by really exchanging the pieces, looking for matches and putting
// everything back. The cells, the positions in the pieces and their match requests must all be
// restored, or the trial would change the game. other may be null, in which case the piece moves
// into an empty cell.
float CarefulPlayer::TrySwap(PuzzleObject* piece, PuzzleObject* other, Vector2Int to) const {
    BoardCells& cells = *m_Board.Game->Cells;
    Matching& matches = *m_Board.Game->Matches;
    const Vector2Int home = piece->mBoardPos;
    const auto exchange = [&](Vector2Int at, Vector2Int otherAt) {
        cells.SetPuzzleObject(at.x, at.y, PO_LAYER::NORMAL, piece);
        cells.SetPuzzleObject(otherAt.x, otherAt.y, PO_LAYER::NORMAL, other);
        piece->mBoardPos = at;
        if (other) other->mBoardPos = otherAt;
    };
    float worth = 0;
    exchange(to, home);
    matches.ClearMarks();
    for (PuzzleObject* moved : {piece, other}) {
        if (!moved || moved->IsSPKind) continue;
        const bool isWanted = moved->mMatchCheckRequest;
        if (const Shared<MatchInfo> match = matches.CheckPOMatch(moved, {.swap = true})) {
            // Has to happen while the pieces are still exchanged, and before the match info is
            // handed back.
            worth += OfMatch(*match);
            matches.ReturnMatchInfo(match);
        }
        moved->mMatchCheckRequest = isWanted;
    }
    exchange(home, to);
    // The difference of the two bools is -1, 0 or 1: a piece that has to leave the board gains 10
    // by coming into a column that leads out and loses 10 by leaving one.
    const auto ofWay = [this](PuzzleObject* moved, Vector2Int from, Vector2Int at) {
        return moved && moved->Data().isCollectable ? Goal * static_cast<float>(LeadsOut(at) - LeadsOut(from)) : 0;
    };
    // Without a match the swap would be undone and is worth nothing. One with a match keeps at
    // least 0.3, even if it blocks a way out, so that it remains available when there is nothing
    // better.
    return worth > 0 ? std::max(worth + ofWay(piece, home, to) + ofWay(other, to, home), Plain) : 0;
}

// Adds the choices that start from this piece: firing it on the spot and moving it to each
// neighbouring cell. Special pieces aren't fired during a rush.
void CarefulPlayer::Consider(PuzzleObject* piece) {
    const PuzzleGame& game = *m_Board.Game;
    const bool isRush = game.Combos->IsRireRireRush();
    const bool isSpecial = !isRush && game.Selection->CanSPStart(piece, false, true);
    // During a rush, pieces that already match stay in place until it is over.
    const auto isSettled = [&](PuzzleObject* one) {
        if (!isRush || !one) return false;
        game.Matches->ClearMarks();
        const Shared<MatchInfo> match = game.Matches->CheckPOMatch(one, {});
        game.Matches->ReturnMatchInfo(match);
        return static_cast<bool>(match);
    };
    if (isSettled(piece)) return;
    // The special piece could be useful later, too, so its value is deducted.
    const float spent = isSpecial ? OfHit(piece) - 2 * Special : 0; // less is deducted if the piece is a goal itself
    // An empty step means firing on the spot. An ordinary special piece has 5 - 10 = -5 as spent,
    // so the effect must bring more than 5 if nothing falls; for one that is a goal itself it is
    // 10 - 10 = 0.
    if (isSpecial)
        Add(piece, {}, OfFiring(*piece, piece->mBoardPos, nullptr) + 2 * OfFalling(piece->mBoardPos) + spent);
    for (const Vector2Int step : MoveSearch::Offsets) {
        const Vector2Int to = piece->mBoardPos + step;
        // Skips places off the board and cells whose overlay lets nothing through.
        if (!game.Cells->CheckOnBoard(to) || !game.Cells->IsThroughOverlay(to.x, to.y, PO_SIZE::X1Y1, false)) continue;
        PuzzleObject* other = m_Board.At(to.x, to.y);
        if (other && (!game.Moves->IsSwapPuzzleObject(other, false) || isSettled(other))) continue;
        if (other && other->IsSPKind) {
            // Both pieces are used up, so the deduction is doubled.
            if (isSpecial) Add(piece, step, OfMix(*piece, *other, to) + 2 * spent);
            continue; // handled when that piece is considered
        }
        float worth = TrySwap(piece, other, to);
        // The special piece goes off in its new cell, while TrySwap has valued only the match that
        // the other piece makes.
        if (isSpecial) worth += OfFiring(*piece, to, other) + spent;
        Add(piece, step, worth);
    }
}

// Fills m_Choices for the present board, with the move to play at the front. The scores are made
// anew because the board has changed since the last time.
void CarefulPlayer::LookAround() {
    const PuzzleGame& game = *m_Board.Game;
    m_Scores = std::make_unique<BoomerangScores>(*m_Board.Game);
    m_Choices.Clear();
    const List<PuzzleObject*> pieces = game.Cells->GetPuzzleObjectsTouchable();
    for (PuzzleObject* piece : pieces)
        if (game.Moves->IsSwapPuzzleObject(piece, false)) Consider(piece);
    // A special piece that the player would rather keep is still a possible move.
    if (m_Choices.IsEmpty() && !game.Combos->IsRireRireRush())
        for (PuzzleObject* piece : pieces)
            if (game.Selection->CanSPStart(piece, false, true)) m_Choices.Add({piece->mBoardPos, {}, 0});
    // The best comes first; the selection by skill below depends on this order.
    m_Choices.Sort([](const Choice& a, const Choice& b) { return a.Worth > b.Worth; });
    if (m_Skill == Skill::Careful || m_Choices.IsEmpty()) return;
    // A third of the choices, rounded up: 7 give 3, and a single one gives 1, so the modulo below
    // never divides by zero.
    int32_t seen = (m_Choices.Count() + 2) / 3;
    // This skill picks among all choices that are at least half as good as the best. Values of 10,
    // 6, 5 and 4 leave the first three.
    if (m_Skill == Skill::Middling)
        for (seen = 1; seen < m_Choices.Count() && m_Choices[seen].Worth >= m_Choices[0].Worth / 2;) ++seen;
    // The drawn choice changes places with the best, which stays in the list in case the game
    // refuses the drawn one.
    std::swap(m_Choices[0], m_Choices[static_cast<int32_t>(m_Dice.Next() % static_cast<uint32_t>(seen))]);
}

// Uses a rush to prepare matches. Each swap changes the board, so it looks around again before the
// next. No choice has an empty step here, since special pieces aren't fired during a rush.
// Skipping the remaining time ends the rush, and the last Rest lets its matches play out.
void CarefulPlayer::Rearrange() {
    constexpr int32_t Swaps = 7; // one swap per second
    for (int32_t swap = 0; swap < Swaps; ++swap) {
        LookAround();
        if (m_Choices.IsEmpty()) break;
        m_Board.Swap(m_Choices[0].Cell, m_Choices[0].Step);
        m_Board.Rest();
    }
    m_Board.Game->Rush->OnClickSkip();
    m_Board.Rest();
}

// Returns false if none of the choices used up a move. A rush counts as played even though it is
// handled without looking at the move counter.
bool CarefulPlayer::Move() {
    const PuzzleGame& game = *m_Board.Game;
    if (game.Combos->IsRireRireRush()) {
        Rearrange();
        return true;
    }
    LookAround();
    // The counter decides whether a choice worked, because a swap may be accepted and then undone.
    const int32_t before = game.Score->mUseMoveNum;
    for (const Choice& choice : m_Choices) {
        // A choice without a step is played by two taps, the first to select the piece and the
        // second to fire it.
        if (choice.Step != Vector2Int()) m_Board.Swap(choice.Cell, choice.Step);
        else if (m_Board.Tap(choice.Cell)) m_Board.Tap(choice.Cell);
        m_Board.Rest();
        if (game.Score->mUseMoveNum != before) return true;
    }
    return false;
}
