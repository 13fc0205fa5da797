#pragma once

#include "design/shop/StarTrunkDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class RewardUnit;

// A trunk that a tap opens: its things leap out and lie before it. It only shows them, and gives nothing.
class RewardTrunkPopup : public PopupBase {
public:
    using Row = StarTrunkDatas::StarTrunkData;

protected:
    void Fill(const Row& row, bool replacesOwned); // others come in place of what the player has already
    Task<> OpenTrunk();                            // until they lie there
    bool IsOpening() const { return m_IsOpening; }

    List<Ref<RewardUnit>> Rewards; // places for them
    Ref<SceneObject> CloseBtn;

private:
    Ref<Transform> Trunk, Balloon;
    int32_t m_Count = 0;
    bool m_IsOpening = false;
    DESCRIBED(RewardTrunkPopup);
};
