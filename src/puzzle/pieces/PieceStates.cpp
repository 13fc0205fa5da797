/*
 * Runs the life of a piece as a state machine. Each frame UpdateLogic calls Step, which runs the
 * handler of mState and repeats as long as the handlers change the state. Handlers other than
 * Birth and Stay count down mWaitTimer through IsWaiting, and ChangeState passes on the next state
 * and its wait. Requests leave their data in mCrushInfo and the fields for the new kind, which the
 * handlers read when the wait is over. A piece that leaves goes through Dying and then
 * DestroyWait, which hands it back to the board.
 */
#include "puzzle/pieces/PieceStates.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/Anime.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/island/IslandMaterialData.h"
#include "design/puzzle/PuzzleStage.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Hints.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/special/SpecialMaking.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using STATE = PuzzleObject::STATE;
namespace Key = AddressableKeyEnum;

// By STATE.
const PieceStates::Handler PieceStates::Handlers[] = {
    Birth,     StayWait,    Stay,        ChangeWait,    Change,    ChangeAfterWait, MaterialWait,   Material,
    CrushWait, Crush,       CrushWait,   CapturedCrush, SPMixWait, SPMix,           SPMixAfterWait, CollectWait,
    Collect,   ShuffleWait, ShuffleWait, Shuffle,       nullptr,   DestroyWait};

void PuzzleObject::UpdateLogic(float dt) { PieceStates::Step(*this, dt); }

// A piece may pass through several states in one frame.
void PieceStates::Step(PuzzleObject& piece, float dt) {
    // DestroyWait can end the piece inside the loop, so mDestroyed is checked before each handler.
    while (!piece.mDestroyed) {
        // Cleared before the handler runs, so that only a change made by this handler continues
        // the loop.
        piece.mStateChange = false;
        // WAIT has no handler. A piece in this state stands still until a callback, such as the
        // end of a flight, changes its state.
        if (const Handler handler = Handlers[static_cast<size_t>(piece.mState)]) handler(piece, dt);
        if (!piece.mStateChange) return;
    }
}

// Takes dt off on every call, so a wait that starts in the middle of a frame already loses that
// frame: 0.25 seconds at a dt of 0.02 leave 0.23. Call it once in each run of a handler, or the
// time passes twice as fast. It also ages the additional hits that Stay will try.
bool PieceStates::IsWaiting(PuzzleObject& piece, float dt) {
    piece.mWaitTimer -= dt;
    piece.UpdateAddtiveCrushInfosTimer(dt);
    return piece.mWaitTimer > 0;
}

// Counts the piece as crushed and starts its flight to the goal display. Returns the result of
// that effect, which MaterialWait passes on as inhaled. A piece with a material gets the
// material's effect instead, and neither score nor goal display.
bool PieceStates::CountAndFly(PuzzleObject& piece, bool addScore) {
    const PO_KIND kind = piece.GetKind();
    // Read before the piece is counted, so that its own count cannot change the answer.
    const bool hasGoal = piece.mPG.Goals->IsInhaled(kind);
    const bool isMaterial = piece.mMaterialID != 0;
    const int32_t materials = piece.AddCrushNum(kind, piece.GetForm(), 1, !isMaterial);
    if (isMaterial) {
        PieceEffects::MakeCollectMaterialEffect(piece, materials);
        return false;
    }
    if (addScore) piece.AddCrushScore();
    if (!hasGoal) return false;
    piece.mPG.Score->AddConditionKindDisplayAddNums(kind, 1, PuzzleObject::COLLECTS_TIME_TOTAL);
    return PieceEffects::MakeCollectEffectS(piece);
}

// The piece disappears from view at once. The wait only delays its destruction in DestroyWait.
void PieceStates::Remove(PuzzleObject& piece, float wait) {
    piece.SetDisplay(false);
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT, wait);
}

// Uses its own timer instead of mWaitTimer and keeps the piece hidden until that has run out.
void PieceStates::Birth(PuzzleObject& piece, float dt) {
    piece.mBirthDelayTimer -= dt;
    if (piece.mBirthDelayTimer > 0) {
        if (piece.Display()) piece.SetDisplay(false);
        return;
    }
    if (!piece.Display()) piece.SetDisplay(true);
    piece.ChangeWaitAnime(false);
    piece.ChangeState(STATE::STAY);
}

