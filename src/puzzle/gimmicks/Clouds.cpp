/*
 * Covers the pieces below the clouds for as long as the binoculars goal of the phase is open, and
 * takes the clouds away once it is reached. SetUp decides whether the phase has clouds that
 * matter, IsDue tells when Clear may be called, and Clear starts Vanish, which runs over several
 * steps of the clock while IsPerforming is true.
 */
#include "puzzle/gimmicks/Clouds.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"

using namespace Define::Puzzle;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

PieceList Clouds::All() const {
    PieceList clouds = PieceList::Empty();
    for (const K kind : {K::CLOUD_1x1, K::CLOUD_3x2, K::CLOUD_4x3, K::CLOUD_6x4, K::CLOUD_8x6})
        for (PuzzleObject* cloud : mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::SPECIAL)) clouds.Add(cloud);
    return clouds;
}

void Clouds::SetUp() {
    // Without both the goal and a cloud, nothing is covered and IsDue stays false.
    m_IsThere = mPG.Goals->IsWanted(PO_CONDITION_KIND::BINOCULAS) && !All().IsEmpty();
    m_IsVanishing = false;
    if (m_IsThere) Cover(true);
}

void Clouds::Cover(bool isCovered) {
    for (PuzzleObject* cloud : All()) {
        const auto cover = isCovered ? &BoardPlacement::CoverLayer : &BoardPlacement::UnCoverLayer;
        (*mPG.Placement.*cover)(cloud->mBoardPos.x, cloud->mBoardPos.y, cloud->Data().mSize, nullptr);
    }
    mPG.Gadgets->ShowCoverChanges();
}

bool Clouds::IsDue() const { return m_IsThere && mPG.Goals->IsReached(PO_CONDITION_KIND::BINOCULAS); }

void Clouds::Clear() {
    // IsDue turns false at once, so the clouds aren't cleared a second time while Vanish runs.
    m_IsThere = false;
    m_IsVanishing = true;
    mPG.Clock->Run(Vanish());
}

Steps<float> Clouds::Vanish() {
    // The fade starts at about 2.42, the pieces are uncovered at 2.67 and the clouds destroyed at
    // 2.92. The clouds must exist until then, since Cover(false) takes the cells to uncover from
    // them.
    constexpr float Joy = 2.4166667f, Thinning = 0.25f, Vanishing = 0.25f;
    mPG.Hud->DisplayComboGauge(false);
    for (PuzzleObject* cloud : All()) cloud->IsCoverPiece = false;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_170);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_066);
    mPG.Effects->Show(Key::Ef_CompassComplete,
                      mPG.Cells->GetDefaultCoords(PO_SIZE::X1Y1, mPG.Cells->Phase().bi_center));
    co_yield Joy;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_171);
    for (PuzzleObject* cloud : All()) cloud->ChangeAnime(GimmickAnime::FADEOUT, {}, true);
    co_yield Thinning;
    Cover(false); // before the clouds are completely invisible
    co_yield Vanishing;
    for (PuzzleObject* cloud : All()) mPG.Placement->DestroyPuzzleObject(cloud);
    mPG.Hud->DisplayComboGauge(true);
    m_IsVanishing = false;
}
