// Copies of collected pieces, which fly to their counters.
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/PieceKind.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/effects/PuzzleDamageTxt.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;
using ID = Define::Anime::POEFFECT_ANIMIDX;
using Leg = POGOEffect::Leg;
using K = PO_KIND;

namespace {

// Kinds whose copy has its own template or a sound.
struct Look {
    // Both ends belong to the range, which is compared by the numeric order of PO_KIND. A kind
    // inserted between them gets the same look.
    K First, Last;
    int32_t Template, Sound = 0;
    float Volume = 100;
};

// MakeCollectEffect() reads only the template of these rows, so a sound entered here would not be
// heard.
const Look Fallen[] = {
    {K::DOLL_A_X2Y2, K::DOLL_A_X2Y2, Key::POGOEffectDollA2x2},
    {K::DOLL_B_X2Y2, K::DOLL_B_X2Y2, Key::POGOEffectDollB2x2},
    {K::DOLL_C_X2Y2, K::DOLL_C_X2Y2, Key::POGOEffectDollC2x2},
    {K::BINOCULARS, K::BINOCULARS, Key::POGOEffectBinoculas},
};

// Used for pieces that are collected where they are crushed. Rows with the plain POGOEffect
// template are here for their sound alone.
const Look Crushed[] = {
    {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_01, Key::POGOEffectOreExistance},
    {K::BERRY_BUSH, K::BERRY_BUSH, Key::POGOEffectBerryBush, Key::RC_SE_178},
    {K::BERRY_BUSH9, K::BERRY_BUSH12, Key::POGOEffectBerryBush, Key::RC_SE_178},
    {K::BANANA_X2Y2, K::BANANA_X2Y2, Key::POGOEffect, Key::RC_SE_178},
    {K::BALLOON_MAKER, K::BALLOON_MAKER, Key::POGOEffectBalloonMaker, Key::RC_SE_180},
    {K::SNOUTLE, K::SNOUTLE, Key::POGOEffectSnoutleHeart},
    {K::BLUE_BERRY_01, K::BLUE_BERRY_01, Key::POGOEffectBlueBerry},
    {K::VEGE_FIELD_01, K::VEGE_FIELD_01, Key::POGOEffectVegeField},
    {K::SHELL, K::SHELL_X2Y1, Key::POGOEffect, Key::RC_SE_163, 50},
    {K::FLAG_W, K::FLAG_P, Key::POGOEffect, Key::RC_SE_176},
};

template <size_t N>
Look Find(const Look (&among)[N], K kind) {
    // The first fitting row wins. A kind without a row gets the plain template and no sound.
    for (const Look& look : among)
        if (kind >= look.First && kind <= look.Last) return look;
    return {kind, kind, Key::POGOEffect};
}

void Play(int32_t sound, float volume = 100) {
    if (sound) SoundManager::Instance()->Play(sound, {.Volume = volume});
}

// The piece must have a view, so callers test Shows() first. The result is null if the pool gives
// no POGOEffect, and each caller has to check that before it lets the copy fly.
Ref<POGOEffect> Copy(const PuzzleObject& piece, int32_t key) {
    const auto copy = piece.mPG.Effects->CreatePuzzlePoolObject(key, nullptr, {}).As<POGOEffect>();
    if (copy) copy->CopyFromPOGO(*piece.mGO, false, true);
    return copy;
}

// Knocks the copy off the board, up to the camera and away to the target.
void KnockOff(const Ref<POGOEffect>& copy, Vector3 target) {
    // The copy must not be null. It gets its target, its trail and its smaller size only on the
    // last leg; the first two just play their animations.
    copy->Fly({{.Seconds = PuzzleObject::COLLECTS_TIME_DAMAGE, .Anime = ID::DAMAGE},
               {.Seconds = PuzzleObject::COLLECTS_TIME_FLOAT, .Anime = ID::FLOAT},
               {.Seconds = PuzzleObject::COLLECTS_TIME_MOVE,
                .Anime = ID::FLOATWAIT,
                .To = target,
                // Different for each copy, so that several don't look like one.
                .Bend = {Random::Range(-1.2f, 1.2f), 0, 0},
                .Scale = 0.7f,
                .Trail = true}});
}

} // namespace

