/*
 * Presents new materials in one row and the clothes that they can buy in another. ShowNew collects
 * the materials that the save lists as not yet shown, marks and saves them, and then opens the
 * same dialog as Show. InitPopup looks up tours and clothes in the design tables and hides the
 * parts that have nothing to say. Both rows are built from one template by Add and are cleared
 * together.
 */
#include "popups/items/GetMaterialPopup.h"

#include "analytics/MenuLogs.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/items/ItemHelper.h"
#include "design/missions/SubQuestData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "popups/items/RewardUnit.h"
#include "popups/puzzle/WinRewardItem.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"

COMPONENT(GetMaterialPopup, BASE(PopupBase), FIELD(Item), FIELD(Items), FIELD(Clothes), FIELD(Wardrobe),
          FIELD(ClothesMessage), FIELD(MoreClothes), FIELD(TourMessage));

namespace {

constexpr int32_t MostClothes = 6;
constexpr float HeightOfWardrobe = 220;

// Returns the clothes that cost these materials, sorted by the parts of the cat.
List<int32_t> ClothesFor(const List<int32_t>& materials) {
    using Table = MyMewkinClothesData;
    using Type = Table::EnumClothesType;
    auto found = List<int32_t>::Empty();
    const Shared<Table> table = GetTables().MyMewkinClothesMasterData;
    if (!table) return found;
    // Materials form the outer loop, so the order by parts holds within each material: the second
    // one's HEAD clothes come after the first one's WALLPAPER. Clothes whose shop type is NONE are
    // left out even if the currency matches.
    for (const int32_t material : materials)
        for (const Type type : {Type::HEAD, Type::BODY, Type::LEFTHAND, Type::RIGHTHAND, Type::BACK, Type::FUR,
                                Type::FACE, Type::EFFECT, Type::WALLPAPER})
            if (const Table::Clothes* all = table->GetMyMewkinClothesInfoDict(static_cast<int32_t>(type)))
                for (const auto& [id, clothes] : *all)
                    if (clothes->currencytype == material &&
                        static_cast<Table::EnumGetShopType>(clothes->getshoptype) != Table::EnumGetShopType::NONE)
                        found.Add(id);
    return found;
}

bool IsInTour(int32_t material) {
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    if (!quests) return false;
    // One tour is enough, provided that it releases the material and the save returns an entry for
    // its setid.
    return quests->GetReleaseMaterialTourFromMaterialID(material).Find([](const Shared<SubQuestData::Set>& tour) {
        return static_cast<bool>(Data::UserData::Instance()->mSubQuest->GetUnitPerMaterialTour(tour->setid));
    });
}

} // namespace

Task<> GetMaterialPopup::Show(List<int32_t> materials, PopupManager::CloseType closeType) {
    const auto fill = [=](const Ref<GetMaterialPopup>& popup) { popup->InitPopup(materials); };
    co_await PopupManager::Instance()->ShowAndWait<GetMaterialPopup>(closeType, fill);
}

// This isn't a coroutine: the marking, saving and logging happen during the call itself, before
// the returned task is awaited.
Task<> GetMaterialPopup::ShowNew() {
    using enum Define::Item::Id;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    List<int32_t> materials = items.GetNotShowNewIslandMaterialItemList();
    // Tickets leave the list before the marking below, so this method doesn't mark them as shown.
    for (const auto ticket : {VipTicket, IslandMaterial_MyhomeTicket, IslandMaterial_MasterTicket})
        materials.Remove(static_cast<int32_t>(ticket));
    if (materials.IsEmpty()) return {};
    for (const int32_t id : materials) items.SetShowNewIslandMaterialItem(id, true, true);
    Data::UserData::Instance()->SaveItemData(); // saved first, so that nothing is presented twice
    // Sent only if at least one material is left to present.
    ActionLog::Send_step(
        {.step = Define::ActionLog::STEP::ISLAND_FIRST_MATERIAL, .place = Define::ActionLog::TutorialPlace::Island});
    return Show(materials, PopupManager::CloseType::Back);
}

void GetMaterialPopup::InitPopup(const List<int32_t>& materials) {
    // m_Units holds the materials and the clothes, so this clears both rows before they are filled
    // again.
    for (const Ref<RewardUnit>& old : std::exchange(m_Units, {}))
        if (old) Destroy(old->GetSceneObject());
    for (const int32_t id : materials) Add(Items, id, ItemHelper::GetName(id));
    WinRewardItem::Arrange(Items, materials.Count());
    TourMessage->SetActive(materials.Find(IsInTour));
    ShowClothes(ClothesFor(materials));
}

void GetMaterialPopup::ShowClothes(const List<int32_t>& clothes) {
    // Clothes get an empty name, unlike the materials. With eight of them, the first six are shown
    // and MoreClothes appears.
    for (int32_t i = 0; i < std::min(clothes.Count(), MostClothes); ++i) Add(Clothes, clothes[i], "");
    const auto isMissing = [](int32_t id) { return !Data::UserData::Instance()->mItem->HasDressUpItem(id); };
    // Looks at all the clothes found, so a missing one beyond the sixth also turns the message on.
    ClothesMessage->SetActive(clothes.Find(isMissing));
    MoreClothes->SetActive(clothes.Count() > MostClothes);
    const bool wasThere = Wardrobe->IsActive(), isThere = !clothes.IsEmpty();
    Wardrobe->SetActive(isThere);
    // The frame may change only when the wardrobe appears or disappears. Otherwise filling the
    // dialog twice with clothes would add the 220 twice.
    if (wasThere == isThere) return;
    const Ref<RectTransform> frame = GetTransform()->AsRect();
    frame->SetSizeDelta(frame->SizeDelta() + Vector2{0, isThere ? HeightOfWardrobe : -HeightOfWardrobe});
}

// Each unit must be recorded in m_Units, since InitPopup finds the old ones there when it removes
// them.
void GetMaterialPopup::Add(const Ref<Transform>& row, int32_t item, const Text& name) {
    m_Units.Add(Instantiate(Item, row));
    m_Units.Last()->Show(item, name);
}
