/*
 * Sorts the clothes into look-ups by type, by item id and by the material that pays for them, and
 * answers questions about type, price and need from these. Initialize must run after the lists are
 * loaded and before the other look-ups. IsRequiredMaterialYet and AddFreeMyMewkinClothes also use
 * the player's items, so the user data must exist by then.
 */
#include "design/companions/MyMewkinClothesData.h"

#include "analytics/ActionLog.h"
#include "core/define/ActionLog.h"
#include "core/hooks/TextHooks.h"
#include "save/UserData.h"
#include "save/items/Item.h"

namespace {

constexpr int32_t FirstMaterial = 500, LastMaterial = 999, MasterTicket = 542;

// Both ends of the range count: 500 and 999 are materials, while 499, 542 and 1000 are not.
bool IsMaterial(int32_t item) { return item >= FirstMaterial && item <= LastMaterial && item != MasterTicket; }

} // namespace

DESCRIBE(MyMewkinClothesData::MyMewkinClothesInfo, FIELD(itemid), FIELD(itemnamekey), FIELD(templateid),
         FIELD(subtemplateid), FIELD(attachobjname), FIELD(motionname), FIELD(equiptype), FIELD(enablefur),
         FIELD(enablehead), FIELD(enableface), FIELD(enablehand), FIELD(enableback), FIELD(getshoptype),
         FIELD(currencytype), FIELD(price), FIELD(pictsortid), FIELD(releasetimeid), FIELD(releaselv),
         FIELD(conversionitemid));
DESCRIBE(MyMewkinClothesData::MyMewkinClothesList, FIELD(version), FIELD(clothestype), FIELD(mymewkinclothesinfolist));
DESCRIBE(MyMewkinClothesData, FIELD(mymewkinclotheslist));

Text MyMewkinClothesData::MyMewkinClothesInfo::LocalizeItemNameText() const {
    return TextHooks::GetWording(itemnamekey);
}

void MyMewkinClothesData::Initialize() {
    // Without clearing, a second run would add the same item ids to the material lists again, and
    // TryAdd would keep the old rows.
    MyMewkinClothesTypeDict.Clear();
    MyMewkinClothesDict.Clear();
    RequiredMaterialForDressUpDict.Clear();
    for (const Shared<MyMewkinClothesList>& list : mymewkinclotheslist) {
        Clothes& ofType = MyMewkinClothesTypeDict.GetOrAdd(list->clothestype);
        for (const Shared<MyMewkinClothesInfo>& clothes : list->mymewkinclothesinfolist) {
            // If an item id occurs twice, the first row stays, both within its type and in the
            // dictionary of all clothes.
            ofType.TryAdd(clothes->itemid, clothes);
            MyMewkinClothesDict.TryAdd(clothes->itemid, clothes);
            const bool isInShop = clothes->getshoptype == static_cast<int32_t>(EnumGetShopType::DRESS_SHOP);
            // Only real rows that the shop sells for a material are listed. Item 3001 with
            // currency 510 is added under 510, but with currency 1 or 542 it is left out.
            if (clothes->itemid != 0 && isInShop && IsMaterial(clothes->currencytype))
                RequiredMaterialForDressUpDict.GetOrAdd(clothes->currencytype).Add(clothes->itemid);
        }
    }
}

Shared<MyMewkinClothesData::MyMewkinClothesInfo> MyMewkinClothesData::GetMyMewkinClothesInfo(int32_t type,
                                                                                             int32_t itemId) const {
    const Clothes* clothes = GetMyMewkinClothesInfoDict(type);
    return clothes ? clothes->Get(itemId) : nullptr;
}

// Clothes don't store their type, so each type's dictionary is asked in turn. The -1 for unknown
// items equals EnumClothesType::NONE.
int32_t MyMewkinClothesData::GetMewkinClothesType(int32_t itemId) const {
    for (const auto& [type, clothes] : MyMewkinClothesTypeDict)
        if (clothes.Contains(itemId)) return type;
    return -1;
}

// A price of 0 isn't enough: clothes from events or puzzles may have it too, and they don't count
// as free.
bool MyMewkinClothesData::IsFreeClothes(int32_t itemId) const {
    const Shared<MyMewkinClothesInfo> clothes = GetMyMewkinClothesInfoFromClothesDict(itemId);
    return clothes && clothes->getshoptype == static_cast<int32_t>(EnumGetShopType::DRESS_SHOP) && clothes->price == 0;
}

// A material that pays for nothing has no list, which gives false. Otherwise the search stops at
// the first item that the player lacks.
bool MyMewkinClothesData::IsRequiredMaterialYet(int32_t materialItemId) const {
    const List<int32_t>* clothes = RequiredMaterialForDressUpDict.Find(materialItemId);
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    return clothes && clothes->Find([&](int32_t itemId) { return !items.HasDressUpItem(itemId); });
}

// Clothes that the player owns are skipped, so repeated calls don't add them again.
void MyMewkinClothesData::AddFreeMyMewkinClothes() const {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    for (const Shared<MyMewkinClothesList>& list : mymewkinclotheslist) {
        for (const Shared<MyMewkinClothesInfo>& clothes : list->mymewkinclothesinfolist) {
            if (!IsFreeClothes(clothes->itemid) || items.HasDressUpItem(clothes->itemid)) continue;
            items.AddItemWithActionLog(clothes->itemid, 1, Define::ActionLog::GET_SPOT::InitialAcquisition, 0, 0,
                                       false);
        }
        // Sent once after each list, not after each item, even if the list added nothing.
        ActionLog::SendStack();
    }
}
