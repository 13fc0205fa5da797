#pragma once

#include "design/puzzle/PuzzleObjectDatas.h"
#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"
#include "engine/tween/Tween.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"
#include "puzzle/define/Records.h"
#include "puzzle/pieces/GimmickState.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleBgObject;
class PuzzleGame;
class PuzzleObjectGO;
class PuzzleTokenBase;

// A piece of the board: its kind, position, state and movement. A PuzzleObjectGO shows it, unless the stage runs
// without graphics. Pieces are pooled, and remain valid as long as their stage.
//
// Hits and changes of kind are requests, which the piece may refuse, and which it carries out in the next frames. The
// board, the search for matches and the gimmicks also write its fields.
class PuzzleObject {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;
    using PO_LAYER = Define::Puzzle::PO_LAYER;
    using GRAVITY_DIR = Define::Puzzle::GRAVITY_DIR;

    ENUM(STATE, int32_t, BIRTH, STAYWAIT, STAY, CHANGEWAIT, CHANGE, CHANGEAFTERWAIT, MATERIALWAIT, MATERIAL, CRUSHWAIT,
         CRUSH, CAPTUREDCRUSHWAIT, CAPTUREDCRUSH, SPMIXWAIT, SPMIX, SPMIXAFTERWAIT, COLLECTWAIT, COLLECT, SHUFFLEWAIT,
         ENEMYATTACKSHUFFLEWAIT, SHUFFLE, WAIT, DESTROYWAIT);
    ENUM(MOVE_STATE, int32_t, STAY, MOVE_FALL, MOVE_SWAP, MOVEEND);

    // The data of a hit that the piece is processing.
    struct CrushInfo {
        int32_t mTrgID = 0;
        Vector2Int mTrgPos;
        Shared<PieceList> mScoreTimmingPOs;
        bool mIsNeedTextEffect = false;
        int32_t mCrushID = 0;
        Define::Puzzle::CRUSHREASON mCrushReason{};
        int32_t mCrushOption = 0, mCrushDamage = 0, mCrushScore = 0;
        Vector2Int mCrushPos;
        PO_KIND mSideCrushKind{};
        float mWaitTime = 0;
        bool mIsCarpet = false;
    };

    static constexpr float COLLECTS_TIME_DAMAGE = 0.26666668f, COLLECTS_TIME_FLOAT = 0.33333334f,
                           COLLECTS_TIME_FLOAT_AFTER_DELAY = 0, COLLECTS_TIME_MOVE = 0.7f, COLLECTS_TIME_RDM_MIN = 0,
                           COLLECTS_TIME_RDM_MAX = 0, COLLECTS_TIME_TOTAL = 1.4f, MISSILE_EFFECT_DELAYTIME = 0,
                           BOMBANDMISSILE_EFFECT_DELAYTIME = 0, STRIPE_BONUS_EFFECT_DELAYTIME = 0.25f,
                           BOMBSTRIPE_BONUS_EFFECT_DELAYTIME = 0.5f, STRIPE_BONUS_EFFECT_ADDTIME = 0.06f,
                           MATERIAL_MOVE_TIME = 0.35f, MULTIPLE_CRUSH_WAIT_TIME = 0.15f, BOUND_VELOCITY_S = 0.1f,
                           TIME_RAINBOW_DOUBLE_CRUSH_TIME = 1.6666666f;
    // Name of the animation that ends at once because there is no view.
    static constexpr const char* puzzleskipstring = "PuzzleSkip";

    explicit PuzzleObject(PuzzleGame& game);
    ~PuzzleObject();
    PuzzleObject(const PuzzleObject&) = delete;
    void Init(int32_t id, PO_KIND kind, PO_FORM form, Vector2Int cell, PO_LAYER layer, float birthDelay);

    // Identity, kind and place
    PuzzleGame& mPG;
    int32_t mID = 0;      // higher for each new piece of the stage
    Vector2Int mBoardPos; // the piece's lower left cell
    PO_LAYER mLayer{};
    Vector3 localPosition, localEulerAngles, localScale{1, 1, 1}; // copied by the view
    Vector3 mPositionBefore;                                      // at the last step; the view moves on from there
    bool mDirectPositionMode = false;                             // a tween moves the view
    int32_t mMatchID = 0;                                         // id of the match that has reserved the piece
    int32_t mGroup = -1;                                          // group of a block
    PO_KIND mCapturedKind{-1};                                    // kind of the piece that holds this one, or NONE
    PuzzleBgObject* mCreateBgObj = nullptr;                       // the generator from which the piece came

