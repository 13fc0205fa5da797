/*
 * Draws a gimmick from the state of its logic piece: the sprite, its rotation, the hits that are
 * left, and the animations for hits and landing. ResetDisplay brings the view in line with the
 * piece. ShowHit calls it first, then plays the hit and lets an emptied container drop. FindAnime
 * looks among the gimmicks' own animations before it falls back to those of the base class.
 */
#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

#include "core/define/Anime.h"
#include "core/define/PieceKind.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/PuzzleFreeFallEffect.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/pieces/views/GimmickLook.h"

COMPONENT(PuzzleObjectGOGimmick, BASE(PuzzleObjectGO), FIELD_AS(m_Hp, "Hp"), FIELD_AS(m_Berries, "Berries"),
          FIELD_AS(m_Sparks, "Sparks"));

namespace {

constexpr int32_t InFront = 4001; // in front of all pieces

} // namespace

// Gives each new pig another colour than the last one.
void PuzzleObjectGOGimmick::Init() {
    if (nowTemplateKind == Define::Puzzle::PO_TEMPLATE_KIND::SNOUTLE) {
        constexpr Color Skins[] = {{1, 1, 1}, {1, 0.88f, 0.62f}, {0.86f, 0.84f, 1}};
        static Static<int32_t> Last;
        // A step of 1 or 2, taken modulo 3, can't come back to the same entry: after 2 follows 0
        // or 1.
        Last = (Last + Random::Range(1, 3)) % 3;
        m_Tint = Skins[Last];
    }
    PuzzleObjectGO::Init();
    // The size of a plant depends on the leaves above it, which were created later.
    if (!mLogic || nowTemplateKind != Define::Puzzle::PO_TEMPLATE_KIND::DEADLEAVES) return;
    const PuzzleObject* below = mLogic->mPG.Cells->GetPuzzleObject(mLogic->mBoardPos, Define::Puzzle::PO_LAYER::NORMAL);
    if (below && below->mGO) below->mGO->ResetDisplay();
}

void PuzzleObjectGOGimmick::ResetDisplay() {
    PuzzleObjectGO::ResetDisplay();
    if (!mLogic) return;
    if (const Text sprite = GimmickLook::SpriteName(*mLogic, nowTemplateKind); !sprite.IsEmpty())
        ChangeBaseSprite(sprite);
    GetTransform()->SetLocalEulerAngles({0, 0, GimmickLook::Turn(nowTemplateKind)});
    // With two hits left, children 0 and 1 are visible and the rest are hidden.
    for (int32_t i = 0; m_Berries && i < m_Berries->ChildCount(); ++i) {
        m_Berries->Child(i)->GetSceneObject()->SetActive(i < mLogic->mHp);
        m_Berries->Child(i)->GetComponent<SpriteRenderer>()->SetSprite(
            PuzzleUtil::GetPuzzleSprite(mLogic->IsBanana ? "piece_banana" : "piece_berry"));
    }
    constexpr int32_t MostShown = 99;
    // 120 hits show as 99, and a piece without hits left shows no number.
    if (m_Hp) m_Hp->SetText(mLogic->mHp > 0 ? Text(std::to_string(std::min(mLogic->mHp, MostShown))) : Text());
    Cover(mLogic->mCoverd); // the last piece of this view may have been covered
}

void PuzzleObjectGOGimmick::ShowHit() {
    ResetDisplay();
    if (!mLogic) return;
    // After the last hit on an action piece, the callback leaves the wait flag as it is; after
    // other hits it clears the flag.
    const bool isLast = mLogic->mHp < 1 && mLogic->IsActionPiece;
    ChangeAnime(isLast ? GimmickAnime::LASTHIT : GimmickAnime::HIT,
                {this,
                 [this, isLast] {
                     if (mLogic && !isLast) mLogic->ChangeWaitAnime(false);
                 }},
                true);
    // Has to come after ResetDisplay, which can set the base sprite again and would bring the
    // dropped container back.
    if (mLogic->mHp < 1 && (mLogic->IsBanana || mLogic->IsCrayon)) DropBase();
}

// Lets the empty container of bananas or bottles fall off the board.
void PuzzleObjectGOGimmick::DropBase() {
    if (!PieceEffects::Shows(*mLogic) || !mBaseSpriteRender) return;
    // The copy gets the view's parent, so it isn't tied to the view and doesn't follow when the
    // view moves.
    const Ref<SceneObject> fallen = Instantiate(mBaseTransform->GetSceneObject(), GetTransform()->Parent(), true);
    fallen->GetComponent<SpriteRenderer>()->SetSortingOrder(InFront);
    fallen->AddComponent<PuzzleFreeFallEffect>()->FallStart();
    // Cleared after the copy is made, since the copy takes its sprite from here.
    mBaseSpriteRender->SetSprite(nullptr);
}

void PuzzleObjectGOGimmick::Cover(bool covered) {
    if (m_Sparks) m_Sparks->SetActive(!covered);
    if (m_Hp) m_Hp->GetSceneObject()->SetActive(!covered);
}

// Large dolls sway when they land.
void PuzzleObjectGOGimmick::OnBound() {
    using Kind = Define::Puzzle::PO_KIND;
    // This compares enum values, so a kind that is placed between these two also sways.
    if (!mLogic || mLogic->GetKind() < Kind::DOLL_A_X2Y2 || mLogic->GetKind() > Kind::DOLL_C_X2Y2) return;
    const auto rest = [this] {
        if (mLogic) mLogic->ChangeWaitAnime(false);
    };
    ChangeAnime(GimmickAnime::BOUNCE, {this, rest}, true);
}

const PieceAnime* PuzzleObjectGOGimmick::FindAnime(int32_t animidx) const {
    const bool isWait = animidx == static_cast<int32_t>(Define::Anime::PO_ANIMIDX::WAIT);
    // For living gimmicks, breathing takes the place of any other waiting animation.
    if (isWait && GimmickLook::IsAlive(nowTemplateKind)) return &GimmickAnime::Breathing();
    const PieceAnime* own = PieceAnime::Find(GimmickAnime::All(), animidx);
    return own ? own : PuzzleObjectGO::FindAnime(animidx);
}
