// The visible and audible effects of crushes.
#include "puzzle/effects/CrushEffects.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/AddressableKeyHelper.h"
#include "assets/SoundManager.h"
#include "core/BezierParam.h"
#include "core/define/PieceKind.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/CrushLooks.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffectOneShot.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialMix.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;
using Later = PuzzleEffects::Later;
using Way = PuzzleEffectFlight::Way;

CrushEffects::CrushEffects(PuzzleGame& game) : PuzzleConcern(game), m_Keys(Dict<Text, int32_t>::Empty()) {}

// The key is the address's index in the address list. An unknown address gives 0, which callers
// treat as no effect or sound. That result is stored too, so each address is searched for only
// once.
int32_t CrushEffects::KeyOf(const Text& address) {
    if (address.IsEmpty()) return 0;
    if (const int32_t* known = m_Keys.Find(address)) return *known;
    return m_Keys.Add(address, std::max(AddressableKeyHelper::AddressList().IndexOf(address), 0));
}

// How a piece flies off. Each value is drawn from a range: the distance to the side, the speed upwards, and gravity.
struct CrushEffects::Throw {
    // In each range, x is the lower end and y the upper end.
    Vector2 Move, UpPower, Gravity;
};

// The flight moves a pooled copy that takes on the piece's look, not the piece's own view.
void CrushEffects::CrushExplosion(PuzzleObject& piece, const Throw& how) {
    if (GetStageContext().PuzzleSkip || !piece.mGO) return;
    const auto copy = mPG.Effects->CreatePuzzlePoolObject(Key::POGOEffect, nullptr, {}).As<POGOEffect>();
    if (!copy) return;
    copy->CopyFromPOGO(*piece.mGO);

    const auto draw = [](Vector2 range) { return Random::Range(range.x, range.y); };
    const int32_t option = piece.mCrushInfo.mCrushOption;
    // A negative option picks the side at random. Otherwise odd options go right and even ones
    // left: 5 % 4 = 1 is the entry {1, 0}, so the piece flies right.
    const bool isRight = option < 0 ? Random::Range(0, 2) == 1 : IDX_X2Y2[option % 4].x == 1;
    const float aside = draw(how.Move) * (isRight ? 1.0f : -1.0f);
    // UpPower is the initial speed per 1/60 second, and Gravity its loss in each second.
    const float up = 60 * draw(how.UpPower), fall = 60 * draw(how.Gravity);
    const Vector3 from = copy->GetTransform()->LocalPosition();
    // One second of a throw. With up = 30 and fall = 120 it ends at 30 - 60 = -30. Halfway, a
    // thrown body is at 15 - 15 = 0 while the straight line is at -15; the difference of 15 is
    // fall / 8, hence the upward bend.
    copy->Fly({{.Seconds = 1,
                .To = from + Vector3(aside, up - fall / 2, 0),
                .Bend = {aside / 4, fall / 8, 0}, // the sideways movement slows down
                .Speed = Ease::Linear,
                .Scale = draw({1.1f, 1.8f}),
                .Turn = draw({-120, 120})}});
}

void CrushEffects::MakeCrushExplosion(PuzzleObject& piece, bool isMeteor) {
    constexpr Throw ByMonster{{4, 9}, {0.4f, 0.55f}, {2, 2}}, ByMeteor{{4, 6}, {0.4f, 0.8f}, {2, 2.4f}};
    CrushExplosion(piece, isMeteor ? ByMeteor : ByMonster);
}

