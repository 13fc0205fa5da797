/*
 * Holds the logical state of one piece and answers what the piece can do at the moment: move,
 * link, match or be hit. Objects are reused, so Init() must reset what the last use left behind
 * before InitKind() adds the data of special kinds. The kind drives most answers: UpdateKind()
 * turns it into flags, and Data() looks up its table row on first use. The can-do checks combine
 * that row with the piece's own switches and its current state. The view is optional and linked in
 * both directions through SetGO() and DetachGO().
 */
#include "puzzle/pieces/PuzzleObject.h"

#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/island/IslandMaterialData.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageTurns.h"
#include "session/PuzzleObjects.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

// Both ends are included. The result depends on the order of the enum, so a kind inserted between
// two ends joins that range.
constexpr bool IsIn(PO_KIND kind, PO_KIND first, PO_KIND last) { return kind >= first && kind <= last; }

// The properties of each kind. Most kinds have none.
constexpr struct {
    PO_KIND First, Last;
    // Points to the flag that a matching kind sets. Several rows can share one flag, and a row can
    // set a second one.
    bool PuzzleObject::*Is;
    bool PuzzleObject::*IsToo = nullptr;
} Categories[] = {
    {PO_KIND::COLOR_W, PO_KIND::COLOR_GRAY, &PuzzleObject::IsColor},
    {PO_KIND::ROCKET_H, PO_KIND::HORN_GRAY, &PuzzleObject::IsSPKind},
    {PO_KIND::BOOMERANG, PO_KIND::BOOMERANG, &PuzzleObject::IsSPKind},
    {PO_KIND::RAGE_TONIC, PO_KIND::RAGE_TONIC, &PuzzleObject::IsSPKind},
    {PO_KIND::RECOVERY, PO_KIND::RECOVERY, &PuzzleObject::IsSPKind},
    {PO_KIND::CRAYON_3_SAME, PO_KIND::CRAYON_6_DIFF, &PuzzleObject::IsCrayon},
    {PO_KIND::BUBBLE_MAKER1, PO_KIND::BUBBLE_MAKER2, &PuzzleObject::IsBubbleMaker},
    {PO_KIND::BANANA_X2Y2, PO_KIND::BANANA_X2Y2, &PuzzleObject::IsBanana},
    {PO_KIND::COLOR_STONE_R_1, PO_KIND::COLOR_STONE_GRAY_3, &PuzzleObject::IsColorWoodBox},
    {PO_KIND::COLOR_STONE_R_4, PO_KIND::COLOR_STONE_GRAY_4, &PuzzleObject::IsColorWoodBox},
    {PO_KIND::COLOR_JAMCOOKIE_R_1, PO_KIND::COLOR_JAMCOOKIE_GRAY_3, &PuzzleObject::IsColorJamCookie},
    {PO_KIND::PCBOX1, PO_KIND::PCBOX3, &PuzzleObject::IsPresentCarnivalBox},
    {PO_KIND::TRACE_X2Y1, PO_KIND::TRACE_X3Y3, &PuzzleObject::IsTrace},
    {PO_KIND::COVER_ACT1_X2Y2, PO_KIND::COVER_FLARNOX, &PuzzleObject::IsCoverPiece, &PuzzleObject::IsActionPiece},
    {PO_KIND::CLOUD_1x1, PO_KIND::CLOUD_8x6, &PuzzleObject::IsCoverPiece},
    {PO_KIND::SNOUTLE, PO_KIND::SNOUTLE, &PuzzleObject::IsCoverPiece, &PuzzleObject::IsActionPiece},
    {PO_KIND::SNOUTLE_POINT_1, PO_KIND::SNOUTLE_POINT_5, &PuzzleObject::IsActionPiece},
    {PO_KIND::BLOCK, PO_KIND::BLOCK, &PuzzleObject::IsCoverPiece},
    {PO_KIND::DEADLEAVES_1, PO_KIND::DEADLEAVES_4, &PuzzleObject::IsCoverPiece},
    {PO_KIND::TANK, PO_KIND::TANK, &PuzzleObject::IsCoverPiece, &PuzzleObject::IsActionPiece},
    {PO_KIND::TANK_ROTATE, PO_KIND::TANK_ROTATE, &PuzzleObject::IsActionPiece},
    {PO_KIND::GRAKK, PO_KIND::GRAKK, &PuzzleObject::IsCoverPiece, &PuzzleObject::IsActionPiece},
    {PO_KIND::DRAGON_BUG, PO_KIND::DRAGON_BUG, &PuzzleObject::IsActionPiece},
    {PO_KIND::SUPERCELL_STORM, PO_KIND::SUPERCELL_STORM, &PuzzleObject::IsActionPiece},
    {PO_KIND::SNOW_MAN, PO_KIND::SNOW_MAN, &PuzzleObject::IsActionPiece},
    {PO_KIND::NEKO_CANNON_SCOPE, PO_KIND::NEKO_CANNON_SCOPE, &PuzzleObject::IsActionPiece},
    {PO_KIND::CHAIN1, PO_KIND::CHAIN2, &PuzzleObject::IsCapture},
    {PO_KIND::ICE_1, PO_KIND::ICE_2, &PuzzleObject::IsCapture},
    {PO_KIND::WATER_BULLET, PO_KIND::WATER_BULLET, &PuzzleObject::IsCapture},
    {PO_KIND::BUBBLE, PO_KIND::BUBBLE, &PuzzleObject::IsCapture},
    {PO_KIND::PARALYSIS, PO_KIND::PARALYSIS, &PuzzleObject::IsCapture},
    {PO_KIND::BLADE_FALL, PO_KIND::BLADE_FALL, &PuzzleObject::IsCapture},
    {PO_KIND::SWAMP1, PO_KIND::SWAMP3, &PuzzleObject::IsSwamp},
};

