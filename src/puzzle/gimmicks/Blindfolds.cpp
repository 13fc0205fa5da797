/*
 * Keeps the list of blindfolds from the throw to the sweep. A throw reserves its cell in m_Units
 * at once, and a clock callback lands the blindfold later; from then on it hides its block, and it
 * counts as idle once it has grown to full size. RequestReset just remembers the cleaner, and
 * Sweep runs a coroutine that waits until all blindfolds are idle, shrinks them, sends them to the
 * cleaner and scores them. Callbacks carry an id instead of a pointer, because the list can change
 * while they wait.
 */
#include "puzzle/gimmicks/Blindfolds.h"

#include "assets/AddressableKeyEnum.h"
#include "core/BezierParam.h"
#include "core/define/PieceKind.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PieceStates.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

constexpr int32_t Side = 2; // cells on each side of the hidden block
constexpr float ThrowTime = 1.1666666f, SweepTime = 0.75f, InTime = 0.4f, OutTime = 0.35f, OpenTime = 0.6f,
                LeaveTime = 0.6f;
constexpr float Nearer = -2; // z, in front of the pieces

// Returns an arc that bends upwards. It is flatter for steep flights.
PuzzleEffectFlight::Way Arc(Vector3 from, Vector3 to, const BezierParam& bend) {
    // Both ends get the same z, so the direction and the bend stay in the plane of the board.
    from.z = to.z = Nearer;
    const Vector3 way = (to - from).Normalized();
    // This is the direction turned by a quarter, to whichever side points up: (0.6, 0.8) gives
    // (-0.8, 0.6). A vertical flight has no such side and takes Up.
    const Vector3 side = way.x > 0 ? Vector3(-way.y, way.x, 0) : way.x < 0 ? Vector3(way.y, -way.x, 0) : Vector3::Up;
    // The direction has length 1, so this is at most 1/12, for a level flight. It moves the rates
    // a little towards 1: a HeightRate of 0.4 becomes 0.45 when level and stays 0.4 when vertical.
    const float level = std::abs(way.x) / 12;
    const float height = bend.HeightRate + level * (1 - bend.HeightRate);
    const float power = bend.PowerCurve * (bend.PowerCurveRate + level * (1 - bend.PowerCurveRate));
    const Vector3 apex = (from + to) / 2 + side * (bend.Height * height);
    // If start and end coincide, the end is raised so that the path has some length. ShowFlight
    // shows the hit at this moved end.
    if (Distance(from, to) < 1e-5f) to.y += 0.3f;
    // The inner two points lie at the distance power from the start and from the end, both in the
    // direction of the apex.
    return {from, from + (apex - from).Normalized() * power, to + (apex - to).Normalized() * power, to};
}

} // namespace

// m_LastId keeps counting, so a landing that is still pending can't match a blindfold of the new
// stage.
void Blindfolds::Reset() {
    for (Unit& unit : m_Units)
        if (unit.View) unit.View->DestroyObject();
    m_Units.Clear();
    m_Cleaner = {};
    m_IsRequestReset = m_IsSweeping = false;
}

// Blindfolds on the current board stay as they are. The view must be destroyed before its entry
// goes, since the entry holds the reference to it.
void Blindfolds::SetUp() {
    m_Units.RemoveIf([this](const Unit& unit) {
        if (mPG.Cells->CheckOnBoard(unit.Cell)) return false;
        if (unit.View) unit.View->DestroyObject();
        return true;
    });
    m_Cleaner = {};
    m_IsRequestReset = m_IsSweeping = false;
}

// Positions

bool Blindfolds::IsHidden(const PuzzleObject& piece) const {
    // The upper bounds are exclusive: a blindfold at (3, 4) hides x 3 to 4 and y 4 to 5. One that
    // is still flying hides nothing.
    return m_Units.Find([at = piece.mBoardPos](const Unit& unit) {
        return unit.IsThere && at.x >= unit.Cell.x && at.y >= unit.Cell.y && at.x < unit.Cell.x + Side &&
               at.y < unit.Cell.y + Side;
    });
}

