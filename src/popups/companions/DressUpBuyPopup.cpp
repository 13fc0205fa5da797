#include "popups/companions/DressUpBuyPopup.h"

#include "app/UIRoot.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "engine/objects/Transform.h"
#include "popups/companions/DressUpItemUnitController.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(DressUpBuyPopup, BASE(PopupBase), FIELD(DressUpItemUnit), OPERATION(OnClick_Buy));

Task<bool> DressUpBuyPopup::Show(Shared<Clothes> clothes, Ref<Transform> counters) {
    const auto fill = [=](const Ref<DressUpBuyPopup>& popup) {
        popup->InitPopup(*clothes);
        popup->m_Counters = counters;
        popup->m_Wardrobe = counters ? counters->Parent() : nullptr;
        popup->LiftCounters(true);
        // When the page with the legal information has closed.
        popup->OnActive.Append(popup, [popup] { popup->LiftCounters(true); });
    };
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
    InitBtnLow();
}

void DressUpBuyPopup::LiftCounters(bool areInFront) const {
    if (!m_Counters) return;
    if (m_Wardrobe) m_Counters->SetParent(areInFront ? UIRoot::AboveDialogs() : m_Wardrobe, true);
    else Destroy(m_Counters->GetSceneObject());
}

// Also needed when the whole scene is destroyed, since the counters above the dialogs would survive it.
void DressUpBuyPopup::OnDisable() { LiftCounters(false); }

void DressUpBuyPopup::OnClick_SCTBtn() {
    LiftCounters(false);
    PopupBase::OnClick_SCTBtn();
}

void DressUpBuyPopup::OnClick_Buy() {
    m_IsWanted = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    Close();
}
