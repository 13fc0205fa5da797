/*
 * Shows the presents kept in the save data and turns opened ones into items. Once the dialog is
 * open, Fetch asks the server unless the game is offline, then ends in ShowList or closes the
 * dialog when a download is due. A tap on a row or on the button for all leads to Receive, which
 * passes each present to TakeOut; that runs Grant inside a save snapshot and collects the gains in
 * one list for GetItemPopup. m_IsListed holds the button back until Fetch has finished, and
 * m_IsBusy keeps Close and further taps from interrupting Receive.
 */
#include "popups/items/OptionPresentBoxPopup.h"

#include "analytics/AccountLogs.h"
#include "analytics/ItemLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/items/FriendPresentRewardDatas.h"
#include "design/items/ItemConversion.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/UnitPresetnBoxListController.h"
#include "popups/player/OptionMenuPopup.h"
#include "puzzle/results/Gains.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "social/PresentBox.h"
#include "social/UserDataManager.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/AppUpdatePopup.h"
#include "ui/dialogs/CommonPopup.h"

#include <algorithm>
#include <tuple>

COMPONENT(OptionPresentBoxPopup, BASE(PopupBase), FIELD(VerticalViewController), FIELD(TextEmpty), FIELD(GetAllButton),
          OPERATION(OnClickReceiveAll));