// When the wait is over, the first run sets the flag and the second clears it and changes to STAY.
// The piece therefore waits one frame longer than its timer.
void PieceStates::StayWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.mIsStayWaitOneFrame = !piece.mIsStayWaitOneFrame;
    if (!piece.mIsStayWaitOneFrame) piece.ChangeState(STATE::STAY);
}

void PieceStates::Stay(PuzzleObject& piece, float dt) {
    piece.UpdateAddtiveCrushInfosTimer(dt);
    // Tries the hits that were collected while the piece was busy, oldest first. A refused hit is
    // dropped and the next one is tried. After an accepted hit the rest stay in the list.
    while (!piece.mAddtiveCrushInfos.IsEmpty()) {
        // Must be a copy, because the entry is removed before its values are used.
        const PuzzleObject::CrushInfo hit = piece.mAddtiveCrushInfos[0];
        piece.mAddtiveCrushInfos.RemoveAt(0);
        const bool isAccepted = piece.OnCrushRequest({.By = {hit.mTrgID, hit.mTrgID, hit.mTrgPos, hit.mCrushID},
                                                      .mCrushReason = hit.mCrushReason,
                                                      .mCrushPos = hit.mCrushPos,
                                                      .mWaitTime = hit.mWaitTime,
                                                      .mCrushAfterWaitTime = NORMAL_CRUSH_FALLWAITTIME,
                                                      .mSideCrushKind = hit.mSideCrushKind,
                                                      .mCrushScore = hit.mCrushScore,
                                                      .mCrushDamage = hit.mCrushDamage});
        // A hit by the tank ends the loop even when it is refused, so later hits have to wait for
        // the next frame.
        if (isAccepted || hit.mCrushReason == CRUSHREASON::TANK) break;
    }
    if (piece.mNoClickTimer > 0) piece.mNoClickTimer -= dt;
    // A block does not outlive its group: as soon as the group is no longer valid, each of its
    // blocks removes itself here.
    if (piece.GetKind() == PO_KIND::BLOCK && !piece.mPG.Blocks->IsValidBlockGroup(piece.mGroup))
        Remove(piece, piece.mCrushAfterWaitTimer);
    // A gimmick that has met its goal only acts once mIsAllStop is set, and not again when it is
    // already leaving.
    if (piece.mGimmick.IsClearCondition && !piece.mGimmick.IsLeaving && piece.mPG.Tick->mIsAllStop)
        piece.mPG.Walks->ClearActionSnoutle(&piece);
}

void PieceStates::ChangeWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const PuzzleObject::CrushInfo& info = piece.mCrushInfo;
    const PO_KIND kind = piece.GetKind();
    // For these two reasons the old piece counts as crushed: it is counted and hits its neighbours
    // and the overlay. This must happen before Change replaces the kind, since CrushSide passes on
    // the old colour. It gives no crush score, as addScore is false.
    if (info.mCrushReason == CRUSHREASON::NORMAL || info.mCrushReason == CRUSHREASON::BLAST) {
        CountAndFly(piece, false);
        const Trigger by = piece.HitTrigger();
        piece.mPG.Crushes->CrushSide(by, piece.mBoardPos, &piece, kind, 0, NORMAL_CRUSH_FALLWAITTIME, false);
        piece.mPG.Crushes->CrushOverlay(by, piece.mBoardPos, &piece, 0, NORMAL_CRUSH_FALLWAITTIME, 1);
        PieceEffects::MakeChangeSPPieceEffect(piece, true);
    }
    if (piece.IsEventToken) piece.CrashEventTokenDisplay();
    piece.AddPlayerAttackGauge();
    if (kind <= PO_KIND::COLOR_P) piece.mPG.Areas->ColorPieceCountUpEffect(kind, piece.CellCoords());
    piece.ChangeState(STATE::CHANGE, piece.mChangeWait ? 0.25f : 0);
}

