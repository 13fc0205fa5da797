#pragma once

#include "design/shop/StarTrunkDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class RewardUnit;

// The base of dialogs with a trunk that opens at a tap, so that its rewards leap out. It only shows the rewards; the
// caller grants them.
class RewardTrunkPopup : public PopupBase {
public:
    using Row = StarTrunkDatas::StarTrunkData;

protected:
    // Shows the rewards of this row. With replacesOwned, unique items that the player has already are shown as their
    // substitutes.
    void Fill(const Row& row, bool replacesOwned);
    Task<> OpenTrunk(); // returns when all rewards have landed
    bool IsOpening() const { return m_IsOpening; }

    List<Ref<RewardUnit>> Rewards; // one for each possible reward
    Ref<SceneObject> CloseBtn;

private:
    Ref<Transform> Trunk, Balloon;
    int32_t m_Count = 0;
    bool m_IsOpening = false;
    DESCRIBED(RewardTrunkPopup);
};
