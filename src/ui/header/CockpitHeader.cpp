/*
 * Decides which header counters and buttons are visible, while the counters draw their own
 * numbers. OnUpdate works out the state of the three buttons anew from the callbacks, the IsWanted
 * flags and the saved hearts, so setters only store values and take effect at the next update.
 * Counters for materials are copies of a template, and m_Materials holds them until
 * AllHideMaterialNumArea destroys them.
 */
#include "ui/header/CockpitHeader.h"

#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/ui/CanvasGroup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/header/HeaderCounter.h"
#include "ui/header/HeartFrame.h"

COMPONENT(CockpitHeader, FIELD(Hearts), FIELD(Jewels), FIELD(Acorns), FIELD(VipTickets), FIELD(Material),
          FIELD(HeartBuyButton), FIELD(JewelBuyButton), FIELD(AcornBuyButton), OPERATION(OnClickHeart),
          OPERATION(OnClickJewel), OPERATION(OnClickAcorn));

namespace {

// OnUpdate asks for the same state again and again, so SetActive is called only when the state
// really changes.
void SetShown(const Ref<SceneObject>& part, bool isShown) {
    if (part && part->IsActive() != isShown) part->SetActive(isShown);
}
void SetShown(const Ref<Component>& part, bool isShown) {
    if (part) SetShown(part->GetSceneObject(), isShown);
}

Ref<Transform> IconOf(const Ref<HeaderCounter>& counter) { return counter ? counter->IconTransform() : nullptr; }

} // namespace

void CockpitHeader::SetCallBack(const Callback<>& heartcb, const Callback<>& jewelcb, const Callback<>& acorncb) {
    m_Heart.Tapped = heartcb;
    m_Jewel.Tapped = jewelcb;
    m_Acorn.Tapped = acorncb;
}

Ref<Transform> CockpitHeader::GetTransformHeart() const { return Hearts ? Hearts->IconTransform() : nullptr; }
Ref<Transform> CockpitHeader::GetTransformJewel() const { return IconOf(Jewels); }
Ref<Transform> CockpitHeader::GetTransformAcorn() const { return IconOf(Acorns); }

void CockpitHeader::SetVisible(bool isVisible) {
    // Hiding works through the group's alpha and taps, so no counter is deactivated by it. Without
    // a CanvasGroup the call does nothing.
    const Ref<CanvasGroup> group = GetComponent<CanvasGroup>();
    if (!group) return;
    group->SetAlpha(isVisible ? 1 : 0);
    group->SetBlocksTaps(isVisible);
}

void CockpitHeader::SetShowAcornOnly(bool isOnly) {
    m_IsAcornOnly = isOnly;
    SetShown(Hearts, !isOnly);
    SetShown(Jewels, !isOnly);
}

void CockpitHeader::ShowJewels(bool areShown) { SetShown(Jewels, areShown); }

void CockpitHeader::ShowTickets(bool areShown) {
    SetShown(Jewels, !areShown);
    SetShown(VipTickets, areShown);
}

void CockpitHeader::SetNumContentsButton_VipTicket(int32_t num) {
    if (VipTickets) VipTickets->ShowNumber(num);
}

void CockpitHeader::AddShowMaterialNumArea(int32_t itemId, bool showName) {
    // Items that aren't island materials are ignored. A copy gets the template's parent, so it
    // lies beside the template.
    if (!Material || !ItemHelper::IsIslandMaterialItem(itemId)) return;
    const Ref<HeaderCounter> counter = Instantiate(Material, Material->GetTransform()->Parent());
    counter->ShowItem(itemId, showName);
    // A copy of an inactive template is inactive too, so it is switched on here, once its item is
    // set.
    counter->GetSceneObject()->SetActive(true);
    m_Materials.Add(counter);
}

void CockpitHeader::AllHideMaterialNumArea() {
    // A counter may already be gone, hence the check. The list is cleared afterwards so that it
    // keeps no references to destroyed counters.
    for (const Ref<HeaderCounter>& counter : m_Materials)
        if (counter) Destroy(counter->GetSceneObject());
    m_Materials.Clear();
}

void CockpitHeader::OnUpdate() {
    // Both parts are needed: with an empty jewel callback, the jewel button stays hidden even
    // though IsWanted starts as true.
    const auto isOffered = [](const Refill& refill) { return refill.IsWanted && refill.Tapped; };
    const Data::User::Item& item = *Data::UserData::Instance()->mItem;
    // Hearts have two more conditions: there is nothing to buy while they are unlimited or already
    // full.
    SetShown(HeartBuyButton, isOffered(m_Heart) && !item.IsInfinityLifeEnable() && !item.IsNormalLifeFull());
    SetShown(JewelBuyButton, isOffered(m_Jewel));
    SetShown(AcornBuyButton, isOffered(m_Acorn));
}