void PieceEffects::MakeCollectEffect(PuzzleObject& piece, float delaytime) {
    if (!Shows(piece)) return;
    const Ref<SceneObject> icon = piece.mPG.Hud->GetConditionIconGO(piece.GetKind());
    // Without an icon there is nowhere to fly to, so no copy is taken from the pool.
    const auto copy = icon ? Copy(piece, Find(Fallen, piece.GetKind()).Template) : nullptr;
    if (!copy) return;
    constexpr float Rising = PuzzleObject::COLLECTS_TIME_FLOAT;
    // The rise is taken off the second leg, so both together last exactly delaytime and the copy
    // arrives when the caller expects it. This needs a delaytime longer than COLLECTS_TIME_FLOAT.
    copy->Fly({{.Seconds = Rising, .Anime = ID::FLOAT},
               {.Seconds = delaytime - Rising,
                .Anime = ID::FLOATWAIT,
                .To = piece.mPG.Camera->PlaceOf(icon),
                .Scale = 0.7f,
                .Trail = true}});
}

bool PieceEffects::MakeCollectEffectS(PuzzleObject& piece) {
    if (!Shows(piece)) return false;
    const Ref<SceneObject> icon = piece.mPG.Hud->GetConditionIconGO(piece.GetKind());
    if (!icon) return false;
    const Look look = Find(Crushed, piece.GetKind());
    // Played once a counter is known, but before the copy is made, so it is heard even if the pool
    // has no copy to give.
    Play(look.Sound, look.Volume);
    const auto copy = Copy(piece, look.Template);
    if (!copy) return false;
    // From a bush, only the picked berry flies.
    const Ref<Transform> berries = piece.mGO->GetTransform()->Find("Base/Berries");
    // The points left serve as the index of the berry that has just been picked, so they must
    // already be lowered. When a bush with six berries goes from 6 to 5, child 5 flies, which is
    // the last one; at 0 it is child 0. With more points than berries the copy keeps the look of
    // the whole piece.
    if (berries && piece.mHp < berries->ChildCount()) {
        const Ref<Transform> picked = berries->Child(piece.mHp);
        // Replaces the place and the picture that Copy() took from the whole bush.
        copy->GetTransform()->SetPosition(picked->Position());
        copy->SetDisplay(picked->GetComponent<SpriteRenderer>()->GetSprite());
    }
    KnockOff(copy, piece.mPG.Camera->PlaceOf(icon, {0, -40}));
    return true;
}

void PieceEffects::MakeCollectPartEffect(PuzzleObject& piece, const SpriteRenderer& part) {
    // A null passes down through these steps: without graphics there is no icon, and without an
    // icon no copy. The pool is asked directly, not through Copy(), because the look comes from a
    // single part and not from the whole view.
    const Ref<SceneObject> icon = Shows(piece) ? piece.mPG.Hud->GetConditionIconGO(piece.GetKind()) : nullptr;
    const auto copy =
        icon ? piece.mPG.Effects->CreatePuzzlePoolObject(Key::POGOEffect, nullptr, {}).As<POGOEffect>() : nullptr;
    if (!copy) return;
    copy->CopyFromPicture(part);
    KnockOff(copy, piece.mPG.Camera->PlaceOf(icon, {0, -40}));
}

bool PieceEffects::MakeCollectMaterialEffect(PuzzleObject& piece, int32_t addNum) {
    const int32_t item = piece.mMaterialID;
    // 0 means that the piece carries no material. Nothing is opened or added then.
    if (item == 0) return false;
    PuzzleGame& game = piece.mPG;
    game.Hud->RequestOpenGetMaterialBoard(item);
    // Runs by the stage's clock whether or not a copy flies, so the material is also counted
    // without graphics. The callback holds the item and the number instead of the piece, which may
    // be gone by then.
    game.Clock->AddPuzzleInvoke(PuzzleObject::COLLECTS_TIME_TOTAL, {&game, [hud = game.Hud.get(), item, addNum] {
                                                                        hud->AddGetMaterialValue(item, addNum);
                                                                    }});
    // Looked up only after the board was asked to open, since the icon belongs to that board.
    const Ref<SceneObject> icon = Shows(piece) ? game.Hud->GetMaterialBoardIconGO(item) : nullptr;
    const auto copy = icon ? Copy(piece, Key::POGOEffect) : nullptr;
    if (copy) KnockOff(copy, game.Camera->PlaceOf(icon, {0, -40}));
    // Tells only whether something flies. False does not mean that the material was lost.
    return static_cast<bool>(copy);
}

