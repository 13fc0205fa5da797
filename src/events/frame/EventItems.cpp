/*
 * Turns the prizes of events into entries for display, grants them and saves the result. Look and
 * Expect only predict what the player would get, while Give changes the save and returns what it
 * granted. Its caller then uses Keep to save and upload, and Show to present the entries.
 */
#include "events/frame/EventItems.h"

#include "analytics/ItemLogs.h"
#include "core/define/Item.h"
#include "design/items/ItemConversion.h"
#include "design/items/ItemHelper.h"
#include "popups/items/GetItemPopup.h"
#include "puzzle/results/Gains.h"
#include "save/UserData.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"

// Clothes get a glow.
static WinEntry Shown(int32_t id, int32_t num) {
    constexpr int32_t Shines = 3;
    return {.ItemId = id, .Num = num, .Rarity = ItemHelper::IsDressUpItem(id) ? Shines : 0};
}

WinEntry EventItems::Look(const Prize& prize, bool isTaken) {
    if (isTaken) return Shown(prize.Id, prize.Num);
    // A taken prize skips this conversion, because the player owns it by now and it would appear
    // as its own replacement.
    const ItemHelper::Conversion real = ItemHelper::GetConversionItem(prize.Id, prize.Num);
    return real.IsConverted ? Shown(real.Item.Id, real.Item.Num) : Shown(prize.Id, prize.Num);
}

void EventItems::AskForIcons(const List<Prize>& prizes) {
    // Asks for the icon of the converted item, since that is the one Look will display.
    for (const Prize& prize : prizes)
        if (prize.Id > 0) ItemHelper::GetIconSprite(Look(prize).ItemId, {});
}

List<WinEntry> EventItems::Expect(const Prize& prize) {
    List<WinEntry> items;
    for (const auto& [id, num] : ItemHelper::GetConversionItems(prize.Id, prize.Num)) items.Add(Shown(id, num));
    return items;
}

List<WinEntry> EventItems::Give(const List<Prize>& prizes, Define::ActionLog::GET_SPOT source, int64_t id1, int64_t id2,
                                const Tell& tell) {
    List<WinEntry> given;
    List<int32_t> honors;
    for (const Prize& prize : prizes) {
        // Empty prize slots, with an ID or a number below 1, are skipped.
        if (prize.Id < 1 || prize.Num < 1) continue;
        // One prize can become several items. Each is granted and listed separately, so equal
        // items stay separate entries unless the caller merges them.
        for (const auto& [id, num] : ItemHelper::GetConversionItems(prize.Id, prize.Num)) {
            Gains::Give(id, num, source, id1, false, id2);
            given.Add(Shown(id, num));
            if (tell) {
                // The item's own record is sent before "tell" adds another one for it.
                ActionLog::SendGetItemInfos();
                tell(given.Last());
            }
            if (ItemHelper::IsHonorRewardItem(id)) honors.Add(id);
        }
    }
    // Honor items are collected over all prizes and sent in one call.
    if (!honors.IsEmpty()) PopupManager::Instance()->SendHonorRewards(honors);
    return given;
}

Task<> EventItems::Show(List<WinEntry> items, Text title, List<WinEntry> later) {
    if (items.IsEmpty()) co_return;
    co_await GetItemPopup::HoldBack(later,
                                    GetItemPopup::ShowAndCount(items, title, PopupManager::CloseType::Back, false));
}

void EventItems::Keep() {
    ActionLog::SendGetItemInfos();
    ActionLog::SendStack();
    Data::UserData::Instance()->SaveAll();
    if (!GetService().OfflineMode && UserDataManager::IsExist())
        UserDataManager::Instance()->UploadSaveImmediate({}, {}, {.Mute = true, .ShowConnect = true});
}

void EventItems::Merge(List<WinEntry>& all, const WinEntry& item) {
    // Adding 3 of an item to an entry with 2 gives 5, and the entry keeps its place and rarity. An
    // unknown item goes to the end.
    WinEntry* known = all.Find([&](const WinEntry& entry) { return entry.ItemId == item.ItemId; });
    if (known) known->Num += item.Num;
    else all.Add(item);
}