// Works in two parts. The switch finishes with the old kind according to the reason, then the code
// below sets up the new kind and chooses whether the piece stays or is crushed at once.
void PieceStates::Change(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    PuzzleGame& game = piece.mPG;
    bool isOrganic = true; // made by a match, not given to the player
    int32_t material = 0;
    // Used for changes that come from outside a match: the board must be checked again for a
    // shuffle, and the current hint may no longer fit.
    const auto boardHasChanged = [&] {
        game.Placement->mNeedCheckShuffle = true;
        game.Appeals->ResetAppealSpHint(true);
    };
    switch (piece.mCrushInfo.mCrushReason) {
        case CRUSHREASON::NONE: isOrganic = false; break;
        case CRUSHREASON::NORMAL:
        case CRUSHREASON::LANTERN_IGNITION:
        case CRUSHREASON::MUSICBOX_CLOSING: break;
        // ChangeWait counts the old piece only for NORMAL and BLAST, so it is counted here.
        case CRUSHREASON::RAINBOW_EFFECT_CHANGE:
            CountAndFly(piece, false);
            PieceEffects::MakeChangeEffect(piece, true);
            isOrganic = false;
            break;
        case CRUSHREASON::PREBOOSTER:
        case CRUSHREASON::MONSTER_QUEST_AVATER_ATTACK_BONUS:
            PieceEffects::MakeChangeEffect(piece, true);
            PuzzleUtil::PlaySE(game, Key::RC_SE_136);
            boardHasChanged();
            isOrganic = false;
            break;
        case CRUSHREASON::BIRCHNESTPOWER:
        case CRUSHREASON::REMAINDMOVEBONUS: PieceEffects::MakeChangeSPPieceEffect(piece, true); break;
        case CRUSHREASON::MONSTER_ATTACK:
        case CRUSHREASON::MONSTER_ATTACK_EXPLOSION:
        case CRUSHREASON::SWAMP: boardHasChanged(); break;
        case CRUSHREASON::BLAST: break;
        case CRUSHREASON::REVERSAL_CHANCE:
            PieceEffects::MakeChangeSPPieceEffect(piece, true);
            PuzzleUtil::PlaySE(game, Key::RC_SE_136);
            isOrganic = false;
            break;
        case CRUSHREASON::SET_MATERIAL_NORMAL:
        case CRUSHREASON::SET_MATERIAL_RARE: {
            const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
            const Shared<IslandMaterialData> table = GetTables().IslandMaterialMasterData;
            // The row is 0 for the normal material and 1 for the rare one. If the row or the item
            // is missing, or the item belongs to another colour than the new kind, material stays
            // 0 and the change goes on without it.
            const int32_t row = piece.mCrushInfo.mCrushReason == CRUSHREASON::SET_MATERIAL_RARE;
            if (!stage || !table || row >= stage->materialdatas.Count() || !stage->materialdatas[row]) break;
            const int32_t item = stage->materialdatas[row]->itemid;
            const auto info = item ? table->GetData(item) : nullptr;
            if (!info || info->piececolorid != static_cast<int32_t>(piece.mFeatureKind)) break;
            material = item;
            PieceEffects::MakeChangeEffect(piece, true);
            break;
        }
        // Reasons not listed above hit the overlay here. NORMAL and BLAST have a case of their own
        // because ChangeWait has already done it, and a second hit would count twice.
        default:
            game.Crushes->CrushOverlay(piece.HitTrigger(), piece.mBoardPos, &piece, 0, NORMAL_CRUSH_FALLWAITTIME, 1);
    }

    // The damage and the group in mCrushInfo are still read further down, so Release must leave
    // them as they are.
    PieceCrush::Release(piece); // the piece starts anew, even if its kind stays the same
    if (piece.mFeatureKind != piece.GetKind()) {
        piece.mMaterialID = 0; // it was already counted, or belonged to the old kind
        piece.SetKind(piece.mFeatureKind);
        PieceGimmick::Start(piece);
    }
    piece.SetForm(piece.mFeatureForm);
    // Cleared after use, so that a later change of the same piece does not score again.
    if (piece.mChangeScore > 0) {
        piece.AddChangeScore();
        piece.mChangeScore = 0;
    }
    piece.ResetDisplay();
    // Set only now because a change of kind clears mMaterialID above. The view was already reset
    // without the material, so it is reset once more.
    if (material) {
        piece.mMaterialID = material;
        if (piece.mGO) piece.mGO->ResetDisplay();
    }
    if (piece.GetKind() == PO_KIND::COVER_MEAT_X2Y2)
        piece.ChangeAnime(static_cast<int32_t>(Define::Anime::PO_ANIMIDX::BIRTH), {}, true);
    else piece.ChangeWaitAnime(false);
    if (piece.IsSP()) {
        game.Score->AddMakeSPNum(piece.GetKind(), piece.GetForm(), 1, isOrganic);
        if (isOrganic) piece.LightFlush();
    }
    if (PuzzleUtil::IsHornPOKind(piece.GetKind())) LaunchBoomerangs(piece);

    // The new piece is crushed without going through STAY. The bonus kinds show a combined picture
    // until then.
    if (piece.mChangeAndCrush) {
        piece.mIsCrushProcessing = true;
        if (piece.mCrushBonus && piece.mCrushBonusKind != MBCRUSH_BONUS_KIND::NORMAL)
            piece.ChangeSprite(piece.mCrushBonusKind == MBCRUSH_BONUS_KIND::STRIPE_SIDE
                                   ? "piece_bomb_and_stripe_side"
                                   : "piece_bomb_and_stripe_vertical");
        return piece.ChangeState(STATE::CRUSHWAIT, piece.mChangeAndCrushTimer);
    }
    // One point of damage pays for the change and the rest goes to the new kind: a damage of 3
    // leaves 2 for the crush that follows.
    if (piece.mCrushInfo.mCrushDamage >= 2) {
        --piece.mCrushInfo.mCrushDamage;
        piece.mIsCrushProcessing = true;
        return piece.ChangeState(STATE::CRUSHWAIT, PuzzleObject::MULTIPLE_CRUSH_WAIT_TIME);
    }
    piece.mNoClickTimer = 0.2f;
    if (piece.mChangeAfterTimer > 0) {
        piece.mWaitTimer = piece.mChangeAfterTimer;
        piece.mState = STATE::CHANGEAFTERWAIT; // the time is counted from the next frame on
        return;
    }
    // Reached only by a piece that stays, since the new kind may complete a match in its cell.
    // ChangeAfterWait makes the same request when its time is over.
    piece.mMatchCheckRequest = true;
    piece.ChangeState(STATE::STAY);
}