// Kinds that can follow another piece. As captures they don't hold a piece in place, see
// IsCapturedStop().
constexpr PO_KIND FollowKinds[] = {PO_KIND::ICE_1, PO_KIND::ICE_2, PO_KIND::BUBBLE, PO_KIND::POISON,
                                   PO_KIND::NEEDLE_TARGET};

template <size_t N>
bool IsOneOf(PO_KIND kind, const PO_KIND (&kinds)[N]) {
    return std::find(std::begin(kinds), std::end(kinds), kind) != std::end(kinds);
}

} // namespace

PuzzleObject::PuzzleObject(PuzzleGame& game) : mPG(game) {
    mMoveInfoList.Reserve(30);
    mMoveInfoDetailList.Reserve(30);
    mDamageIDs.Reserve(10);
}

// Tells the view to let go, or it would keep a pointer to a destroyed piece.
PuzzleObject::~PuzzleObject() { DetachGO(); }

// Setting the same kind again does nothing, so it doesn't clear the crush flags either.
void PuzzleObject::SetKind(PO_KIND kind) {
    if (kind == mKind) return;
    mKind = kind;
    UpdateKind();
}

void PuzzleObject::SetForm(PO_FORM form) {
    mForm = form;
    UpdateForm();
}

void PuzzleObject::UpdateForm() { IsSPForm = mForm == PO_FORM::BIRCHNEST || mForm == PO_FORM::MOVEPLUS; }

void PuzzleObject::UpdateKind() {
    // The cached row belongs to the old kind. Data() fetches the new one when it is next needed.
    mData = nullptr;
    mIsCrushProcessing = mCrushed = mCollected = false;
    // All flags are cleared before any is set, because rows share flags. In a single loop, a
    // rocket would get IsSPKind from its own row and lose it again at the row for BOOMERANG.
    for (const auto& category : Categories) {
        this->*category.Is = false;
        if (category.IsToo) this->*category.IsToo = false;
    }
    for (const auto& category : Categories) {
        if (!IsIn(mKind, category.First, category.Last)) continue;
        this->*category.Is = true;
        if (category.IsToo) this->*category.IsToo = true;
    }
}

