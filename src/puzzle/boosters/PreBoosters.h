#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Boosters that were chosen before the stage, and what items give at its start or when it goes on after a loss.
class PreBoosters : public PuzzleConcern {
public:
    using BoosterId = Define::Item::BoosterId;
    using PO_KIND = Define::Puzzle::PO_KIND;

    struct ImmediateItem {
        Define::Item::Id Id{};
        int32_t Num = 0;
    };

    using PuzzleConcern::PuzzleConcern;

    float mScoreUpBoosterValue = 1; // of all points
    float mPuzzleSkillChargeBoosterValue = 1;
    List<ImmediateItem> mImmediatelyItems;

    void Reset();
    // Tells whether they were applied. Without room on the board they wait for a later turn.
    void PreBoosterRoutine(const Callback<bool>& finished);
    // After a loss, what never had room on the board. Those with a deadline only come back when no stage has begun.
    static void GiveBack(bool withLimited = false);
    // One that the stage gives.
    void Give(BoosterId booster, Define::Item::Id item, const Callback<>& finished);
    void AddMoveItemRoutine(const Callback<>& finished);
    void ImmediatelyItemRoutine(float _waittime, const Callback<>& finished);

private:
    Steps<float> Apply(Callback<bool> finished);
    Steps<float> GiveImmediately(float wait, Callback<> finished);
    bool HasRoom() const;
    float Use(BoosterId booster);
    float ChangePieces(const List<PO_KIND>& kinds);

    bool m_IsShown = false; // that they come
};