    PO_KIND GetKind() const { return mKind; }
    void SetKind(PO_KIND kind);
    PO_FORM GetForm() const { return mForm; }
    void SetForm(PO_FORM form);
    void UpdateKind();
    void UpdateForm();
    const PuzzleObjectDatas::PuzzleObjectData& Data();
    Vector3 CellCoords() const; // position of a piece of one cell

    // Properties of the kind
    bool IsColor = false, IsSPKind = false, IsSPForm = false, IsCapture = false, IsCrayon = false, IsBanana = false,
         IsBubbleMaker = false, IsColorJamCookie = false, IsColorWoodBox = false, IsMusicBox = false,
         IsPresentCarnivalBox = false, IsCoverPiece = false, IsActionPiece = false, IsExcludeFullCrushTarget = false,
         IsSwamp = false, IsTrace = false;
    bool IsSP() const { return IsSPKind || IsSPForm; }
    bool IsJammer() const;
    bool IsCanLindSpecialPO() const;
    bool IsSpecialPO() const;
    bool IsColorPO() const;
    bool IsClickChangePO() const;
    bool IsCrashableTankPO() const;
    bool IsSurfboard() const;

    // State
    STATE mState = STATE::BIRTH;
    MOVE_STATE mMoveState = MOVE_STATE::STAY;
    bool mStateChange = false, mMoveStateChange = false; // has changed in this step
    float mWaitTimer = 0, mBirthDelayTimer = 0, mNoClickTimer = 0, mCrushAfterWaitTimer = 0;
    float mDestroyedAfterDisplayTimer = 0;
    bool mFunctionEnable = true, mIsCrushProcessing = false, mCrushed = false, mCollected = false, mDestroyed = false;
    bool mIsMovable = true, mIsMatchable = true, mIsSwappable = true, mIsLinkable = true, mIsSPCrushable = true;
    bool mIsRisingSpringWater = false, mIsCutOffRocket = false;
    bool mMatchCheckRequest = false; // the piece has reached a new cell, so that it may match
    bool mIsStayWaitOneFrame = false, mKeepHide = false;
    bool mCoverd = false; // covered by a large piece
    bool mRemaindMoveBonusPO = false, mResisteredContinurousTurnPO = false;
    bool mBoolWork0 = false; // mark for passes over the board, which are never nested
    int32_t mIntWork0 = 0;

    void ChangeState(STATE state);
    void ChangeState(STATE state, float waitTimer) {
        mWaitTimer = waitTimer;
        ChangeState(state);
    }
    void ChangeMoveState(MOVE_STATE state);
    void UpdateLogic(float dt);
    void UpdateMoveLogic(float dt, bool canStartMove, bool canMove);
    void UpdateEffectMoveLogic(float dt);

    bool IsCrushing() const { return mCrushed || mIsCrushProcessing; }
    bool IsNoClickTimerExist() const { return mNoClickTimer > 0; }
    bool IsStop() const { return mMoveState == MOVE_STATE::STAY; }
    bool IsStayState() const { return mState == STATE::STAY; }
    bool IsStay() const { return IsStop() && IsStayState(); }
    bool IsSPMixState() const { return mState >= STATE::SPMIXWAIT && mState <= STATE::SPMIXAFTERWAIT; }
    bool IsAddtiveDamageable();
    bool CanLink();
    bool CanSkillMakeTarget() const { return IsStay() && !mCoverd && IsColor && !IsSPKind && !IsSPForm; }
    bool CanMove();
    bool CanMatch(bool ignoreStay);
    bool CanBoomerangTarget(int32_t x, int32_t y, bool isCheckOverlay);

    void SetCapturedKind(PO_KIND kind) { mCapturedKind = kind; }
    bool IsCaptured() const { return static_cast<int32_t>(mCapturedKind) >= 0; }
    bool IsCapturedCollectable() const { return IsCaptured(); }
    bool IsCapturedStop() const;

    // Pieces that cover another one and move with it, such as ice
    PuzzleObject* mFollowPuzzleObject = nullptr;
    PieceList mFollowers;
    Callback<PuzzleObject*> OnFollowingPuzzleObjectDying;
    bool IsFollowGimmick() const; // true if its kind moves with the piece below
    void SetFollowPuzzleObject(PuzzleObject* piece);
    void DetachFollowPuzzleObject();