// Finds the table row once and keeps it until the kind changes. A kind without a row gets a
// default one, so callers needn't check for null.
const PuzzleObjectDatas::PuzzleObjectData& PuzzleObject::Data() {
    if (!mData) {
        static const PuzzleObjectDatas::PuzzleObjectData Unknown;
        // The table outlives the stage, so a plain pointer is enough.
        const auto data = PuzzleObjects::GetPuzzleObjectData(mKind);
        mData = data ? data.Get() : &Unknown;
    }
    return *mData;
}

void PuzzleObject::Init(int32_t id, PO_KIND kind, PO_FORM form, Vector2Int cell, PO_LAYER layer, float birthDelay) {
    mID = id;
    mMatchID = mMaterialID = 0;
    // Written directly instead of through SetKind(), which would skip the update if the reused
    // object had the same kind before.
    mKind = kind;
    mForm = form;
    UpdateKind();
    UpdateForm();

    mBoardPos = cell;
    // Needs the size from the table, so the kind must be updated before this line.
    localPosition = mPositionBefore = mPG.Cells->GetDefaultCoords(Data().mSize, Vector2(cell));
    localScale = {1, 1, 1};
    localEulerAngles = {};
    mDirectPositionMode = false;
    mLayer = layer;
    mBirthDelayTimer = birthDelay;
    mLastMovingPos = {-1, -1};
    mWentRound = -1;
    mMatchCheckRequest = mResisteredContinurousTurnPO = false;
    mNoClickTimer = mCrushAfterWaitTimer = mDestroyedAfterDisplayTimer = 0;
    mChangeScore = 0;

    mBoundFlag = mShakeFlag = mFloatFlag = false;
    mBoundPosition = mBoundVelocity = mShakePosition = mFloatZNormPos = {};
    mSpring = mSlowSpring = mSpringScale = SpringMotion();
    mFloatZ = mFloatZVelocity = 0;

    mDamageIDs.Clear();
    mMoveInfoList.Clear();
    mMoveInfoDetailList.Clear();
    mAddtiveCrushInfos.Clear();
    mAddtiveTurnCrushPos.Clear();
    mFollowers.Clear();
    mFollowPuzzleObject = nullptr;
    OnFollowingPuzzleObjectDying.Clear();
    mCrushInfo = CrushInfo();

    mDestroyed = mCollected = mChangeAndCrush = mCrushBonus = mActionPiecePlaying = false;
    mKeepHide = mCoverd = mVelocityAdjustedFrame = mRemaindMoveBonusPO = mBoolWork0 = false;
    // Removes all restrictions from the last use of this object.
    mIsMovable = mFunctionEnable = mChangeWait = mIsSPCrushable = mIsMatchable = mIsSwappable = mIsLinkable = true;
    mIsRisingSpringWater = mIsCutOffRocket = mIsStayWaitOneFrame = false;
    mHp = 0;
    mGroup = -1;
    mVelocity = mChangeAndCrushTimer = mChangeAfterTimer = mWaitTimer = 0;
    mCrushBonusKind = MBCRUSH_BONUS_KIND::NORMAL;
    mActionPieceState = mActionPieceIntWork0 = 0;
    mSPMixKind = PO_SPMIXKIND::NONE;
    mSPMixBind = nullptr;
    mBomb2Dist = 1;
    mGravityRate = mInitVelocityRate = 1;
    mCreateBgObj = nullptr;
    mCapturedKind = PO_KIND::NONE;
    ChangeState(STATE::BIRTH);
    ChangeMoveState(MOVE_STATE::STAY);
    // Must come last, since it sets values such as mHp and mGroup that the lines above reset.
    InitKind();
}

