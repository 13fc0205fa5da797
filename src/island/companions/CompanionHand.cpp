/*
 * Puts an item into a companion's hand or takes it out. Set looks up the item's template and
 * starts loading it under a key that m_Wanted holds. When the template arrives, Change swaps the
 * objects, unless a later Set or Empty has altered m_Wanted meanwhile.
 */
#include "island/companions/CompanionHand.h"

#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "island/companions/MewkinBaseController.h"
#include "island/companions/Skeleton.h"

using Clothes = MyMewkinClothesData::EnumClothesType;

// Indexed by m_Side, so the rows must keep the order of the Side enum: Right, then Left.
static constexpr struct {
    Clothes Type;
    int32_t NoItem; // the item id of an empty hand
} Sides[] = {{Clothes::RIGHTHAND, 140000}, {Clothes::LEFTHAND, 170000}};

void CompanionHand::Set(int32_t itemId) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const auto type = static_cast<int32_t>(Sides[static_cast<int32_t>(m_Side)].Type);
    const auto item =
        table ? table->GetMyMewkinClothesInfo(type, itemId) : Shared<MyMewkinClothesData::MyMewkinClothesInfo>();
    if (!item || item->templateid <= 0) return Empty();
    const int32_t templateId = item->templateid;
    // The hand already holds this template, so a load under way for another one is called off.
    // With template 12 in the hand and 15 loading, Set for 12 again makes the late 15 fail the
    // test in arrived.
    if (TemplateId == templateId) {
        m_Wanted = {};
        return;
    }
    // Template 7 gives "hand_0007".
    const Text key = Format("hand_{0:D4}", templateId);
    m_Wanted = key;
    const auto arrived = [this, key, templateId, itemId](const Shared<Template>& loaded) {
        if (m_Wanted == key) Change(loaded, key, templateId, itemId);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(key, {&m_Owner, arrived}, ResManager::CachePriority::Scene);
}

void CompanionHand::Change(const Shared<Template>& item, const Text& key, int32_t templateId, int32_t itemId) {
    m_Wanted = {};
    const Ref<Transform> point = m_Side == Side::Right ? m_Owner.EquipPointRightHand : m_Owner.EquipPointLeftHand;
    if (!point) return;
    const Ref<SceneObject> made = ResManager::InstantiateSceneObject(item, point);
    if (!made) return;
    made->SetName(key);
    // The old item goes only now that the new one exists, so the hand stays as it was if creating
    // it fails.
    TakeOff();
    BaseObject = made;
    ItemId = itemId;
    TemplateId = templateId;
    for (const auto& mesh : made->GetComponents<SkinnedMeshRenderer>(Search::Below, true))
        BindToSkeleton(mesh, m_Owner.RootBone);
    m_Owner.AddRenderers(*made);
}

void CompanionHand::Empty() {
    m_Wanted = {};
    TakeOff();
    ItemId = Sides[static_cast<int32_t>(m_Side)].NoItem;
    // Set loads only ids above 0, so 0 never matches there and the next item is loaded.
    TemplateId = 0;
}

void CompanionHand::TakeOff() {
    if (!BaseObject) return;
    // The owner's list must lose these renderers before their object is destroyed, or it would
    // keep references to dead ones.
    for (const Ref<Renderer>& renderer : BaseObject->GetComponents<Renderer>(Search::Below, true))
        m_Owner.RendererList.Remove(renderer);
    Destroy(BaseObject);
    BaseObject = {};
}