// A match of more than five pieces creates boomerangs in addition to the horn. They start from the outermost pieces.
void PieceStates::LaunchBoomerangs(PuzzleObject& piece) {
    // The group includes the horn itself, so at least five other pieces remain to start from.
    const Shared<PieceList> group = piece.mCrushInfo.mScoreTimmingPOs;
    if (!group || group->Count() <= 5) return;
    const Vector2Int at = piece.mBoardPos;
    PieceList others = PieceList::Empty();
    int32_t inColumn = 0, inRow = 0;
    for (PuzzleObject* other : *group) {
        if (other == &piece) continue;
        others.Add(other);
        inColumn += other->mBoardPos.x == at.x;
        inRow += other->mBoardPos.y == at.y;
    }
    // Sort key, highest first. If no other piece shares the horn's row, or none its column, the
    // match is a line and the distance along it counts. Otherwise it has two arms and the pieces
    // of the shorter one come first: with 2 others in the row and 4 in the column, the row pieces
    // get 1 and the column pieces 0. If both are equal, the column comes first.
    const auto far = [&](const PuzzleObject* other) {
        const Vector2Int away{std::abs(other->mBoardPos.x - at.x), std::abs(other->mBoardPos.y - at.y)};
        if (inRow == 0) return away.y;
        if (inColumn == 0) return away.x;
        return static_cast<int32_t>(inRow < inColumn ? away.x != 0 : away.y != 0);
    };
    others.Sort([&](const PuzzleObject* a, const PuzzleObject* b) { return far(a) > far(b); });
    piece.mPG.Boomerangs->CreateInstantBoomerang({.By = piece.HitTrigger(),
                                                  .ignoresppo = &piece,
                                                  .delaytime = 1.1f,
                                                  .fallwaittime = 0.5f,
                                                  .carpet = piece.mPG.Carpet->IsOnCarpet(at.x, at.y)},
                                                 others);
}

void PieceStates::ChangeAfterWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.mMatchCheckRequest = true;
    piece.ChangeState(STATE::STAY);
}