// Initialises the data that only some kinds have.
void PuzzleObject::InitKind() {
    PieceGimmick::Start(*this);
    mCrayonColors = nullptr;
    switch (mKind) {
        case PO_KIND::CRAYON_3_SAME:
        case PO_KIND::CRAYON_6_SAME:
            // The random colour is drawn once and repeated, so CRAYON_3_SAME gets three equal
            // colours.
            mCrayonColors =
                List<PO_KIND>::OfSize(mKind == PO_KIND::CRAYON_3_SAME ? 3 : 6, mPG.Ratios->GetRandomPOKind());
            break;
        case PO_KIND::CRAYON_3_DIFF: mCrayonColors = mPG.Ratios->GetRandomCrayonColors(3); break;
        case PO_KIND::CRAYON_6_DIFF: mCrayonColors = mPG.Ratios->GetRandomCrayonColors(6); break;
        case PO_KIND::BLOCK: InitBlock(); break;
        default:
            if (IsIn(mKind, PO_KIND::PIE_01, PO_KIND::PIE_10)) InitPie();
            if (IsSwamp) {
                ResetSwampTurn();
                mPG.Turns->mTurnProcessCheckRequest = true;
            }
    }
    if (!IsCrayon) return;
    mPieColors = mCrayonColors; // the colours are removed one by one
    // One hit point for each colour, so a crayon with three colours starts with 3.
    mHp = mPieColors.Count();
}

void PuzzleObject::InitBlock() {
    using Exchange = PuzzleObjectExchangeDatas::PuzzleObjectExchangeData::EXCHANGE_KIND;
    const auto tile = mPG.Layout->GetExchangeData(mBoardPos, PO_PLACABLE_KIND::OVERLAY2);
    // A block whose tile names no group keeps mGroup at -1 and mHp at 0, and isn't registered.
    if (!tile || tile->ExchangeKind < Exchange::BLOCK_GROUP_0 || tile->ExchangeKind > Exchange::BLOCK_GROUP_9) return;
    // The distance from the first group is the group number: BLOCK_GROUP_0 gives 0, and an entry
    // three values higher gives 3.
    mGroup = static_cast<int32_t>(tile->ExchangeKind) - static_cast<int32_t>(Exchange::BLOCK_GROUP_0);
    mHp = 4;
    // Registered only after its group and hit points are set.
    mPG.Blocks->AddBlockGroup(this);
}

// Fills mPieColors from the stage's row for this pie. Fixed colours are taken as they are, and
// each random placeholder is replaced by a colour of the stage. Without stage data or a matching
// row, the pie has no colours and mHp stays as it was.
void PuzzleObject::InitPie() {
    using Color = PuzzleStageData::ePieColorKind;
    constexpr int32_t PlainColors = 5;
    mPieColors = List<PO_KIND>::Empty(); // this object may have been another pie before
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return;
    // Rows are numbered from 1, so PIE_01 looks for row 1.
    const int32_t id = static_cast<int32_t>(mKind) - static_cast<int32_t>(PO_KIND::PIE_01) + 1;
    const auto* pie = stage->mPieCondition.Find([&](const auto& row) { return row->mIdentifer == id; });
    if (!pie) return;
    const List<Color>& wanted = (*pie)->mColorKind;

    // Remembers the colour drawn for each placeholder. If RANDOM_1 appears twice in the list, both
    // entries get the same colour.
    PO_KIND chosen[PlainColors] = {PO_KIND::NONE, PO_KIND::NONE, PO_KIND::NONE, PO_KIND::NONE, PO_KIND::NONE};
    // A stage either lists its colours or gives a number of them. With a Colornum of 4, the values
    // 0 to 3 are allowed.
    const auto isAllowed = [&](PO_KIND color) {
        return stage->IsColorSpecified ? stage->ColorSpecifiedList.Contains(color)
                                       : static_cast<int32_t>(color) < stage->Colornum;
    };
    // A free colour is allowed in the stage, isn't a fixed colour of this pie and hasn't been
    // drawn for another placeholder.
    const auto isFree = [&](PO_KIND color) {
        return isAllowed(color) && !wanted.Contains(static_cast<Color>(color)) && !IsOneOf(color, chosen);
    };
    // Equals the final length of mPieColors, since each entry adds exactly one colour.
    mHp = wanted.Count();
    for (const Color entry : wanted) {
        if (entry < Color::RANDOM_1) {
            mPieColors.Add(static_cast<PO_KIND>(entry));
            continue;
        }
        // RANDOM_1 uses slot 0 and the next placeholder slot 1. The remainder keeps the index
        // inside the array.
        PO_KIND& slot = chosen[(static_cast<int32_t>(entry) - static_cast<int32_t>(Color::RANDOM_1)) % PlainColors];
        if (slot == PO_KIND::NONE) {
            // If the stage has no unused colour left, one of its colours is used again.
            bool anyFree = false;
            // Checked before drawing, since the loop below would never end without a free colour.
            // Example: Colornum is 3 and the pie wants colours 0, 1 and two different
            // placeholders. The first placeholder gets 2. The second finds nothing free, so it
            // keeps its draw if that is below 3, and otherwise takes COLOR_W.
            for (int32_t color = 0; color < PlainColors; ++color) anyFree |= isFree(static_cast<PO_KIND>(color));
            PO_KIND color = static_cast<PO_KIND>(PuzzleUtil::Random(0, PlainColors));
            while (anyFree && !isFree(color)) color = static_cast<PO_KIND>(PuzzleUtil::Random(0, PlainColors));
            if (!anyFree && !isAllowed(color))
                color = stage->IsColorSpecified && !stage->ColorSpecifiedList.IsEmpty() ? stage->ColorSpecifiedList[0]
                                                                                        : PO_KIND::COLOR_W;
            slot = color;
        }
        mPieColors.Add(slot);
    }
}

