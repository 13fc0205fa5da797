/*
 * Keeps track of which clothes still need a mark as new, in a dictionary by item id. Looking at an
 * item clears the flag of its entry but leaves the entry in place, and this is what stops the same
 * item from being announced again.
 */
#include "design/DesignTables.h"
#include "design/MyMewkinClothesData.h"
#include "save/DressUp.h"

// What is new in the shop of clothes.
namespace Data::User {

void DressUp::AddNoticeDressUpItemDict(const Shared<NoticeItemData>& data) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    // Ids that the table doesn't know are dropped; if there is no table, the item is accepted
    // unchecked.
    if (table && !table->MyMewkinClothesDict.Contains(data->ItemId)) return;
    // TryAdd leaves an existing entry alone, so a notice that was already cleared isn't raised
    // again.
    NoticeDressUpItemDict.TryAdd(data->ItemId, data);
}

bool DressUp::CheckNoticeAll() const { return SearchNoticeItemData() != nullptr; }

bool DressUp::CheckNoticeAllFromClothesType(int32_t clothesType) const {
    for (const auto& [item, data] : NoticeDressUpItemDict)
        if (data->IsNotice && data->ClothesType == clothesType) return true;
    return false;
}

bool DressUp::IsNotice(int32_t id) const {
    const Shared<NoticeItemData> data = NoticeDressUpItemDict.Get(id);
    return data && data->IsNotice;
}

bool DressUp::ChangeNotice(int32_t id) {
    const Shared<NoticeItemData> data = NoticeDressUpItemDict.Get(id);
    if (data) data->IsNotice = false;
    // Tells whether the item has an entry, not whether its flag was still set.
    return data != nullptr;
}

bool DressUp::ChangeNoticeAll() {
    for (const auto& [item, data] : NoticeDressUpItemDict) data->IsNotice = false;
    return false;
}

Shared<DressUp::NoticeItemData> DressUp::SearchNoticeItemData() const {
    for (const auto& [item, data] : NoticeDressUpItemDict)
        if (data->IsNotice) return data;
    return nullptr;
}

} // namespace Data::User
