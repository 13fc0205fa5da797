#include "analytics/AccountLogs.h"
#include "analytics/ItemLogs.h"
#include "app/title/GameStateTitle.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "core/define/OtherFlag.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

using namespace tavro_App_API;
using ConfiscateInfo = Data::User::Player::ConfiscateInfo;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
List<Text>& RestoredIds() { return Data::UserData::Instance()->mPresent->RestoredIdList; }

Task<bool> Tell(const char* text) {
    return CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                            LocalizeManager::GetWording("COMMON_RESTORE_TITLE"), LocalizeManager::GetWording(text),
                            PopupManager::CloseType::Close);
}

// Saves new orders, so that each is carried out exactly once, even if the program ends in between.
void Keep(const ConfiscateListResponse& orders) {
    auto& kept = ThePlayer().ConfiscateDict;
    const int before = kept.Count();
    for (const Confiscate& order : orders.ConfiscateList) {
        ConfiscateInfo info{.IsAbsolute = order.IsAbsolute};
        for (const ConfiscateItem& item : order.ItemList)
            info.ConfiscateItemList.Add({.ItemId = item.ItemID, .ItemNum = item.ItemNum});
        kept.TryAdd(order.UniqueID, info);
    }
    if (kept.Count() > before) Data::UserData::Instance()->SavePlayerData();
}

void CarryOut(ConfiscateInfo& order) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    for (const ConfiscateInfo::ConfiscateItemInfo& item : order.ConfiscateItemList) {
        const int32_t before = data->mItem->GetItemNum(item.ItemId);
        // An absolute order contains the number that may remain.
        const int32_t wanted = order.IsAbsolute ? std::max(before - std::max(item.ItemNum, 0), 0) : item.ItemNum;
        const int32_t taken = data->mItem->RemoveItem(item.ItemId, wanted);
        ActionLog::Send_item_uses({.item_id = item.ItemId,
                                   .use_num = taken,
                                   .num_before = before,
                                   .num_after = before - taken,
                                   .source = Define::ActionLog::USE_SPOT::ConfiscateItem},
                                  false);
    }
    order.IsConfiscated = true;
    data->SavePlayerData(); // saved first, so that nothing is taken twice if the program ends here
    data->SaveItemData();
    ActionLog::SendStack();
}

} // namespace

// Restores lost progress or items that the support team has granted. For that, all of the game's data may have to be
// downloaded.
Task<> GameStateTitle::CheckRestore() {
    if (!restoredata || GetService().OfflineMode) co_return;
    co_await Tell("COMMON_RESTORE_START");

    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = layer->GetAllLabels();
    const int64_t size = co_await layer->GetDownloadSizeAsync(labels);
    if (size > 0) {
        const auto choice = co_await AssetsDLPopup::ShowDownload(labels, "RESOURCEDL_NEED_FULL", true);
        if (choice != AssetsDLPopup::SELECT::DL) co_return;
    } else if (layer->HasExternalCatalog()) {
        ThePlayer().OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloaded);
        ThePlayer().OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
    }
    co_await UseDownloads();
    const bool isWhole = co_await ApplyRestores();
    if (!IsLeaving()) co_await Tell(isWhole ? "COMMON_RESTORE_END" : "COMMON_RESTORE_LATER");
}

// Returns true if everything has been restored. The rest is restored at the next start.
Task<bool> GameStateTitle::ApplyRestores() {
    const CallOptions shown{.ShowConnect = true};
    const Shared<GetRestorePresentsResponse> answer = co_await ApiRequest::GetPresentRestore.Ask(shown);
    if (!answer) co_return false;
    bool isWhole = true;
    List<Text> logs;
    for (const RestoreData& restore : answer->RestoreDataSlice) {
        if (RestoredIds().Contains(restore.RestoreID)) continue;
        RestoredIds().Add(restore.RestoreID); // saved together with the restored data
        if (UserDataManager::Instance()->RestoreData(restore.Data)) {
            logs.Add(restore.Data);
        } else { // the server will offer it again
            RestoredIds().Remove(restore.RestoreID);
            isWhole = false;
        }
    }
    // The server won't offer restored data again, so it must also be in the backup copy of the save.
    if (!logs.IsEmpty()) Data::UserData::Instance()->MirrorSave();
    FriendManager::SendPutMeLevel();
    FriendManager::SendPutMeProfile();
    FriendManager::SendPutMeIsland();
    for (const Text& data : logs) ActionLog::Send_support_restore({data}, false);
    ActionLog::SendStack();
    if (RestoredIds().IsEmpty()) co_return isWhole;
    const PutRestorePresentsRequest request{.RestoreIDs = RestoredIds()};
    const CallOptions options{.Mute = true, .ShowConnect = true};
    const Shared<ResponseBase> heard = co_await ApiRequest::PutPresentRestoreACK.Ask(request, options);
    if (heard) {
        RestoredIds().Clear();
        Data::UserData::Instance()->SavePresentData();
    }
    co_return isWhole;
}

// Removes items that the support team has found to be wrongly acquired.
Task<> GameStateTitle::CheckConfiscate() {
    if (!IsExistConfiscate) co_return;
    const CallOptions shown{.ShowConnect = true};
    const Shared<ConfiscateListResponse> answer = co_await ApiRequest::GetConfiscateList.Ask(shown);
    if (answer) Keep(*answer);
    for (auto& [id, order] : ThePlayer().ConfiscateDict)
        if (!order.IsConfiscated) CarryOut(order);
}