// Returns the cells to which a blindfold can be thrown. Blindfolds may overlap, but not start at the same cell.
List<Vector2Int> Blindfolds::PlacesForOne() const {
    List<Vector2Int> places = List<Vector2Int>::Empty();
    for (const Vector2Int cell : mPG.Cells->PhaseArea()) {
        // The search in m_Units includes blindfolds in flight, so two throws in a row can't pick
        // the same cell.
        if (!mPG.Cells->IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1) ||
            mPG.Gadgets->IsCloud(mPG.Cells->GetPuzzleObject(cell, PO_LAYER::SPECIAL)) ||
            m_Units.Find([cell](const Unit& unit) { return unit.Cell == cell; }))
            continue;
        // A block on the upper overlay in one of the four cells is enough to rule the place out.
        bool hasBlock = false;
        for (int32_t i = 0; i < Side * Side; ++i) {
            const PuzzleObject* over =
                mPG.Cells->GetPuzzleObject(cell + Vector2Int(i % Side, i / Side), PO_LAYER::OVERLAY2);
            hasBlock = hasBlock || (over && over->GetKind() == K::BLOCK);
        }
        if (!hasBlock) places.Add(cell);
    }
    return places;
}

// Grows from one cell to the farthest offset that is usable and on the same side of the phase
// border as the cell itself. If the column to the right is missing, the result is 1 by 2. It is
// never below 1 by 1.
Vector2 Blindfolds::SeenSize(Vector2Int cell) const {
    Vector2Int size = Vector2Int::One;
    for (const Vector2Int step : IDX_X2Y2)
        if (const Vector2Int at = cell + step;
            mPG.Cells->CheckOnBoard(at) == mPG.Cells->CheckOnBoard(cell) && // the blindfold may belong to another phase
            mPG.Cells->IsPlacableBG(at.x, at.y, PO_SIZE::X1Y1))
            size = {std::max(size.x, step.x + 1), std::max(size.y, step.y + 1)};
    return Vector2(size);
}

// Shifts by half a cell for each visible cell beyond the first: 2 by 2 gives (0.5, 0.5), and 1 by
// 2 gives (0, 0.5).
Vector3 Blindfolds::MiddleOf(Vector2Int cell) const {
    return mPG.Cells->GetDefaultCoords(PO_SIZE::X1Y1, Vector2(cell) + (SeenSize(cell) - Vector2::One) / 2);
}

Blindfolds::Unit& Blindfolds::Add(Vector2Int cell) {
    m_Units.Add({.Id = ++m_LastId, .Cell = cell});
    return m_Units.Last();
}

Blindfolds::Unit* Blindfolds::Find(int32_t id) {
    return m_Units.Find([id](const Unit& unit) { return unit.Id == id; });
}

// Throwing

void Blindfolds::Place(Vector2Int cell) { Land(Add(cell).Id); }

// The unit joins the list before the flight starts. This reserves the cell, raises Count, and
// keeps IsPerforming true until the landing.
void Blindfolds::Throw(const PuzzleObject& blindfolder) {
    const List<Vector2Int> places = PlacesForOne();
    if (places.IsEmpty()) return;
    const Vector2Int cell = places[PuzzleUtil::Random(0, places.Count())];
    const int32_t id = Add(cell).Id;
    ShowFlight(mPG.Cells->GetDefaultCoords(blindfolder.mBoardPos), MiddleOf(cell), ThrowTime, true);
    // The landing hangs on the clock and not on the flight effect, so it also happens if no effect
    // could be created.
    mPG.Clock->AddPuzzleInvoke(ThrowTime, {&mPG, [this, id] { Land(id); }});
}

void Blindfolds::Land(int32_t id) {
    Unit* unit = Find(id);
    if (!unit) return; // the phase is over
    unit->IsThere = true;
    unit->View = mPG.Effects->CreatePuzzlePoolObject(Key::GimmickBlindfoldUnit, nullptr,
                                                     MiddleOf(unit->Cell) + Vector3(0, 0, Nearer));
    // The blindfold hides its pieces even without a view.
    if (unit->View) {
        constexpr float Spread = 1.12f; // scale that reaches the edges of the cells
        // The scale is relative to a full block: two visible cells give 2 * 1.12 / 2 = 1.12, and
        // one cell gives 0.56.
        const Vector2 size = SeenSize(unit->Cell) * (Spread / Side);
        unit->View->GetTransform()->SetLocalScale({0.2f, 0.2f, 1});
        TweenScale(unit->View->GetTransform(), {size.x, size.y, 1}, InTime).SetEase(Ease::OutBack);
    }
    // Idle starts after the growing tween, so that a sweep doesn't begin to shrink a view that is
    // still growing.
    const auto rest = [this, id] {
        if (Unit* landed = Find(id)) landed->IsIdle = true;
    };
    mPG.Clock->AddPuzzleInvoke(InTime, {&mPG, rest});
}