void PuzzleObject::ResetSwampTurn() { mSwampTurn = PuzzleUtil::Random(1, 2); }

void PuzzleObject::SetGO(const Ref<PuzzleObjectGO>& view) {
    mGO = view;
    view->SetLogic(this);
}

// The view is told first, while the reference to it still exists.
void PuzzleObject::DetachGO() {
    if (mGO) mGO->DetachLogic();
    mGO = nullptr;
}

// Raises mStateChange only for a real change. Asking for the current state again doesn't restart
// it.
void PuzzleObject::ChangeState(STATE state) {
    if (state == mState) return;
    mState = state;
    mStateChange = true;
}

void PuzzleObject::ChangeMoveState(MOVE_STATE state) {
    if (state == mMoveState) return;
    mMoveState = state;
    mMoveStateChange = true;
}

bool PuzzleObject::IsFollowGimmick() const { return IsOneOf(mKind, FollowKinds); }

// Leaves the old target first, so this piece is in the follower list of one piece at most, and
// only once. The new target must not be null.
void PuzzleObject::SetFollowPuzzleObject(PuzzleObject* piece) {
    DetachFollowPuzzleObject();
    mFollowPuzzleObject = piece;
    piece->mFollowers.Add(this);
}

void PuzzleObject::DetachFollowPuzzleObject() {
    if (mFollowPuzzleObject) mFollowPuzzleObject->mFollowers.Remove(this);
    mFollowPuzzleObject = nullptr;
}

// True only for captures that hold the piece still. A piece in CHAIN1 is stopped, but one in ICE_1
// isn't, because the ice follows it.
bool PuzzleObject::IsCapturedStop() const {
    return mCapturedKind != PO_KIND::NONE && !IsOneOf(mCapturedKind, FollowKinds);
}

bool PuzzleObject::IsJammer() const {
    return IsCapture || mKind == PO_KIND::BLOCK || IsIn(mKind, PO_KIND::DEADLEAVES_1, PO_KIND::DEADLEAVES_4);
}

bool PuzzleObject::IsCanLindSpecialPO() const {
    return IsIn(mKind, PO_KIND::ROCKET_H, PO_KIND::HORN_GRAY) || mKind == PO_KIND::BOOMERANG;
}

// Covers the same kinds as the rows for IsSPKind in Categories. A new special kind has to be added
// in both places.
bool PuzzleObject::IsSpecialPO() const {
    return IsCanLindSpecialPO() || mKind == PO_KIND::RAGE_TONIC || mKind == PO_KIND::RECOVERY;
}

bool PuzzleObject::IsColorPO() const { return IsIn(mKind, PO_KIND::COLOR_W, PO_KIND::COLOR_GRAY); }

