#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Applies the boosters that were chosen before the stage, and the items that help at its start or after a continue.
class PreBoosters : public PuzzleConcern {
public:
    using BoosterId = Define::Item::BoosterId;
    using PO_KIND = Define::Puzzle::PO_KIND;

    struct ImmediateItem {
        Define::Item::Id Id{};
        int32_t Num = 0;
    };

    using PuzzleConcern::PuzzleConcern;

    float mScoreUpBoosterValue = 1; // factor for all points
    float mPuzzleSkillChargeBoosterValue = 1;
    List<ImmediateItem> mImmediatelyItems;

    void Reset();
    // Applies the chosen boosters. Calls finished with false if there is no room for them yet; they are kept for a
    // later turn.
    void PreBoosterRoutine(const Callback<bool>& finished);
    // After a loss, gives back the boosters that never had room on the board. Boosters with an expiry date are only
    // given back if no stage has started.
    static void GiveBack(bool withLimited = false);
    // Applies a booster that the stage gives the player.
    void Give(BoosterId booster, Define::Item::Id item, const Callback<>& finished);
    void AddMoveItemRoutine(const Callback<>& finished);
    void ImmediatelyItemRoutine(float _waittime, const Callback<>& finished);

private:
    Steps<float> Apply(Callback<bool> finished);
    Steps<float> GiveImmediately(float wait, Callback<> finished);
    bool HasRoom() const;
    float Use(BoosterId booster);
    float ChangePieces(const List<PO_KIND>& kinds);

    bool m_IsShown = false; // the animation that introduces the boosters has ended
};