void PieceEffects::MakeCollectTraceEffect(PuzzleObject& piece) {
    if (!Shows(piece)) return;
    const Ref<SceneObject> icon = piece.mPG.Hud->GetConditionIconGO(piece.GetKind());
    const auto copy = icon ? Copy(piece, Key::POGOEffect) : nullptr;
    if (!copy) return;
    Play(Key::RC_SE_185);
    // Rises by one unit while it grows to 1.1, flies to the icon and shrinks there: 0.45 + 0.65 +
    // 0.15 = 1.25 seconds in all.
    copy->Fly({{.Seconds = 0.45f,
                .Anime = ID::WAIT,
                .To = copy->GetTransform()->LocalPosition() + Vector3::Up,
                .Scale = 1.1f,
                .Trail = true},
               {.Seconds = 0.65f, .To = piece.mPG.Camera->PlaceOf(icon), .Scale = 1},
               {.Seconds = 0.15f, .Scale = 0.01f}});
}

float PieceEffects::MakeCollectBurrowletEffect(PuzzleObject& piece) {
    // Returning 0 lets the caller go on at once, as there is no flight to wait for.
    if (!Shows(piece)) return 0;
    const auto copy = Copy(piece, Key::POGOEffectBurrowlet);
    if (!copy) return 0;
    Play(Key::RC_SE_222, 75);
    // Asks for BURROWLET and not for the piece's own kind, since a BURROWLET_IN can be caught as
    // well and counts for the same goal.
    const Ref<SceneObject> icon = piece.mPG.Hud->GetConditionIconGO(K::BURROWLET);
    const Vector3 from = copy->GetTransform()->LocalPosition();
    // Without a counter, the copy only jumps off the board.
    const Vector3 to = icon ? piece.mPG.Camera->PlaceOf(icon) - Vector3(0, 0.35f, 0) : from - Vector3(0, 12, 0);
    constexpr float Jump = 0.3f, Start = 0.08f;
    // Longer ways take longer, but never less than 0.75 seconds. A distance of 10 gives 0.4 + 0.75
    // = 1.15; the jump off the board, with its distance of 12, gives 1.23.
    const float time = Distance(from, to) / 25 + 0.75f;
    copy->Fly({{.Seconds = Jump + Start, .Anime = ID::FLOAT},
               {.Seconds = time,
                .Anime = ID::FLOATWAIT,
                .To = to,
                .Bend = {0, 2.5f, 0},
                .Speed = Ease::Linear,
                .Turn = 45,
                .Trail = true},
               {.Seconds = 0.1f, .Scale = 0.2f}});
    // Leaves out Start and the final shrinking. With a time of 1.15 the copy reaches its target
    // after 0.38 + 1.15 = 1.53 seconds and 1.45 is returned. Burrowlet() adds 0.1, so the goal is
    // given 1.55, just after the arrival.
    return time + Jump;
}

void PieceEffects::MakeCollectWispfinchGreenEffect(PuzzleObject& piece) {
    constexpr int32_t Moves = 3;
    PuzzleGame& game = piece.mPG;
    // Grows with the column: 0.6 seconds from x = 0, 1.0 from x = 4. The callback and the copy
    // share this value, so they have to change together.
    const float flight = 0.6f + 0.1f * static_cast<float>(piece.mBoardPos.x);
    game.Score->RecoveryMoveNum(Moves);
    const auto arrive = [&game] {
        // Asked on arrival and not at the start, because the stage may be won during the flight.
        // The moves are then no longer added.
        if (game.Flow->mClinchedWin) return;
        game.Score->AddMoveNum(Moves);
        game.Hud->MakeEfCount(Moves);
    };
    // Set up before the test for graphics, so that the moves also arrive without a view, after the
    // same time.
    game.Clock->AddPuzzleInvoke(PuzzleObject::COLLECTS_TIME_FLOAT + flight, {&game, arrive});
    if (!Shows(piece)) return;
    const Ref<SceneObject> counter = game.Hud->GetMoveNumObject();
    const auto copy = counter ? Copy(piece, Key::POGOEffectWispfinchGreen) : nullptr;
    if (!copy) return;
    copy->Fly(
        {{.Seconds = PuzzleObject::COLLECTS_TIME_FLOAT, .Anime = ID::FLOAT, .Trail = true},
         {.Seconds = flight, .Anime = ID::FLOATWAIT, .To = game.Camera->PlaceOf(counter), .Speed = Ease::InCubic}});
}