    // Hits
    Trigger HitTrigger() const { return {mMatchID, mCrushInfo.mTrgID, mCrushInfo.mTrgPos, mCrushInfo.mCrushID}; }
    CrushInfo mCrushInfo;
    List<CrushInfo> mAddtiveCrushInfos;    // hits that arrived while the piece was busy
    List<Vector2Int> mAddtiveTurnCrushPos; // cells from which the piece was hit in this turn
    List<int32_t> mDamageIDs;
    int32_t mHp = 0;
    void UpdateAddtiveCrushInfosTimer(float dt);
    void ResetAddtivePos() { mAddtiveTurnCrushPos.Clear(); }
    bool CanAdditiveDamagePos(int32_t x, int32_t y) const { return !mAddtiveTurnCrushPos.Contains({x, y}); }

    // Changes into another piece
    bool mChangeWait = true;
    PO_KIND mFeatureKind{};
    PO_FORM mFeatureForm{};
    int32_t mChangeScore = 0;
    bool mChangeAndCrush = false;
    float mChangeAndCrushTimer = 0, mChangeAfterTimer = 0;
    bool mCrushBonus = false;
    Define::Puzzle::MBCRUSH_BONUS_KIND mCrushBonusKind{};
    Vector3 mMatEffectTargetPos;

    // Special pieces
    int32_t mBomb2Dist = 1;
    Define::Puzzle::PO_SPMIXKIND mSPMixKind{};
    PO_KIND mSPMixMirrorBallColor{};
    PuzzleObject* mSPMixBind = nullptr;

    // Moving
    float mVelocity = 0; // in cells per 1/30 second
    bool mVelocityAdjustedFrame = false;
    float mGravityRate = 1, mInitVelocityRate = 1;
    List<Define::Puzzle::MoveInfo> mMoveInfoList;
    List<Define::Puzzle::MoveInfoDetail> mMoveInfoDetailList;
    Define::Puzzle::MoveInfoDetail mPlayingMoveInfoDetail;
    Vector2 mMoveStartCoords, mMoveTargetCoords, mMoveVector;
    float mMoveTgDist = 0, mMoveDist = 0;
    Vector2Int mLastMovingPos{-1, -1};
    GRAVITY_DIR mRandingDir{};
    // Number of pieces that had left the board when this one last went round; see FallSearch::MayGoRound.
    int32_t mWentRound = -1;

    void CopyToMoveInfoList(const List<Define::Puzzle::MoveInfo>& moves);
    void MakeMoveInfoDetailList(const List<Define::Puzzle::MoveInfo>& moves,
                                List<Define::Puzzle::MoveInfoDetail>& details);
    void StartMove(const List<Define::Puzzle::MoveInfo>& moves, Vector2 start, bool startTiming, bool forSpawn);
    void StartSwap(float velocity);
    void EndMove(GRAVITY_DIR dir, float boundVelocity);
    void RemoveFromMovingPOArray();
    bool IsWaitAnime() const;
    void StopFlight(); // stops the tween of a piece that leaves the stage
    // Moves the piece with a tween, to a position or to a cell. Without a view, it is there at once.
    void MovePiece(Vector3 target, float time, const Callback<>& finished = {},
                   engine::Ease ease = engine::Ease::Linear);
    void MovePieceToCell(Vector2 cell, float time, const Callback<>& finished = {},
                         engine::Ease ease = engine::Ease::Linear);
    void MovePieceAfterShuffle(Vector3 target, float time, const Callback<>& finished, engine::Ease ease);

    // Movements in addition to the piece's path. A spring pulls the piece back to its place.
    struct SpringMotion {
        bool mFlag = false;
        Vector3 mPosition, mVNorm;
        float mVelocity = 0;
    };
    bool mBoundFlag = false;
    Vector3 mBoundPosition, mBoundVelocity;
    GRAVITY_DIR mBoundGrv{};
    SpringMotion mSpring, mSlowSpring, mSpringScale; // mSpringScale acts on the scale
    bool mShakeFlag = false;
    Vector3 mShakePosition;
    float mShakePower = 0, mShakeDuration = 0, mShakeTimer = 0;
    bool mFloatFlag = false;
    float mFloatZ = 0, mFloatZVelocity = 0;
    Vector3 mFloatZNormPos;
    void SetBound(float velocity, GRAVITY_DIR grv);
    void SetSpring(float velocity, Vector3 direction, bool add);
    void SetSlowSpring(float velocity, Vector3 direction, bool add);
    void SetSpringScale(float velocity, Vector3 direction, bool add);
    void SetShake(float power, float duration);
    void SetFloat(float velocity, Vector3 direction = {0, 0, -1});

