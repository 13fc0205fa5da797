#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Boosters that are used during a stage: the player selects one and aims it at the board, then it acts.
class Boosters : public PuzzleConcern {
public:
    using BoosterId = Define::Item::BoosterId;

    using PuzzleConcern::PuzzleConcern;

    BoosterId mUseBoosterId = BoosterId::BoosterPointCrush;
    Define::Item::Id mUseBoosterItemId = Define::Item::Id::FreeLimitedBoosterPointCrush;
    bool mUseBoosterDecide = false;  // a target has been chosen
    bool mUseBoosterShuffle = false; // the next shuffle is the effect of a booster
    bool mBoosterTutorial = false;   // in a lesson, touches that miss don't cancel the booster
    PuzzleObject *mUseBoosterTargetPO = nullptr, *mUseBoosterTargetPO2 = nullptr;
    Vector2Int mUseBoosterTargetTouchBoardPos;

    void Reset();
    void OnBoosterUIOpen(BoosterId _boosterid, Define::Item::Id _itemid);
    void OnBoosterUIClose(BoosterId _boosterid, bool _use);
    bool TouchBoardPos(Vector2 touchPos, Vector2Int& hitBoardPos) const;
    // Returns the number of hits, or the range. A skill of the cats can raise it, and then counts as activated. With
    // _isPuzzleLog, also writes that to the log of the stage.
    int32_t GetRirePowerSkillBoosterLv(BoosterId _boosterId, bool _isPuzzleLog) const;

    void Aim(Vector2 at);       // handles a touch at this point, in the space of the pieces
    void UpdateBoosterSelect(); // runs while a booster is being aimed; StateWait runs while it acts
    void StateWait();
    void BoosterExecute(const Callback<>& finished);

    // The cannon is aimed in the same way as a booster.
    void OpenNekoCannonSelectUI();
    void UpdateNekoCannonSelect();
    void CloseNekoCannonSelectUI();

    // True if boosters, skills and items may turn the piece in this cell into another one.
    bool CanBoosterChangeForm(int32_t x, int32_t y, bool isSPOK, bool isMaterialOK, bool isCaptuedOk) const;
    PieceList GetCanBoosterChangeFormPOs() const;

private:
    void DragSwap(Vector2 at);
    void AimSwap(PuzzleObject* po, Vector2 at);
    void ChooseSecond(PuzzleObject* po);
    void Decide(PuzzleObject* target);
    void Cancel();
    bool HasTarget(Vector2Int cell, bool isCross) const;

    void Spend() const;
    void OnExecuted();
    void PointCrush();
    void CrossCrush();
    void ColorCrush();
    void AllCrush();
    Steps<float> SwapRoutine(Callback<> finished);

    Vector2 mDragStartPos;
};
