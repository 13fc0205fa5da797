#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class DressUpItemUnitController;

// Asks whether the player wants to buy a piece of clothing that he can pay.
class DressUpBuyPopup : public PopupBase {
public:
    using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

    // The counters of the wardrobe stand in front of the question, which dims the rest.
    static Task<bool> Show(Shared<Clothes> clothes, Ref<Transform> counters = {});

    void OnDisable() override;

private:
    void InitPopup(const Clothes& clothes);
    void LiftCounters(bool areInFront) const;
    void OnClick_SCTBtn() override;
    void OnClick_Buy();

    Ref<DressUpItemUnitController> DressUpItemUnit;
    Ref<Transform> m_Counters, m_Wardrobe; // what is lifted, and where it belongs
    bool m_IsWanted = false;
    DESCRIBED(DressUpBuyPopup);
};
