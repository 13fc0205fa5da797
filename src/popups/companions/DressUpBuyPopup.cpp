#include "popups/companions/DressUpBuyPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "popups/companions/DressUpItemUnitController.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/header/HeaderCounter.h"

COMPONENT(DressUpBuyPopup, BASE(PopupBase), FIELD(DressUpItemUnit), FIELD(Materials), OPERATION(OnClick_Buy));

Task<bool> DressUpBuyPopup::Show(Shared<Clothes> clothes) {
    const auto fill = [clothes](const Ref<DressUpBuyPopup>& popup) { popup->InitPopup(*clothes); };
    const Ref<DressUpBuyPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<DressUpBuyPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsWanted;
}

void DressUpBuyPopup::InitPopup(const Clothes& clothes) {
    m_IsWanted = false;
    const auto row = New<DressUpItemUnitController::Row>();
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    row->ClothesType = table->GetMewkinClothesType(clothes.itemid);
    row->ItemId = clothes.itemid;
    row->IsOnlyDisp = true;
    DressUpItemUnit->Setup(row);
    const bool isMaterial = ItemHelper::IsIslandMaterialItem(clothes.currencytype);
    Materials->GetSceneObject()->SetActive(isMaterial);
    if (isMaterial) Materials->ShowItem(clothes.currencytype, false);
    InitBtnLow();
}

void DressUpBuyPopup::OnClick_Buy() {
    m_IsWanted = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    Close();
}