namespace {

using Define::ActionLog::GET_SPOT;
using Define::Item::Id;
using Type = Data::User::Present::ENUM_TYPE;
using PresentData = Data::User::Present::PresentData;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns true for presents that the player has to open one by one.
bool IsSkipAllReceive(const PresentData& present) {
    return present.Type == Type::LOGIN_BONUS || present.Type == Type::PROMOTION_CODE ||
           present.Type == Type::COMPENSATION;
}

// OnUpdate and OnClickReceiveAll share this test, so the button isn't enabled for a box from which
// a tap would take nothing.
bool CanReceiveWithAll(const Shared<PresentData>& present) {
    return !IsSkipAllReceive(*present) && !present->IsExpirationLimit();
}

// Returns true if a present has items whose pictures aren't downloaded yet.
bool IsDownloadRequired() {
    const List<int32_t> downloadRequestItemIdList = {181015, 130186};
    // Once the remote data is loaded, no present counts as missing anything. Before that, a single
    // listed id in a present that hasn't expired is enough.
    if (MasterDataLoader::IsRemoteDataLoaded) return false;
    const auto isMissing = [&](const auto& item) { return downloadRequestItemIdList.Contains(item.ItemID); };
    return Save().mPresent->PresentDataList.Find([&](const Shared<PresentData>& present) {
        return !present->IsExpirationLimit() && present->ItemList.Find(isMissing);
    });
}

// The sources of the items, for the analytics.
constexpr struct Source {
    Type Of;
    GET_SPOT Spot;
    int64_t Id;
} Sources[] = {
    {Type::OPERATION, GET_SPOT::MailBoxOther, 1},
    {Type::LOGIN_BONUS, GET_SPOT::MailBoxOther, 2},
    {Type::FRIEND_PRESENT, GET_SPOT::FrendPresentRewardLotResult, 0},
    {Type::CAMPAIGN, GET_SPOT::MailBoxCampaign, 4},
    {Type::FRIEND_INVITE, GET_SPOT::MailBoxOther, 5},
    {Type::PRE_REGISTRATION, GET_SPOT::MailBoxCampaign, 6},
    {Type::PROMOTION_CODE, GET_SPOT::MailBoxCampaign, 7},
    {Type::MATERIAL_BAG, GET_SPOT::MaterialBag, 8},
    {Type::COMPENSATION, GET_SPOT::MailBoxCompensation, 99},
    {{}, GET_SPOT::MailBoxOther, 0}, // for unknown types
};

const Source& SourceOf(Type type) {
    // The search compares only the Of column, and the first match wins. A type without a row ends
    // at std::end, and std::prev then picks the last row, so the fallback has to stay last when
    // rows are added.
    const auto* known = std::ranges::find(Sources, type, &Source::Of);
    return known == std::end(Sources) ? *std::prev(known) : *known;
}

void LogMaterialBag(int32_t drawn, int32_t num) {
    const Data::User::Item& items = *Save().mItem;
    // The required materials take precedence, then the enabled ones, then IslandMaterial alone, so
    // the log names at least one id. A choice of 12 and 15 is sent as
    // [{"item_id":12},{"item_id":15}], in the order that the set yields.
    Set<int32_t> choice = items.RequiredMaterialHashSet;
    if (choice.IsEmpty()) choice = items.EnableMaterialHashSet;
    if (choice.IsEmpty()) choice.Add(static_cast<int32_t>(Id::IslandMaterial));
    List<Text> ids;
    for (const int32_t id : choice) ids.Add(Format("{{\"item_id\":{0}}}", id));
    ActionLog::Send_material_bag_open(
        {.selected_item_id = "[" + Join(ids, ",") + "]", .item_id = drawn, .item_num = num}, false);
}

// Friend presents and material bags hold a random item, which is drawn on opening. Returns all other items unchanged.
Data::User::Present::Items Draw(Data::User::Present::Items item) {
    const Shared<FriendPresentRewardDatas> rewards = GetTables().FriendPresentRewardData;
    if (static_cast<Id>(item.ItemID) == Id::FriendPresent)
        if (const auto reward = rewards ? rewards->GetReceiveReward() : nullptr) item = {reward->itemId, reward->num};
    // This check looks at the item as it is by now, so a friend present whose reward is a material
    // bag is opened in the same call. Without a reward table or a reward, the friend present stays
    // as it is.
    if (static_cast<Id>(item.ItemID) == Id::MaterialBag) {
        item.ItemID = Save().mItem->GetItemIdSelectedByLotteryMaterialBag();
        LogMaterialBag(item.ItemID, item.Num);
    }
    return item;
}

void Grant(const PresentData& present, bool isAlone, List<WinEntry>& got) {
    constexpr auto FreeJewel = static_cast<int32_t>(Define::Item::Id::FreeJewel),
                   PaidJewel = static_cast<int32_t>(Define::Item::Id::PaidJewel);
    const Source& source = SourceOf(present.Type);
    for (const auto& packed : present.ItemList) {
        if (present.Type == Type::COMPENSATION)
            ActionLog::Send_support_data({.receive_step = 2, .item_id = packed.ItemID, .get_num = packed.Num}, false);
        const auto drawn = Draw(packed);
        // One drawn item may convert into several. Each is given under its real id, but listed
        // under the id and number that ConvertDispItemData returns for display.
        for (const auto& [id, num] : ItemHelper::GetConversionItems(drawn.ItemID, drawn.Num)) {
            // Hearts fly to the header at home; jewels fly to the counter from the dialog.
            if (id != FreeJewel && id != PaidJewel)
                UserDataManager::Instance()->CheckAndAddEffectJewelHeart(id, num, false);
            Gains::Give(id, num, source.Spot, source.Id, false);
            const auto [shownId, shownNum] = ItemHelper::ConvertDispItemData(id, num);
            // Entries are merged by displayed id across all presents of one Receive: 3 and later 2
            // of the same item become one entry of 5.
            WinEntry* same = got.Find([shown = shownId](const WinEntry& entry) { return entry.ItemId == shown; });
            if (same) same->Num += shownNum;
            else got.Add({.ItemId = shownId, .Num = shownNum});
        }
    }
    ActionLog::Send_mail_get({.mail_id = present.PresentID, ._friend_id = present.SenderFriendID}, !isAlone);
}

// Takes the present out of the box, and grants its items. If that fails, the present stays in the box, and the function
// returns false.
bool TakeOut(const Shared<PresentData>& present, bool isAlone, List<WinEntry>& got) {
    // Grant writes into this list, and got takes it over only after Try has succeeded. Otherwise
    // the player would be shown items from a present that is still in the box.
    auto more = List<WinEntry>(got);
    UserDataManager& header = *UserDataManager::Instance();
    // These counters belong to the header, not to the save data, so they are copied here and put
    // back by hand if the grant fails. Hearts would otherwise fly for a present that wasn't
    // received.
    const std::tuple flying(header.mGainHeartRemain, header.mGainInfiniteHeartRemain, header.mGainAddInfiniteHeart);
    const auto grant = [&] {
        // Removal comes first and decides about the grant: a present that can't be removed from
        // the box gives nothing.
        if (Save().mPresent->RemovePresentDataList(present)) Grant(*present, isAlone, more);
    };
    if (!Data::SaveSnapshot::Try("The present " + present->PresentID, grant)) {
        std::tie(header.mGainHeartRemain, header.mGainInfiniteHeartRemain, header.mGainAddInfiniteHeart) = flying;
        return false;
    }
    got = more;
    return true;
}

} // namespace

