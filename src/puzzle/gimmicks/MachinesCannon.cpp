// The cats' cannon.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

PuzzleObject* Machines::Cannon() const {
    // Looked up anew on each call, so callers must expect null once the cannon has gone.
    const PieceList cannons = mPG.Cells->GetPuzzleObjects(K::NEKO_CANNON, PO_LAYER::NORMAL);
    return cannons.IsEmpty() ? nullptr : cannons.First();
}

void Machines::SetUpCannon() {
    m_Balls = m_BallsOnTheWay = 0;
    m_IsFiring = false;
    const PieceList scopes = mPG.Cells->GetPuzzleObjects(K::NEKO_CANNON_SCOPE, PO_LAYER::SPECIAL);
    // Aims at the scope that the phase places on the board, or else at cell (5, 5).
    m_Target = scopes.IsEmpty() ? Vector2Int(5, 5) : scopes.First()->mBoardPos;
}

bool Machines::SetCannonTarget(Vector2Int cell) {
    const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    // Refuses cells off the board, cells whose background can't hold a piece, and the cannon
    // itself. The old target then stays.
    if (!mPG.Cells->CheckOnBoard(cell) || !mPG.Cells->IsPlacableBG(cell.x, cell.y, PO_SIZE::X1Y1) ||
        (piece && piece->GetKind() == K::NEKO_CANNON))
        return false;
    m_Target = cell;
    return true;
}

void Machines::LoadCannon(PuzzleObject& ball) {
    if (!Cannon()) return;
    // Counted while the ball is still flying, so that IsShotDue is true at once. The second
    // counter holds back Fire until the ball is in.
    ++m_Balls;
    ++m_BallsOnTheWay;
    mPG.Turns->mTurnProcessCheckRequest = true;
    const auto load = [this] {
        constexpr float Loading = 0.5f;
        // The cannon may have gone during the flight, so it is looked up again.
        if (PuzzleObject* cannon = Cannon()) cannon->ChangeAnime(GimmickAnime::ACT, {}, true);
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_222);
        // EndTurn and SetUpCannon can set the counter to 0 while this call is pending, so it is
        // kept from going negative.
        mPG.Clock->AddPuzzleInvoke(Loading, {&mPG, [this] { m_BallsOnTheWay = std::max(m_BallsOnTheWay - 1, 0); }});
    };
    PieceEffects::MakeCollectNekoCannonBallEffect(ball, {&mPG, load});
}

void Machines::FireCannon() {
    m_IsFiring = true;
    mPG.Clock->Run(Fire());
}

// Fires a single ball. With two loaded, m_Balls drops from 2 to 1, IsCannonLoaded stays true, and
// FireCannon has to be called again.
Steps<float> Machines::Fire() {
    constexpr float Igniting = 0.4f;
    while (m_BallsOnTheWay > 0) co_yield 0;
    if (PuzzleObject* cannon = Cannon()) cannon->ChangeAnime(GimmickAnime::ACT, {}, true);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_210);
    co_yield Igniting;
    --m_Balls;
    // The target is read only now, so a cell chosen during the waits above still counts.
    mPG.Effects->Show(Key::EfcNekoCannonExplosion_template, mPG.Cells->GetDefaultCoords(m_Target));
    CrushNekoCannonBomb(m_Target);
    mPG.Camera->BoardShake(1, 5, 0.05f);
    m_IsFiring = false;
}

// Crushes a square like a bomb does. A cover over the centre is hit once more.
void Machines::CrushNekoCannonBomb(Vector2Int cell) {
    const AreaCrush::Shot shot{
        .By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), cell, PuzzleUtil::GetCrushUniqueNumber()},
        .delaytime = 0.05f,
        .fallwaittime = 0.2f};
    mPG.Areas->CrushSP_Bomb(shot, cell, 1, false);
    // Looked up after the bomb, so this sees what the bomb has left in the cell. The hit shares
    // the trigger and crush numbers of the bomb.
    if (PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL))
        mPG.Crushes->CrushOverlay(shot.By, cell, piece, 0, 0, 1);
}
