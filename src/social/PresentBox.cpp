/*
 * Moves presents from the server into the save in a fixed order: fetch, add what is new, write the
 * save, and only then confirm to the server. TakenIdList links one run to the next: it holds the
 * ids of the last delivery, so presents that arrive again after a lost confirmation are
 * recognised. Logging, icons for clothes and a backup follow once the save is written.
 */
#include "social/PresentBox.h"

#include "analytics/AccountLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/values/Static.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"

using namespace tavro_App_API;

namespace {

// A compensation also gets an entry for each of its items. The remaining time never goes below
// zero: a present that expired 60 seconds ago is logged with 0, not -60.
void LogPresent(const Present& present) {
    if (present.Type == static_cast<int32_t>(Data::User::Present::ENUM_TYPE::COMPENSATION))
        for (const Items& item : present.Items)
            ActionLog::Send_support_data({.receive_step = 1, .item_id = item.ItemID, .get_num = item.Num}, false);
    const int64_t left = present.ExpirationAt - DateTimeUtil::NowSeconds();
    ActionLog::Send_mail_send({.mail_id = present.PresentID,
                               .mail_type = present.Type,
                               .lost_date = present.ExpirationAt,
                               .valid_time = std::max<int64_t>(left, 0),
                               ._friend_id = present.SenderFriendID});
}

} // namespace

void PresentBox::UseDownloadedClothesIcons() {
    const auto arrived = [](const Shared<SpriteAtlas>&) {
        ItemHelper::SetDownloadedAtlasAddress();
        const Shared<Data::UserData> save = Data::UserData::Instance();
        // exchange returns the old value, so the items are saved the first time only, though the
        // address above is set after each load.
        if (!std::exchange(save->mItem->IsGotRemoteClothesIconAtlas, true)) save->SaveItemData();
    };
    const Ref<ResManager> assets = ResManager::Instance();
    assets->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::ClothesIconAtlas, {assets, arrived},
                                              ResManager::CachePriority::Scene);
}

Task<bool> PresentBox::Fetch(bool isQuiet) {
    // Shared by all calls, so a second one waits here until the first has ended and then sends its
    // own request.
    static Static<bool> s_IsFetching;
    bool& isFetching = s_IsFetching;
    co_await Until([&] { return !isFetching; }); // otherwise the request would be refused
    // Must live until the end of the coroutine, whichever return it takes, or the calls that wait
    // above would never go on.
    const RaisedFlag fetching(isFetching);
    // Without a response, the presents in the save are shown.
    const CallOptions options{.Mute = true, .ShowConnect = !isQuiet};
    const Shared<GetPresentsResponse> answer = co_await ApiRequest::GetPresents.Ask(options);
    if (!answer) co_return false;
    if (answer->Presents.IsEmpty()) co_return true;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    const List<Text> taken = save->mPresent->TakenIdList;
    PresentAckRequest request{.PresentIDSlice = List<Text>::Empty()};
    List<Present> added;
    for (const Present& present : answer->Presents) {
        // Comes before the check, so that presents already taken are confirmed again. If A was
        // taken and the server sends A and B, only B is added, but both are confirmed.
        request.PresentIDSlice.Add(present.PresentID);
        if (taken.Contains(present.PresentID)) continue;
        save->mPresent->SetParam(present);
        added.Add(present);
    }
    // Replaces the list instead of extending it: ids that the server no longer sends are dropped,
    // and the list can't grow forever. It must be set before the save is written, together with
    // the presents.
    save->mPresent->TakenIdList = request.PresentIDSlice;
    if (!save->SavePresentData()) co_return false; // the server keeps the presents until they are saved
    for (const Present& present : added) LogPresent(present);
    constexpr auto Clothes = static_cast<int32_t>(Data::User::Present::ENUM_TYPE::PROMOTION_CODE);
    if (added.Find([](const Present& present) { return present.Type == Clothes; })) UseDownloadedClothesIcons();

    // The result isn't needed: if the confirmation gets lost, the server sends the same presents
    // again, and TakenIdList filters them out.
    co_await ApiRequest::PostPresentsACK.Ask(request, options);
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // Not awaited and without callbacks, so a failed backup doesn't change the result of Fetch.
    if (!GetService().OfflineMode && settings && settings->backupIntervalType > 0)
        UserDataManager::Instance()->UploadSaveImmediate({}, {}, {.Mute = true, .ShowConnect = !isQuiet});
    co_return true;
}
