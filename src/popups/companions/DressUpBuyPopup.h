#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class DressUpItemUnitController;
class HeaderCounter;

// Asks whether the player wants to buy a piece of clothing that he can pay.
class DressUpBuyPopup : public PopupBase {
public:
    using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

    static Task<bool> Show(Shared<Clothes> clothes);

private:
    void InitPopup(const Clothes& clothes);
    void OnClick_Buy();

    Ref<DressUpItemUnitController> DressUpItemUnit;
    Ref<HeaderCounter> Materials; // beside jewels and acorns, where a material pays
    bool m_IsWanted = false;
    DESCRIBED(DressUpBuyPopup);
};
