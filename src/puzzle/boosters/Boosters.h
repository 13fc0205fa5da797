#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Boosters that are used during the stage: the player arms one, aims it at the board, and it acts.
class Boosters : public PuzzleConcern {
public:
    using BoosterId = Define::Item::BoosterId;

    using PuzzleConcern::PuzzleConcern;

    BoosterId mUseBoosterId = BoosterId::BoosterPointCrush;
    Define::Item::Id mUseBoosterItemId = Define::Item::Id::FreeLimitedBoosterPointCrush;
    bool mUseBoosterDecide = false;  // it has a target
    bool mUseBoosterShuffle = false; // the next shuffle is its work
    bool mBoosterTutorial = false;   // a lesson puts up with touches that miss
    PuzzleObject *mUseBoosterTargetPO = nullptr, *mUseBoosterTargetPO2 = nullptr;
    Vector2Int mUseBoosterTargetTouchBoardPos;

    void Reset();
    void OnBoosterUIOpen(BoosterId _boosterid, Define::Item::Id _itemid);
    void OnBoosterUIClose(BoosterId _boosterid, bool _use);
    bool TouchBoardPos(Vector2 touchPos, Vector2Int& hitBoardPos) const;
    // How many hits it deals, or how far it reaches; more with a skill of the cats.
    int32_t GetRirePowerSkillBoosterLv(BoosterId _boosterId, bool _isPuzzleLog) const;

    void Aim(Vector2 at);       // a touch there, in the space of the pieces
    void UpdateBoosterSelect(); // the states of the stage in which a booster is aimed, and acts
    void StateWait();
    void BoosterExecute(const Callback<>& finished);

    // The cannon is aimed in the same way.
    void OpenNekoCannonSelectUI();
    void UpdateNekoCannonSelect();
    void CloseNekoCannonSelectUI();

    // What boosters, skills and items may turn into something else.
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
