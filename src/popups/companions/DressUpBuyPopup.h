#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class DressUpItemUnitController;

// Asks whether the player wants to buy a piece of clothing that he can pay.
class DressUpBuyPopup : public PopupBase {
public:
    using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

    static Task<bool> Show(Shared<Clothes> clothes);

private:
    void InitPopup(const Clothes& clothes);
    void OnClick_Buy();

    Ref<DressUpItemUnitController> DressUpItemUnit;
    bool m_IsWanted = false;
    DESCRIBED(DressUpBuyPopup);
};
