/*
 * Shows one piece of clothing and waits for the player's decision, while the wardrobe's counters
 * stand above the dialogs. Show fills the popup and lifts the counters, and the buy button notes
 * the wish before closing. Each way out has to put the counters back under the parent that was
 * noted at the start, which OnDisable takes care of.
 */
#include "popups/companions/DressUpBuyPopup.h"

#include "app/UIRoot.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "engine/objects/RectTransform.h"
#include "popups/companions/DressUpItemUnitController.h"
#include "puzzle/hud/StageFrame.h"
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
    // Show reads this after closing, so an answer from an earlier use must not remain.
    m_IsWanted = false;
    const auto row = New<DressUpItemUnitController::Row>();
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    row->ClothesType = table->GetMewkinClothesType(clothes.itemid);
    row->ItemId = clothes.itemid;
    // The unit then leaves out its buttons, its selection and the marks for owned or new pieces.
    row->IsOnlyDisp = true;
    DressUpItemUnit->Setup(row);
    InitBtnLow();
}

void DressUpBuyPopup::LiftCounters(bool areInFront) {
    if (!m_Counters) return;
    // With no wardrobe to return to, the counters are destroyed, or they would stay above the
    // dialogs.
    if (!m_Wardrobe) return Destroy(m_Counters->GetSceneObject());
    // Repeated calls change nothing. A second lift would otherwise overwrite m_Place with the
    // values the counters have in front.
    if (areInFront == (m_Counters->Parent() != m_Wardrobe)) return;
    RectTransform& rect = *m_Counters->AsRect();
    if (areInFront) {
        // Noted before the parent changes, since these values have to fit the wardrobe again
        // later.
        m_Place = {rect.AnchoredPosition(), rect.SizeDelta(), rect.LocalScale()};
        m_Counters->SetParent(UIRoot::AboveDialogs(), true);
        return;
    }
    m_Counters->SetParent(m_Wardrobe, false);
    rect.SetAnchoredPosition(m_Place.Position);
    rect.SetSizeDelta(m_Place.Size);
    rect.SetLocalScale(m_Place.Scale);
    // The window may have changed its shape meanwhile.
    if (const auto frame = m_Wardrobe->GetSceneObject()->GetComponent<StageFrame>(Search::Above))
        frame->Adopt(m_Counters->GetSceneObject());
}

// Also needed when the whole scene is destroyed, since the counters above the dialogs would survive it.
void DressUpBuyPopup::OnDisable() { LiftCounters(false); }

void DressUpBuyPopup::OnClick_SCTBtn() {
    // The counters go back first, so that they don't cover the page that opens; OnActive lifts
    // them again.
    LiftCounters(false);
    PopupBase::OnClick_SCTBtn();
}

void DressUpBuyPopup::OnClick_Buy() {
    // Set before closing, since Show looks at it as soon as its wait ends.
    m_IsWanted = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    Close();
}