bool PuzzleObject::IsClickChangePO() const {
    static constexpr PO_KIND Others[] = {
        PO_KIND::SHELL,         PO_KIND::BINOCULARS,       PO_KIND::BLINDFOLDER,   PO_KIND::BLUE_BERRY_01,
        PO_KIND::BLUE_BERRY_02, PO_KIND::BLUE_BERRY_03,    PO_KIND::CHARCOAL,      PO_KIND::WISPFINCH_GREEN,
        PO_KIND::BROWNED_MEAT,  PO_KIND::NEKO_CANNON_BALL, PO_KIND::WISPFINCH_RED, PO_KIND::PREDATION};
    return IsSpecialPO() || IsIn(mKind, PO_KIND::DOLL_A, PO_KIND::DOLL_C) || IsOneOf(mKind, Others);
}

// The doll range here reaches to DOLL_C_X2Y2, further than the one in IsClickChangePO(). The piece
// must also be at rest.
bool PuzzleObject::IsCrashableTankPO() const {
    static constexpr PO_KIND Others[] = {PO_KIND::BALLOON_MAKER, PO_KIND::BINOCULARS,   PO_KIND::BLINDFOLDER,
                                         PO_KIND::RAGE_TONIC,    PO_KIND::RECOVERY,     PO_KIND::WISPFINCH_GREEN,
                                         PO_KIND::BROWNED_MEAT,  PO_KIND::WISPFINCH_RED};
    return IsStay() && !IsIn(mKind, PO_KIND::DOLL_A, PO_KIND::DOLL_C_X2Y2) && !IsOneOf(mKind, Others);
}

bool PuzzleObject::IsSurfboard() const { return IsIn(mKind, PO_KIND::FLAG_W, PO_KIND::FLAG_P); }

// Such a piece accepts further hits while it waits to be crushed and even during the crush, as
// long as it has stopped moving.
bool PuzzleObject::IsAddtiveDamageable() {
    return Data().isAddtiveCrushable && IsStop() &&
           (mState == STATE::STAYWAIT || mState == STATE::CRUSHWAIT || mState == STATE::CRUSH);
}

// The table decides for the kind, and mIsLinkable for this single piece. Both must agree.
bool PuzzleObject::CanLink() { return Data().isLinkable && mIsLinkable && IsStop() && !mCoverd; }

// Unlike CanLink(), this doesn't ask whether the piece has stopped.
bool PuzzleObject::CanMove() { return Data().isMovable && mIsMovable && !mCoverd && !IsCapturedStop(); }

// A captured piece can still match if it has a colour. With ignoreStay the piece needn't be in its
// resting state, but CanLink() still requires that it has stopped moving.
bool PuzzleObject::CanMatch(bool ignoreStay) {
    return (!IsCaptured() || IsColor) && !mDestroyed && !mCrushed && mIsMatchable && mLayer == PO_LAYER::NORMAL &&
           (ignoreStay || IsStay()) && CanLink() && !mCoverd;
}

