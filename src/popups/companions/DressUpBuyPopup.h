#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "engine/async/Task.h"
#include "engine/values/Vector3.h"
#include "ui/dialogs/PopupBase.h"

class DressUpItemUnitController;

// Asks whether to buy a piece of clothing that the player can afford. Used by the wardrobe.
class DressUpBuyPopup : public PopupBase {
public:
    using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

    // Returns true if the player wants to buy it. The wardrobe's counters are moved in front of the dimmed background
    // meanwhile.
    static Task<bool> Show(Shared<Clothes> clothes, Ref<Transform> counters = {});

    void OnDisable() override;

private:
    void InitPopup(const Clothes& clothes);
    void LiftCounters(bool areInFront);
    void OnClick_SCTBtn() override;
    void OnClick_Buy();

    Ref<DressUpItemUnitController> DressUpItemUnit;
    Ref<Transform> m_Counters, m_Wardrobe; // what is moved to the front, and its parent in the wardrobe
    struct {
        Vector2 Position, Size;
        Vector3 Scale;
    } m_Place; // of the counters in the wardrobe
    bool m_IsWanted = false;
    DESCRIBED(DressUpBuyPopup);
};
