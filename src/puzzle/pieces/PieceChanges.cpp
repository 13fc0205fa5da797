// The effects of pieces that turn into others, and of machines that throw things onto the board.
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/CustomCurves.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"

namespace Key = AddressableKeyEnum;
using ID = Define::Anime::POEFFECT_ANIMIDX;

static void ShowChange(const PuzzleObject& piece, int32_t effect, bool se) {
    if (!PieceEffects::Shows(piece)) return;
    piece.mPG.Effects->Show(effect, piece.mGO->GetTransform()->LocalPosition());
    if (se) PuzzleUtil::PlaySE(piece.mPG, Key::RC_SE_136);
}

void PieceEffects::MakeChangeEffect(PuzzleObject& piece, bool se) { ShowChange(piece, Key::Ef_ChangePiece, se); }
void PieceEffects::MakeChangeSPPieceEffect(PuzzleObject& piece, bool se) {
    ShowChange(piece, Key::Ef_SpecialPieceGenerate, se);
}

static float MaterialSpeed(float share) {
    const Shared<CustomCurves> curves = GetTables().mCustomCurves;
    const Curve* curve = curves ? curves->mCurvesDict.Find(CustomCurves::KIND::PUZZLE_MATERIAL_MOVE) : nullptr;
    return curve ? curve->Evaluate(share) : Eased(Ease::InCubic, share);
}

void PieceEffects::MakeMaterialEffect(PuzzleObject& piece, Vector3 target, float time, bool inhaled) {
    if (!Shows(piece)) return;
    const auto copy = piece.mPG.Effects->CreatePuzzlePoolObject(Key::POGOEffect, nullptr, {}).As<POGOEffect>();
    if (!copy) return;
    copy->CopyFromPOGO(*piece.mGO, inhaled);
    copy->Fly({{.Seconds = time, .Anime = ID::WAIT, .To = target, .Curved = MaterialSpeed}});
}

void PieceEffects::MakeCookiePotScatterEffect(PuzzleObject& piece, const Text& spriteName, Vector3 target,
                                              float timeMove, float timeWaitAfterMove) {
    if (!Shows(piece)) return;
    const auto copy = piece.mPG.Effects->CreatePuzzlePoolObject(Key::POGOEffect, nullptr, {}).As<POGOEffect>();
    if (!copy) return;
    copy->CopyFromPOGO(*piece.mGO);
    copy->SetDisplay(PuzzleUtil::GetPuzzleSprite(spriteName));
    // The bend brings the copy closer to the camera.
    copy->Fly({{.Seconds = timeMove, .Anime = ID::WAIT, .To = target, .Bend = {0, 0.75f, -5}, .Speed = Ease::Linear},
               {.Seconds = timeWaitAfterMove}});
}

void PieceEffects::MakePieNibbleEffect(PuzzleObject& pie, const SpriteRenderer& slice, Vector2 away) {
    if (!Shows(pie)) return;
    const auto copy = pie.mPG.Effects->CreatePuzzlePoolObject(Key::POGOEffectPieNibble, nullptr, {}).As<POGOEffect>();
    if (!copy) return;
    copy->CopyFromPicture(slice);
    constexpr float Rising = 0.35f, Bite = 0.17f;
    const Vector3 out = copy->GetTransform()->LocalPosition() + Vector3(away * 0.9f);
    copy->Fly({{.Seconds = Rising, .To = out, .Speed = Ease::OutBack, .Scale = 1.15f},
               {.Seconds = Bite, .Speed = Ease::InBack, .Scale = 0.8f, .Trail = true},
               {.Seconds = Bite, .Speed = Ease::InBack, .Scale = 0.45f},
               {.Seconds = Bite, .Speed = Ease::InBack, .Scale = 0.05f}});
    const auto chew = [](PuzzleGame&, const PuzzleEffects::Later&) {
        SoundManager::Instance()->Play(Key::RC_SE_228, {.Volume = 70});
    };
    pie.mPG.Effects->ShowLater({.Delay = Rising, .Show = chew});
}