void Blindfolds::ShowFlight(Vector3 from, Vector3 to, float seconds, bool isHit) {
    const auto effect =
        mPG.Effects->CreatePuzzlePoolObject(Key::Ef_BlindfolderToBlindfoldUnit, nullptr, from).As<PuzzleEffectFlight>();
    if (!effect) return;
    const Ref<BezierParam> bend = effect->GetComponent<BezierParam>();
    PuzzleEffectFlight::Way way = bend ? Arc(from, to, *bend) : PuzzleEffectFlight::Way::Straight(from, to);
    way.Seconds = seconds;
    way.Speed = Ease::InQuart;
    effect->Fly(way);
    if (!isHit) return;
    // The callback gets the game and its data as arguments and captures nothing, so it doesn't
    // depend on this call's locals.
    const auto hit = [](PuzzleGame& game, const PuzzleEffects::Later& later) {
        game.Effects->Show(Key::Ef_HunnyHit, later.To);
        PuzzleUtil::PlaySE(game, Key::RC_SE_181);
    };
    mPG.Effects->ShowLater({.Delay = seconds, .Show = hit, .To = way.To});
}

// Sweeping

bool Blindfolds::RequestReset(PuzzleObject& cleaner) {
    // The first cleaner keeps the request until the sweep has finished; others are refused until
    // then.
    if (m_IsRequestReset) return false;
    m_Cleaner = PieceMark(cleaner);
    return m_IsRequestReset = true;
}

// Blindfolds in flight count as performing, whatever the argument is. The argument decides just
// whether a request that hasn't started yet counts too.
bool Blindfolds::IsPerforming(bool isCheckRequestReset) const {
    return m_IsSweeping || (m_IsRequestReset && isCheckRequestReset) ||
           m_Units.Find([](const Unit& unit) { return !unit.IsThere; });
}

void Blindfolds::Sweep() { mPG.Clock->Run(Sweeping()); }

// The first loop looks again at each step until all blindfolds rest, including those thrown while
// it waits. With an empty list it goes straight on.
Steps<float> Blindfolds::Sweeping() {
    while (m_Units.Find([](const Unit& unit) { return !unit.IsIdle; })) co_yield 0;
    // From here Count gives 0, although the units stay in the list for the animation and the
    // score.
    m_IsSweeping = true;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_182);
    for (const Unit& unit : m_Units)
        if (unit.View) TweenScale(unit.View->GetTransform(), 0.1f, OutTime).SetEase(Ease::InBack);
    co_yield OutTime;

    // The cleaner is looked up through its mark after the wait, because it may have gone. Without
    // it the blindfolds still vanish and score, but no flight is shown.
    const PuzzleObject* place = m_Cleaner.Get();
    for (Unit& unit : m_Units) {
        // The pieces below count as visible again from this moment, before the flight to the
        // cleaner ends.
        unit.IsThere = false;
        if (unit.View) unit.View->DestroyObject();
        if (place) ShowFlight(MiddleOf(unit.Cell), place->localPosition, SweepTime, false);
    }
    co_yield SweepTime;

    // The number is taken before the list is cleared, and an empty sweep adds no score and plays
    // no sound.
    if (const int32_t swept = m_Units.Count()) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_178);
        mPG.Score->AddCrushNum(K::BLINDFOLDER, PO_FORM::NORMAL, swept, true);
        mPG.Score->AddConditionKindDisplayAddNums(K::BLINDFOLDER, swept, 0);
        m_Units.Clear();
    }
    if (PuzzleObject* cleaner = m_Cleaner.Get()) {
        cleaner->ChangeAnime(GimmickAnime::ACT, {}, true);
        co_yield OpenTime;
    }
    // Looked up again, since the pointer from before the opening animation may be stale after that
    // wait.
    PuzzleObject* cleaner = m_Cleaner.Get();
    // The goal is tested after the swept blindfolds were added to the score. A cleaner that stays
    // gets its starting hits back and can be triggered again.
    if (cleaner && mPG.Goals->IsReached(PO_CONDITION_KIND::BLINDFOLDER)) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_183);
        cleaner->ChangeAnime(GimmickAnime::END, {}, true);
        co_yield LeaveTime;
        PieceStates::Remove(*cleaner, 0);
    } else if (cleaner) {
        cleaner->mHp = PieceGimmick::StartHp(K::CLEANER);
        cleaner->ResetDisplay();
        cleaner->ChangeWaitAnime(true);
    }
    m_Cleaner = {};
    // Cleared last, so that new requests are refused and IsPerforming stays true up to the end of
    // the animation.
    m_IsRequestReset = m_IsSweeping = false;
}