void CrushEffects::MakeCrushEffect(PuzzleObject* po, int32_t) {
    if (GetStageContext().PuzzleSkip || !po->mGO) return;
    PuzzleUtil::VibrateForCrush();

    const PO_KIND kind = po->GetKind();
    const PuzzleObjectDatas::PuzzleObjectData& data = po->Data();
    const bool hasOwn = !data.CruchEfectKey.IsEmpty() || !data.CruchSeKey.IsEmpty();
    CrushLook look = CrushLook::Of(kind);
    // Replaces the whole look, so if only one of the two keys is set, the other becomes 0 and that
    // part is left out.
    if (hasOwn) look = {KeyOf(data.CruchEfectKey), KeyOf(data.CruchSeKey)};
    else if (kind == PO_KIND::PREDATION) CrushExplosion(*po, {{1, 2}, {0.2f, 0.4f}, {1, 1}});

    // Only x and y come from the piece; the depth is the same for pieces of every layer.
    if (look.Effect) mPG.Effects->Show(look.Effect, {po->localPosition.x, po->localPosition.y, -0.8f});
    PlayOptions sound{.Volume = look.Volume};
    // Pieces with an effect or sound of their own keep it, even if their kind is a colour.
    if (!hasOwn && PuzzleUtil::IsColorPOKind(kind)) {
        sound.Port = Define::Common::Port::SE2;
        if (po->GetForm() == PO_FORM::MOVEPLUS) look.Sound = Key::RC_SE_151;
    }
    // Many pieces burst at almost the same time. Playing each sound would cut off the one before and sound like a hum.
    constexpr double Apart = 0.06;
    // Unscaled time keeps the gap the same for the ear when the game runs faster or slower.
    const double now = Time::UnscaledSeconds();
    // A sound's first use inserts the time and skips the gap test. Skipped sounds don't renew the
    // time, so a long burst is still heard at intervals: of crushes at 0, 0.04 and 0.08 seconds,
    // the first and third sound.
    const auto [heard, isFirst] = m_HeardAt.try_emplace(look.Sound, now);
    if (!look.Sound || (!isFirst && now - heard->second < Apart)) return;
    heard->second = now;
    SoundManager::Instance()->Play(look.Sound, sound);
}

void CrushEffects::MakeBoardSurfaceShineEffect(Vector2Int cell, float delaytime) {
    // The lambda captures nothing, so the cell travels in To and is turned back into whole numbers
    // here. The ground is looked up after the delay, so its state at that moment decides whether
    // it shines.
    const auto show = [](PuzzleGame& game, const Later& later) {
        const Vector2Int at(static_cast<int32_t>(later.To.x), static_cast<int32_t>(later.To.y));
        const PuzzleBgObject* ground = game.Cells->GetBgObject(at.x, at.y);
        constexpr Vector3 BelowPieces{0, 0, 0.3f};
        if (ground && ground->mIsPlacable)
            game.Effects->Show(Key::Ef_BoardSurfaceShine, game.Cells->GetDefaultCoords(at) + BelowPieces);
    };
    mPG.Effects->ShowLater({.Delay = delaytime, .Show = show, .To = Vector3(Vector2(cell))});
}

void CrushEffects::MakeBombEffect(Vector2Int pos) {
    if (GetStageContext().PuzzleSkip) return;
    mPG.Effects->Show(Key::Ef_Bomb, mPG.Cells->GetDefaultCoords(pos));
    SoundManager::Instance()->Play(Key::RC_SE_139, {.Port = Define::Common::Port::SE1});
}

// Two rockets leave the cell in opposite directions, and one sound serves both.
void CrushEffects::MakeStripeHEffect(Vector2Int pos, bool se, bool isMix) {
    MakeStripeEffectSingle(pos, ROCKET_DIR::R, isMix, false);
    MakeStripeEffectSingle(pos, ROCKET_DIR::L, isMix, false);
    if (se) PuzzleUtil::PlaySE(mPG, Key::RC_SE_138);
}

void CrushEffects::MakeStripeVEffect(Vector2Int pos, bool se, bool isMix) {
    MakeStripeEffectSingle(pos, ROCKET_DIR::U, isMix, false);
    MakeStripeEffectSingle(pos, ROCKET_DIR::D, isMix, false);
    if (se) PuzzleUtil::PlaySE(mPG, Key::RC_SE_138);
}