    // Data of certain kinds
    GimmickState mGimmick;
    List<PO_KIND> mCrayonColors;
    List<PO_KIND> mPieColors; // colours of its slices, NONE for missing ones
    int32_t mSwampTurn = 0;
    bool mActionPiecePlaying = false;
    int32_t mActionPieceState = 0, mActionPieceIntWork0 = 0;
    int32_t mMaterialID = 0;
    bool IsEventToken = false;
    Ref<PuzzleTokenBase> mEventTokenBase;
    bool ExistCrayonColor(PO_KIND kind) const { return mCrayonColors.Contains(kind); }
    void ResetSwampTurn();
    void CountSwampTurn() { mSwampTurn = std::max(mSwampTurn - 1, 0); }
    bool IsSwampMakeMud() const { return mSwampTurn == 0; }
    void InitMaterialID();
    void UpdateMaterialID();

    // The view, which is null while the stage runs without graphics
    Ref<PuzzleObjectGO> mGO;
    Define::Puzzle::PO_TEMPLATE_KIND mTemplateKind{}; // the type of view that the piece has, or would have
    Callback<> mShuffleFinishCallback;
    void SetGO(const Ref<PuzzleObjectGO>& view);
    void DetachGO();

    // Requests
    bool OnCrushRequest(const CrushRequest& request);
    bool OnCapturedCrushRequest(const CrushRequest& request);
    void OnChangeKindRequest(const ChangeKindRequest& request);
    void OnTriggerBlastRequest(const ChangeKindRequest& request);
    void OnChangeFormRequest(PO_FORM form, Define::Puzzle::CRUSHREASON reason, float waitTime, bool pieceAnime);
    bool OnChangeKindAndCrushRequest(const ChangeKindAndCrushRequest& request);
    void OnMaterialRequest(const MaterialRequest& request);
    void OnSPMixRequest(const SPMixRequest& request);
    void OnCollectRequest(int32_t trgID, Vector2Int trgPos, int32_t crushScore, float waitTime);
    bool OnShuffleRequest(float waitTime, const Callback<>& finished, bool isEnemyAttack);
    void OnWaitRequest() { ChangeState(STATE::WAIT); }
    void Land(); // ends any tween, and puts the piece in its cell
    void OnStayRequest() { ChangeState(STATE::STAY); }
    bool SetState(STATE state); // only removes carpets; returns false for all other changes
    void Dying();
    int32_t AddCrushNum(PO_KIND kind, PO_FORM form, int32_t adder, bool isConditionCount);
    void RestoreBackup();

    // Display, points and tokens
    bool Display() const;
    void SetDisplay(bool isShown);
    void ChangeAnime(int32_t animIdx, const Callback<Text>& finished = {}, bool force = false);
    int32_t GetNowAnime() const;
    void ChangeWaitAnime(bool force);
    void ChangeAppealAnime(int32_t animIdx);
    void ResetDisplay();
    void LightFlush();
    void ChangeSprite(const Text& name);
    void ChangePic(Define::Puzzle::PO_PICFORM form);
    void SetCoverd(bool cover);
    void CoverAnimeStart(const Callback<>& returned = {});
    void AddCrushScore();
    void AddChangeScore();
    int32_t GetClearBonusJewelNum(PO_KIND kind) const;
    void AddPlayerAttackGauge();
    void RegistContinurousTurnPO();
    void UnregistContinurousTurnPO();
    void CrushSide(const Trigger& by, float delayTime, float fallWaitTime, PO_KIND crushColor);
    void InitEventToken();
    void CrashEventTokenDisplay();
    void DestroyEventToken();

private:
    friend class PieceStates; // runs the states
    friend class PieceCrush;  // carries out hits

    void InitKind();
    void InitBlock();
    void InitPie();
    bool TakeMatch(int32_t matchID); // returns false if the piece is reserved for another match
    bool AcceptHit(const CrushRequest& request);
    void StartChange(const ChangeKindRequest& request);

    // Movement
    void BeginSegment(Vector2 from);
    void NextSegment(Vector2& at, bool isSwap);
    void Land(Vector2& at, float bound);
    void TryToFall();
    void Fall();
    void Swap();
    void ShowOutsideBox();
    bool IsFallPaused() const;
    void UpdateBound();
    void UpdateShake(float dt);
    void UpdateFloat();
    void TakePlaceOf(const PuzzleObject& piece);

    engine::Tween m_Flight;
    PO_KIND mKind{};
    PO_FORM mForm{};
    const PuzzleObjectDatas::PuzzleObjectData* mData = nullptr;
};