void PieceEffects::MakeCollectWispfinchRedEffect(PuzzleObject& piece) {
    constexpr float Hovering = 0.75f, Flight = 0.6f;
    // Has to stay above the test for graphics, since the turn depends on it and not only the
    // picture.
    piece.mPG.Turns->mTurnProcessCheckRequest = true;
    if (!Shows(piece)) return;
    const Ref<SceneObject> cat = piece.mPG.Hud->GetCatObject();
    const auto copy = cat ? Copy(piece, Key::POGOEffectWispfinchRed_template) : nullptr;
    if (!copy) return;
    // The greeting is part of the show and is only set up if a copy flies. It comes after 0.75 +
    // 0.6 = 1.35 seconds, when the bird arrives.
    piece.mPG.Clock->AddPuzzleInvoke(Hovering + Flight,
                                     {&piece.mPG, [hud = piece.mPG.Hud.get()] { hud->GreetRedBird(); }});
    // Moves the target by up to 0.2 in each direction, so that several birds don't land on the
    // same spot.
    const auto draw = [] { return Random::Range(-0.2f, 0.2f); };
    copy->Fly({{.Seconds = Hovering, .Anime = ID::FLOAT, .Trail = true},
               {.Seconds = Flight,
                .Anime = ID::FLOATWAIT,
                .To = piece.mPG.Camera->PlaceOf(cat) + Vector3(draw(), draw(), 0),
                .Speed = Ease::InCubic}});
}

void PieceEffects::MakeCollectNekoCannonBallEffect(PuzzleObject& piece, const Callback<>& finished) {
    const PieceList cannons = piece.mPG.Cells->GetPuzzleObjects(K::NEKO_CANNON, PO_LAYER::NORMAL);
    // The callback has to be called on every path, or whoever waits for it would wait forever.
    // Without a cannon that happens at once.
    if (cannons.IsEmpty()) return finished();
    const PuzzleObject& cannon = *cannons.First();
    // Only the distance in columns counts, to either side: a ball 3 columns away flies for 0.5 +
    // 0.3 = 0.8 seconds, after the aiming.
    const auto columns = static_cast<float>(std::abs(piece.mBoardPos.x - cannon.mBoardPos.x));
    const float flight = 0.5f + 0.1f * columns;
    constexpr float Aiming = PuzzleObject::COLLECTS_TIME_FLOAT + 0.2f;
    // The clock calls back even if no copy can be made; the flight below only has to last just as
    // long.
    piece.mPG.Clock->AddPuzzleInvoke(Aiming + flight, finished);
    const auto copy = Shows(piece) ? Copy(piece, Key::POGOEffectNekoCannonball_template) : nullptr;
    if (!copy) return;
    copy->Fly({{.Seconds = Aiming, .Anime = ID::FLOAT, .Trail = true},
               {.Seconds = flight, .Anime = ID::FLOATWAIT, .To = cannon.localPosition, .Speed = Ease::InCubic}});
}

// Shows the flight and nothing more. What the strike does to the moves has to be timed by the
// caller with the same time.
void PieceEffects::MakeStrikeEffect(PuzzleObject& piece, float time) {
    if (!Shows(piece)) return;
    const Ref<SceneObject> counter = piece.mPG.Hud->GetMoveNumObject();
    const auto copy = counter ? Copy(piece, Key::POGOEffect) : nullptr;
    if (copy)
        copy->Fly({{.Seconds = time,
                    .Anime = ID::FLOATWAIT,
                    .To = piece.mPG.Camera->PlaceOf(counter),
                    .Speed = Ease::InCubic,
                    .Trail = true}});
}

void PieceEffects::MakeDamageDisplay(const PuzzleObject& piece, int32_t damage) {
    if (!Shows(piece)) return;
    // Halfway between the piece and the cell that was hit, so on a large monster the number stays
    // close to its middle but leans towards the hit: x = 4 and x = 6 give 5.
    const Vector3 at = (piece.localPosition + piece.mPG.Cells->GetDefaultCoords(piece.mCrushInfo.mCrushPos)) * 0.5f;
    const auto number =
        piece.mPG.Effects->CreatePuzzlePoolObject(Key::PuzzleDamageTxt, nullptr, at).As<PuzzleDamageTxt>();
    if (number) number->SetNums(damage);
}