// Tells whether a boomerang may choose this piece at the given cell. Hits already on their way are
// taken into account, so that no boomerang is spent on a piece that will be gone.
bool PuzzleObject::CanBoomerangTarget(int32_t x, int32_t y, bool isCheckOverlay) {
    static constexpr PO_KIND Never[] = {PO_KIND::BINOCULARS,    PO_KIND::CRACK_GROUND, PO_KIND::WISPFINCH_GREEN,
                                        PO_KIND::FLASH,         PO_KIND::BROWNED_MEAT, PO_KIND::SNOW_MAN,
                                        PO_KIND::WISPFINCH_RED, PO_KIND::GRAND_ROAR};
    const bool isAdditive = Data().isAddtiveCrushable;
    // Pieces that take additional hits stay possible targets while they are being crushed. Others
    // must be at rest.
    if (!isAdditive && !IsStay()) return false;
    if (IsIn(mKind, PO_KIND::HORN_W, PO_KIND::HORN_GRAY) || IsIn(mKind, PO_KIND::DOLL_A, PO_KIND::DOLL_C_X2Y2) ||
        IsIn(mKind, PO_KIND::BALLISTA_U, PO_KIND::BALLISTA_R) || IsOneOf(mKind, Never))
        return false;
    // The cloud is looked up at the piece's own board position, which for a large piece can differ
    // from the given cell.
    if (mMatchID > 0 || mCoverd || mPG.Gadgets->IsCloud(mPG.Cells->GetPuzzleObject(mBoardPos, PO_LAYER::SPECIAL)))
        return false;
    if (!mPG.Cells->CheckOnBoard(static_cast<float>(x), static_cast<float>(y), mPG.Counts->GetConditionIndex()))
        return false;
    if (isAdditive) {
        int32_t queued = 0;
        for (const CrushInfo& hit : mAddtiveCrushInfos) queued += hit.mCrushDamage;
        if (mHp < 1) return false;
        // Rejects the piece if the current and the queued damage already use up its hit points.
        // With mHp 3, a current damage of 1 and one queued hit of 1, a hit point is left and the
        // piece remains a target. A second queued hit makes it 3 against 3, and the piece is
        // refused.
        if ((mIsCrushProcessing || queued > 0) && mHp <= mCrushInfo.mCrushDamage + queued) return false;
    } else if (!mAddtiveTurnCrushPos.IsEmpty()) {
        return false;
    }
    if (!CanAdditiveDamagePos(x, y)) return false;
    if (!isCheckOverlay) return true;
    // The piece lying above must be a valid target too. It is asked without the overlay check, so
    // the call goes only one level deep.
    PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(x, y, true, false);
    return !over || over->CanBoomerangTarget(x, y, false);
}

void PuzzleObject::UpdateAddtiveCrushInfosTimer(float dt) {
    // Only counts down. Hits whose time has run out stay in the list and still count in
    // CanBoomerangTarget().
    for (CrushInfo& hit : mAddtiveCrushInfos) hit.mWaitTime -= dt;
}

// Sets the material for the board's first pieces, as their tile defines it.
void PuzzleObject::InitMaterialID() {
    const auto tile = mPG.Layout->GetExchangeData(mBoardPos, PO_PLACABLE_KIND::NORMAL);
    if (!IsColor || mPG.Flow->mClearBonusDoing || !tile) return;
    const int32_t item = static_cast<int32_t>(tile->ExchangeKind);
    const bool isMaterial = (item >= 500 && item <= 546) || (item >= 555 && item <= 558) ||
                            (item >= 567 && item <= 570) || item == 580 || item == 581 || item == 584;
    // If the tile names this piece's kind, it fixes the material, and an item that isn't an island
    // material gives none. If the tile names another kind or has item 0, the material is drawn by
    // chance. Any other item changes nothing: 505 on a matching tile is used directly, while 550
    // is ignored.
    if (isMaterial && tile->Kind == Data().Kind) {
        if (ItemHelper::IsIslandMaterialItem(item)) mMaterialID = item;
    } else if (isMaterial || item == 0) {
        UpdateMaterialID();
    }
}

// Tries the stage's materials in their order, and the first one that fits the colour and wins its
// draw is taken. If none wins, mMaterialID keeps its value, so a caller that wants no leftover
// must set it to 0 before.
void PuzzleObject::UpdateMaterialID() {
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    const Shared<IslandMaterialData> materials = GetTables().IslandMaterialMasterData;
    if (!IsColor || mPG.Flow->mClearBonusDoing || !stage || !materials || !PuzzleUtil::IsMaterialSpawnStage()) return;
    for (const auto& entry : stage->materialdatas) {
        if (!entry || entry->itemid == 0) continue;
        const auto info = materials->GetData(entry->itemid);
        if (!info || info->piececolorid != static_cast<int32_t>(mKind)) continue;
        // The ratio is in millionths, so 250000 succeeds about one time in four. Later entries get
        // a chance only if the earlier ones fail: with two entries of 500000 for one colour, the
        // second is taken in about a quarter of the cases, and another quarter gets nothing.
        if (PuzzleUtil::Random(0, 1000000) > entry->itemratio) continue;
        mMaterialID = entry->itemid;
        return;
    }
}