void CrushEffects::MakeCrossEffect(Vector2Int pos) {
    // These rockets aren't stoppable: they fly their full way past any piece. The caller has to
    // play a sound if one is wanted.
    for (const ROCKET_DIR dir : {ROCKET_DIR::R, ROCKET_DIR::L, ROCKET_DIR::U, ROCKET_DIR::D})
        MakeStripeEffectSingle(pos, dir, false, false, false);
}

void CrushEffects::MakeStripeBallistaEffect(const PuzzleObject* po) {
    if (!po) return;
    // Must keep the order of the kinds from BALLISTA_U to BALLISTA_R, because a kind's distance
    // from BALLISTA_U is its index here.
    constexpr ROCKET_DIR Directions[] = {ROCKET_DIR::U, ROCKET_DIR::D, ROCKET_DIR::L, ROCKET_DIR::R};
    if (po->GetKind() >= PO_KIND::BALLISTA_U && po->GetKind() <= PO_KIND::BALLISTA_R)
        MakeStripeEffectSingle(
            po->mBoardPos, Directions[static_cast<int32_t>(po->GetKind()) - static_cast<int32_t>(PO_KIND::BALLISTA_U)],
            false, true);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_061);
}

// Counts the cells from pos to the first uncovered piece that cuts off rockets, or returns 0 if
// there is none before the edge of the phase's area. The cell at pos isn't tested. From (2, 4)
// with step (1, 0), a stopper at (5, 4) gives 3.
int32_t CrushEffects::DistanceToStopper(Vector2Int pos, Vector2Int step) const {
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    int32_t distance = 1;
    for (Vector2Int at = pos + step; at.x >= area.Min.x && at.y >= area.Min.y && at.x < area.Max.x && at.y < area.Max.y;
         at = at + step, ++distance) {
        const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(at, PO_LAYER::NORMAL);
        if (piece && piece->mIsCutOffRocket && !piece->mCoverd) return distance;
    }
    return 0;
}

void CrushEffects::MakeStripeEffectSingle(Vector2Int pos, ROCKET_DIR dir, bool isMix, bool isBallista,
                                          bool isStoppable) {
    constexpr float Far = 25, Seconds = 1.1f, Delay = 1 / 15.0f;
    // Comes before the test for graphics, so that matches are held for the rocket's delay and
    // flight even when no rocket is shown.
    if (isMix) mPG.Mixes->HoldMatches(Delay + Seconds);
    if (GetStageContext().PuzzleSkip) return;
    // By ROCKET_DIR.
    constexpr struct {
        Vector2Int Step;
        // Degrees around z. The template points along {0, 1}, so that step needs no turn, and -90
        // turns it to {1, 0}.
        float Turn;
    } Directions[] = {{{0, -1}, 180}, {{-1, 0}, 90}, {{1, 0}, -90}, {{0, 1}, 0}};
    const auto& [step, turn] = Directions[static_cast<int32_t>(dir)];

    const Vector3 from = mPG.Cells->GetDefaultCoords(pos), along{Vector2(step)};
    const auto rocket = mPG.Effects
                            ->CreatePuzzlePoolObject(
                                isBallista ? Key::Ef_BallistaArrow_Stoppable : Key::Ef_Rocket_Stoppable, nullptr, from)
                            .As<PuzzleEffectFlight>();
    if (!rocket) return;
    rocket->GetTransform()->SetLocalEulerAngles({0, 0, turn});

    Way way = Way::Straight(from, from + along * Far);
    way.Delay = Delay;
    way.Seconds = Seconds;
    way.Speed = Ease::InOutSine;
    const int32_t distance = isStoppable ? DistanceToStopper(pos, step) : 0;
    // Reach is a share of the full path, with a cell counted as one unit: a stopper 5 cells away
    // gives 5 / 25 = 0.2. The path itself isn't shortened, as that would slow the rocket down.
    if (distance > 0) way.Reach = static_cast<float>(distance) / Far;
    rocket->Fly(way);
    // Only a rocket that was stopped breaks up; a ballista's arrow leaves no debris.
    if (distance == 0 || isBallista) return;

    const auto breakUp = [](PuzzleGame& game, const Later& later) {
        const auto debris =
            game.Effects->CreatePuzzlePoolObject(Key::EfcBreakRocket, nullptr, later.To).As<PuzzleEffectBreakRocket>();
        if (debris) debris->SetBurstSpeed(later.From);
    };
    // Travels in From, which here holds a speed and not a place. The debris goes on in the
    // rocket's direction.
    const Vector3 speed(30 * along.x, 40 * along.y, 0);
    mPG.Effects->ShowLater({.Delay = way.SecondsUntilStopped(),
                            .Show = breakUp,
                            .From = speed,
                            .To = mPG.Cells->GetDefaultCoords({pos.x + step.x * distance, pos.y + step.y * distance})});
}