void PieceStates::MaterialWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const PO_KIND kind = piece.GetKind();
    bool inhaled = false;
    // Flowers are always counted as a goal, with a display delay of their own. They skip the
    // flight of CountAndFly, so inhaled stays false.
    if (kind == PO_KIND::FLOWER) {
        piece.AddCrushNum(kind, piece.GetForm(), 1, true);
        piece.AddCrushScore();
        piece.mPG.Score->AddConditionKindDisplayAddNums(kind, 1, 1.7f);
    } else {
        inhaled = CountAndFly(piece, true);
    }
    if (piece.IsEventToken) piece.CrashEventTokenDisplay();
    piece.AddPlayerAttackGauge();
    const Trigger by = piece.HitTrigger();
    // Only a normal match hits the neighbours. For other reasons the piece still hits the overlay
    // in its cell.
    if (piece.mCrushInfo.mCrushReason == CRUSHREASON::NORMAL)
        piece.mPG.Crushes->CrushSide(by, piece.mBoardPos, &piece, kind, 0, 0, piece.mCrushInfo.mIsCarpet);
    piece.mPG.Crushes->CrushOverlay(by, piece.mBoardPos, &piece, 0, 0, 1);
    if (piece.GetForm() == PO_FORM::MOVEPLUS) {
        constexpr int32_t MOVEPLUS_ADD_NUM = 2;
        piece.mPG.Score->RecoveryMoveNum(MOVEPLUS_ADD_NUM);
        piece.mPG.Score->AddMoveNum(MOVEPLUS_ADD_NUM);
    }
    // The effect makes the flight. The piece itself is hidden and stays in its cell for the same
    // time, so both must use MATERIAL_MOVE_TIME.
    PieceEffects::MakeMaterialEffect(piece, piece.mMatEffectTargetPos, PuzzleObject::MATERIAL_MOVE_TIME, inhaled);
    piece.SetDisplay(false);
    PieceEffects::MakeBoardSurfaceShineEffect(piece);
    piece.ChangeState(STATE::MATERIAL, PuzzleObject::MATERIAL_MOVE_TIME);
}

void PieceStates::Material(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const PuzzleObject* partner = piece.mSPMixBind;
    // Holds the piece back until its partner has left the mix states, because FireMix reads the
    // partner's kind and position. A partner that is already destroyed does not hold it.
    if (partner && !partner->mDestroyed && partner->IsSPMixState()) return;
    piece.mSPMixBind = nullptr;
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT, piece.mCrushAfterWaitTimer);
}

// Serves two states, the wait for an ordinary crush and the wait of a captured piece, and tells
// them apart by mState.
void PieceStates::CrushWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.ChangeState(piece.mState == STATE::CRUSHWAIT ? STATE::CRUSH : STATE::CAPTUREDCRUSH, 0);
}

void PieceStates::Crush(PuzzleObject& piece, float dt) {
    // Hit has to choose the next state. If the state stays CRUSH, the piece is hit again in the
    // next frame.
    if (!IsWaiting(piece, dt)) PieceCrush::Hit(piece);
}

// The hit goes to the piece that holds this one.
void PieceStates::CapturedCrush(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    // Passes the full damage on, while the captured piece survives and returns to STAY. The
    // trigger must be read before Release.
    piece.mPG.Crushes->CrushOverlay(piece.HitTrigger(), piece.mBoardPos, &piece, 0, 0, piece.mCrushInfo.mCrushDamage);
    piece.ChangeAppealAnime(static_cast<int32_t>(Define::Anime::PO_ANIMIDX::TAP));
    PieceCrush::Release(piece);
    piece.ChangeState(STATE::STAY);
}

void PieceStates::CollectWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const PO_KIND kind = piece.GetKind();
    PuzzleGame& game = piece.mPG;
    piece.AddCrushNum(kind, piece.GetForm(), 1, true);
    piece.mCollected = true;
    piece.AddCrushScore();
    const bool isBigDoll = kind >= PO_KIND::DOLL_A_X2Y2 && kind <= PO_KIND::DOLL_C_X2Y2;
    const bool isBird = kind == PO_KIND::WISPFINCH_GREEN || kind == PO_KIND::WISPFINCH_RED;
    // The counter changes when the effect arrives. The usual 1.333 seconds match the time given to
    // MakeCollectEffect below, so change them together.
    game.Score->AddConditionKindDisplayAddNums(kind, 1, isBigDoll ? 1.683f : isBird ? 0 : 1.333f);
    const int32_t sound = piece.Data().mSize == PO_SIZE::X1Y1 ? Key::RC_SE_174_b : Key::RC_SE_175;
    if (!GetStageContext().PuzzleSkip) SoundManager::Instance()->Play(sound, {.Port = Define::Common::Port::SE2});
    // By default the cell is released without an extra wait, as the effect flies on without the
    // piece. The birds and the cannon ball keep their cell for up to a second.
    float wait = 0;
    switch (kind) {
        case PO_KIND::WISPFINCH_RED:
            PieceEffects::MakeCollectWispfinchRedEffect(piece);
            game.Jams->AddChangePower();
            wait = 1;
            break;
        case PO_KIND::WISPFINCH_GREEN:
            PieceEffects::MakeCollectWispfinchGreenEffect(piece);
            wait = 1;
            break;
        case PO_KIND::NEKO_CANNON_BALL:
            game.Gadgets->LoadNekoCannon(piece);
            wait = 0.8f;
            break;
        default: PieceEffects::MakeCollectEffect(piece, 1.333f);
    }
    piece.SetDisplay(false);
    piece.ChangeState(STATE::COLLECT, wait);
}

