/*
 * Finds clothes that the player can now buy and tracks which of them are still unread. Each notice
 * is one object held by two containers: the stored list, which remembers everything ever
 * announced, and a dictionary by item id, which answers the questions and leaves out clothes
 * missing from the design table. Marking a notice as read through the dictionary therefore changes
 * the stored one too. Callers must save afterwards.
 */
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/puzzle/StageIDHelper.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/player/Player.h"

// The notices about new clothes in the shop.
namespace Data::User {
namespace {

using GetShopType = MyMewkinClothesData::EnumGetShopType;

constexpr int32_t LastTypeWithNotices = static_cast<int32_t>(MyMewkinClothesData::EnumClothesType::MOTION);

// Clothes from other sources than the shop and events get no notice, even if their currency
// matches.
bool IsSoldFor(const MyMewkinClothesData::MyMewkinClothesInfo& clothes, int32_t currency) {
    const auto shop = static_cast<GetShopType>(clothes.getshoptype);
    return (shop == GetShopType::DRESS_SHOP || shop == GetShopType::EVENT) && clothes.currencytype == currency;
}

bool IsReleased(const MyMewkinClothesData::MyMewkinClothesInfo& clothes) {
    if (clothes.releaselv == 0) return true;
    const int32_t cleared = UserData::Instance()->mPlayer->mLatestClearStageID;
    // The check for at least 1 keeps the lack of a cleared stage from being converted to a display
    // number. With a releaselv of 30, clothes are released once the latest cleared stage is
    // displayed as 30 or higher.
    return cleared >= 1 && StageIDHelper::StageIDToDisplayID(cleared) >= clothes.releaselv;
}

} // namespace

bool DressUp::AddNoticeDressUpItemList(int32_t id, bool isNotice) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    if (!table) return false;
    bool isAny = false;
    for (int32_t type = 0; type <= LastTypeWithNotices; ++type) {
        const MyMewkinClothesData::Clothes* clothes = table->GetMyMewkinClothesInfoDict(type);
        if (!clothes) continue;
        for (const auto& [item, info] : *clothes) {
            // Notices stay in the list after they are read, so clothes are announced once. This
            // makes repeated calls harmless.
            const bool isKnown = NoticeDressUpItemList.Find([&](const auto& data) { return data->ItemId == item; });
            if (isKnown || !IsSoldFor(*info, id) || !IsReleased(*info)) continue;
            // With isNotice false, the clothes are recorded as known without showing as unread,
            // and later calls skip them.
            const auto data = New<NoticeItemData>(NoticeItemData{type, item, isNotice});
            NoticeDressUpItemList.Add(data);
            AddNoticeDressUpItemDict(data);
            isAny = true;
        }
    }
    return isAny;
}

void DressUp::AddNoticeDressUpItemDict(const Shared<NoticeItemData>& data) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    // While the table isn't loaded, nothing can be checked and every notice is accepted.
    if (table && !table->MyMewkinClothesDict.Contains(data->ItemId)) return;
    // If the list has two notices for an item, the first stays in the dictionary, and ChangeNotice
    // doesn't reach the second.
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

// The result says whether a notice exists, not whether it was unread, so a second call for the
// same item also returns true.
bool DressUp::ChangeNotice(int32_t id) {
    const Shared<NoticeItemData> data = NoticeDressUpItemDict.Get(id);
    if (data) data->IsNotice = false;
    return data != nullptr;
}

bool DressUp::ChangeNoticeAll() {
    // Notices that were left out of the dictionary keep their state in the list.
    for (const auto& [item, data] : NoticeDressUpItemDict) data->IsNotice = false;
    return false;
}

Shared<DressUp::NoticeItemData> DressUp::SearchNoticeItemData() const {
    for (const auto& [item, data] : NoticeDressUpItemDict)
        if (data->IsNotice) return data;
    return nullptr;
}

} // namespace Data::User