// Returns a path that bends upwards. The steeper it is, the more it bends.
static Way LinkWay(Vector3 from, Vector3 to, const BezierParam& bend) {
    const Vector3 along = (to - from).Normalized();
    const float evenly = std::abs(along.x) / 12;
    // Moves a set value towards 1, by a twelfth of the gap for a level link and not at all for a
    // vertical one: 4 becomes 3.75 or stays 4.
    const auto rate = [evenly](float set) { return set + evenly * (1 - set); };
    // At right angles to the link, on the side where y is positive. For a vertical link this would
    // point sideways, so the next line uses Up instead.
    const Vector3 up = along.x > 0 ? Vector3(-along.y, along.x, 0) : Vector3(along.y, -along.x, 0);
    Vector3 top = (from + to) / 2 + (along.x == 0 ? Vector3::Up : up) * (bend.Height * rate(bend.HeightRate));
    // On a steep link the bend can push the top back behind the start. Holding x there keeps the
    // path from first flying away from its target.
    if ((top.x - from.x) * along.x < 0) top.x = from.x;
    const float power = bend.PowerCurve * rate(bend.PowerCurveRate);
    // The inner points lie at the distance power from each end, in the direction of the top.
    return {from, from + (top - from).Normalized() * power, to + (top - to).Normalized() * power, to};
}

// Needs a piece, but horn may be null: then no light flies, and the arrival effect still shows
// after delay + moveTime.
void CrushEffects::MakeHornLinkEffect(const PuzzleObject* horn, const PuzzleObject* piece, float delay, float moveTime,
                                      bool isChange) {
    constexpr float AboveHorn = 1.1f;
    // Places are worked out now and handed on as values, so the delayed effects don't depend on
    // the pieces still being there.
    const Vector3 to = mPG.Cells->GetDefaultCoords(piece->mBoardPos);
    const auto fly = [](PuzzleGame& game, const Later& later) {
        const auto light =
            game.Effects->CreatePuzzlePoolObject(later.Key, nullptr, later.From).As<PuzzleEffectFlight>();
        if (!light) return;
        const Ref<BezierParam> bend = light->GetComponent<BezierParam>();
        // The template decides the path: with a BezierParam it is curved, without one straight.
        Way way = bend ? LinkWay(later.From, later.To, *bend) : Way::Straight(later.From, later.To);
        way.Seconds = later.Seconds;
        light->Fly(way);
        PuzzleUtil::PlaySE(game, Key::RC_SE_141_b);
    };
    if (horn) {
        const Vector3 from = mPG.Cells->GetDefaultCoords(horn->mBoardPos);
        mPG.Effects->ShowLater({.Delay = delay,
                                .Show = fly,
                                .From = from + Vector3(0, AboveHorn, 0),
                                .To = to,
                                .Seconds = moveTime,
                                .Key = Key::Ef_HornLinkEffect});
    }
    const auto arrive = [](PuzzleGame& game, const Later& later) { game.Effects->Show(later.Key, later.To); };
    mPG.Effects->ShowLater({.Delay = delay + moveTime,
                            .Show = arrive,
                            .To = to,
                            .Key = isChange ? Key::EF_HornChangePiece : Key::EF_HornServant});
}