void PieceStates::Collect(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT, piece.mCrushAfterWaitTimer);
}

// All pieces meet in the middle of the board, and then fly to their new cells. The state changes to WAIT before the
// flight starts, since without a view the flight ends at once.
void PieceStates::ShuffleWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const bool isEnemyAttack = piece.mState == STATE::ENEMYATTACKSHUFFLEWAIT;
    piece.ChangeState(STATE::WAIT);
    // The lowered z is kept during the flight to the middle. It is captured by value because the
    // flight starts in a callback, after this function may have returned.
    const Vector3 lifted = piece.localPosition - Vector3(0, 0, 1);
    const auto arrived = [&piece] { piece.ChangeState(STATE::SHUFFLE, 0); };
    const auto fly = [&piece, isEnemyAttack, lifted, arrived] {
        if (!isEnemyAttack) PieceEffects::TrailEffect(piece, true);
        const Vector3 parent = piece.mPG.Views->ParentPosition();
        // The target is the origin of the world, expressed in coordinates of the parent. With a
        // parent at (-4, -3) the pieces meet at the local position (4, 3).
        piece.MovePiece({-parent.x, -parent.y, lifted.z - parent.z}, 0.5f, {&piece.mPG, arrived}, Ease::InOutBack);
    };
    piece.MovePiece(lifted, 0, {&piece.mPG, fly});
}

void PieceStates::Shuffle(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.ChangeState(STATE::WAIT);
    piece.ResetDisplay();
    piece.ChangeWaitAnime(true);
    // The new cell gives the piece new neighbours, so the form of its picture is worked out again
    // from its link.
    piece.ChangePic(piece.mPG.Specials->GetFormFromPOLink(piece.mPG.Appeals->GetPOLink(&piece)));
    const auto landed = [&piece] {
        piece.mIsMovable = true;
        PieceEffects::TrailEffect(piece, false);
        piece.ChangeState(STATE::STAY);
        // The member is emptied before the call, so the callback can store a new one for another
        // shuffle without losing it.
        const Callback<> finished = std::exchange(piece.mShuffleFinishCallback, {});
        finished();
    };
    piece.MovePieceAfterShuffle(piece.mPG.Cells->GetDefaultCoords(piece.Data().mSize, Vector2(piece.mBoardPos)), 0.5f,
                                {&piece.mPG, landed}, Ease::InOutSine);
}

void PieceStates::DestroyWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    const PO_KIND kind = piece.GetKind();
    if (kind <= PO_KIND::COLOR_P) piece.mPG.Areas->ColorPieceCountUpEffect(kind, piece.CellCoords());
    // These kinds lie over other things. What they covered is given back while the piece still
    // exists, since the call needs it.
    switch (kind) {
        case PO_KIND::COVER_ACT1_X2Y2:
        case PO_KIND::COVER_MEAT_X2Y2:
        case PO_KIND::COVER_FLARNOX:
        case PO_KIND::SNOUTLE:
        case PO_KIND::TANK:
        case PO_KIND::GRAKK:
        case PO_KIND::DRAGON_BUG:
        case PO_KIND::SUPERCELL_STORM:
            piece.SetDisplay(false);
            piece.mPG.Gadgets->ReturnCovered_POCrush(&piece);
            break;
        default: break;
    }
    piece.DestroyEventToken();
    piece.mLastMovingPos = piece.mBoardPos;
    piece.UnregistContinurousTurnPO();
    // Must come last, as the piece may not be used by the board afterwards. Step still reads
    // mDestroyed, so the object itself has to outlive this call.
    piece.mPG.Placement->DestroyPuzzleObject(&piece);
}
