#include "events/frame/EventItems.h"

#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/items/ItemConversion.h"
#include "design/items/ItemHelper.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"

WinEntry EventItems::Look(const Prize& prize) {
    constexpr int32_t Shines = 3;
    const ItemHelper::Conversion real = ItemHelper::GetConversionItem(prize.Id, prize.Num);
    const int32_t id = real.IsConverted ? real.Item.Id : prize.Id;
    return {.ItemId = id,
            .Num = real.IsConverted ? real.Item.Num : prize.Num,
            .Rarity = ItemHelper::IsDressUpItem(id) ? Shines : 0};
}

List<WinEntry> EventItems::Give(const List<Prize>& prizes, Define::ActionLog::GET_SPOT source, int64_t id1,
                                int64_t id2) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    List<WinEntry> given;
    for (const Prize& prize : prizes) {
        if (prize.Id < 1 || prize.Num < 1) continue;
        const WinEntry item = Look(prize);
        const int32_t before = items.GetItemNum(item.ItemId);
        const int64_t now = DateTimeUtil::NowSeconds();
        items.AddItem(item.ItemId, item.Num, now);
        ActionLog::AddGetItemInfo({.ItemId = item.ItemId,
                                   .Num = item.Num,
                                   .NumBefore = before,
                                   .NumAfter = items.GetItemNum(item.ItemId),
                                   .Source = source,
                                   .GetId = now,
                                   .SourceId1 = id1,
                                   .SourceId2 = id2});
        given.Add(item);
    }
    return given;
}

Task<> EventItems::Show(List<WinEntry> items, Text title) {
    if (!items.IsEmpty()) co_await GetItemPopup::ShowAndCount(items, title, PopupManager::CloseType::Back, false);
}

void EventItems::Keep() {
    ActionLog::SendGetItemInfos();
    ActionLog::SendStack();
    {
        const Data::UserData::Together together;
        Data::UserData::Instance()->SaveItemData();
        Data::UserData::Instance()->SaveEventData();
    }
    if (!GetService().OfflineMode && UserDataManager::IsExist())
        UserDataManager::Instance()->UploadSaveImmediate({}, {}, {.Mute = true, .ShowConnect = true});
}