Task<> OptionPresentBoxPopup::Show() {
    const auto fill = [](const Ref<OptionPresentBoxPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<OptionPresentBoxPopup>(PopupManager::CloseType::Back, fill);
}

void OptionPresentBoxPopup::InitPopup() {
    m_IsBusy = m_IsListed = false;
    VerticalViewController->ClearData();
    TextEmpty->GetSceneObject()->SetActive(false);
    OnOpend.Append(this, [this] { StartTask(this, Fetch()); });
}

Task<> OptionPresentBoxPopup::Fetch() {
    // Offline mode skips the request altogether. A failed request or offline mode only changes the
    // text for an empty list; the presents already in the save data are still listed.
    const bool isUpToDate = !GetService().OfflineMode && co_await PresentBox::Fetch();
    // Nothing blocks Close during the request, so the dialog may be gone by now and its labels and
    // list mustn't be touched.
    if (HasClosed()) co_return;
    m_IsListed = true;
    TextEmpty->SetText(
        LocalizeManager::GetWording(isUpToDate ? "OPTIONMENU_PRESENT_EMPTY" : "OPTIONMENU_PRESENT_OFFLINE"));
    // Leaves the request in a static flag of OptionMenuPopup and closes without showing a list, so
    // these presents can't be opened here before the download.
    if (IsDownloadRequired()) {
        OptionMenuPopup::DownloadPopupRequest = true;
        co_return Close();
    }
    ShowList();
}

void OptionPresentBoxPopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void OptionPresentBoxPopup::OnUpdate() {
    const bool canReceive = m_IsListed && Save().mPresent->PresentDataList.Find(CanReceiveWithAll);
    if (GetAllButton->Interactable() != canReceive) GetAllButton->SetInteractable(canReceive, true);
}

void OptionPresentBoxPopup::ShowList() {
    using Row = OptionPresentBoxListVerticalViewData;
    // Expired presents are dropped and logged before the rows are built, and the save is written
    // only if there were some.
    const List<Shared<PresentData>> lost = Save().mPresent->DropExpired();
    for (const Shared<PresentData>& present : lost)
        ActionLog::Send_mail_lost({.mail_id = present->PresentID, ._friend_id = present->SenderFriendID});
    if (!lost.IsEmpty()) Save().SavePresentData();
    auto sorted = Save().mPresent->Openable();
    // Higher values of the Type enum come first, so the order of the enumerators decides the order
    // of the rows.
    sorted.Sort([](const auto& a, const auto& b) { return a->Type > b->Type; });
    VerticalViewController->ClearData();
    for (const Shared<PresentData>& present : sorted)
        VerticalViewController->AddData(New<Row>(Row{present, {this, &OptionPresentBoxPopup::OnClickedReceiveSingle}}));
    VerticalViewController->UpdateView();
    VerticalViewController->SetScrollPosition(0);
    TextEmpty->GetSceneObject()->SetActive(sorted.IsEmpty());
}

void OptionPresentBoxPopup::OnClickedReceiveSingle(const Shared<PresentData>& present) {
    if (!m_IsBusy) StartTask(this, Receive({present}));
}

void OptionPresentBoxPopup::OnClickReceiveAll() {
    List<Shared<PresentData>> presents;
    for (const Shared<PresentData>& present : Save().mPresent->PresentDataList)
        if (CanReceiveWithAll(present)) presents.Add(present);
    if (!m_IsBusy && !presents.IsEmpty()) StartTask(this, Receive(presents));
}

// The list is taken by value because the coroutine still reads it after suspending, when the
// caller's temporary list is gone.
Task<> OptionPresentBoxPopup::Receive(List<Shared<PresentData>> presents) {
    const RaisedFlag busy(m_IsBusy);
    // One present from a newer version turns down the whole batch: of three presents with one too
    // new, all three stay in the box. The check comes before the first TakeOut, so nothing is half
    // done.
    if (presents.Find([](const auto& present) { return present->Version > Define::Common::Ver; })) {
        co_await AppUpdatePopup::Show(AppUpdatePopup::TYPE::PresentVersionIsHigher, PopupManager::CloseType::Hide);
        co_return;
    }
    auto got = List<WinEntry>::Empty();
    bool isAnyLeft = false;
    {
        const Data::UserData::Together together; // saved together, or a present could be lost or received twice
        // The operator |= doesn't short-circuit, so TakeOut still runs for the later presents
        // after one has failed.
        for (const Shared<PresentData>& present : presents) isAnyLeft |= !TakeOut(present, presents.Count() == 1, got);
    }
    ActionLog::SendGetItemInfos();
    ActionLog::SendStack();
    // Rebuilt before the dialogs below appear, so the list behind them no longer offers what has
    // been received.
    ShowList();
    if (!got.IsEmpty())
        co_await GetItemPopup::ShowAndCount(got, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                            PopupManager::CloseType::Hide);
    // Both dialogs can follow one tap: if one of three presents fails, the gains of the other two
    // are shown first, then this message.
    if (isAnyLeft)
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ERROR"),
                                  LocalizeManager::GetWording("OPTIONMENU_PRESENT_STAYS"));
}
