#include "popups/items/OptionPresentBoxPopup.h"

#include "analytics/AccountLogs.h"
#include "analytics/ItemLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/items/FriendPresentRewardDatas.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/UnitPresetnBoxListController.h"
#include "puzzle/results/Gains.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/ServiceState.h"
#include "social/PresentBox.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/AppUpdatePopup.h"

COMPONENT(OptionPresentBoxPopup, BASE(PopupBase), FIELD(Contents), FIELD(Unit), FIELD(TextEmpty), FIELD(GetAllButton),
          OPERATION(OnClickReceiveAll));

namespace {

using Define::ActionLog::GET_SPOT;
using Define::Item::Id;
using Type = Data::User::Present::ENUM_TYPE;
using PresentData = Data::User::Present::PresentData;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// The player opens these one by one.
bool IsSkipAllReceive(const PresentData& present) {
    return present.Type == Type::LOGIN_BONUS || present.Type == Type::PROMOTION_CODE ||
           present.Type == Type::COMPENSATION;
}

GET_SPOT SourceOf(Type type) {
    switch (type) {
        case Type::FRIEND_PRESENT: return GET_SPOT::FrendPresentRewardLotResult;
        case Type::CAMPAIGN:
        case Type::PRE_REGISTRATION:
        case Type::PROMOTION_CODE: return GET_SPOT::MailBoxCampaign;
        case Type::MATERIAL_BAG: return GET_SPOT::MaterialBag;
        case Type::COMPENSATION: return GET_SPOT::MailBoxCompensation;
        default: return GET_SPOT::MailBoxOther;
    }
}

// Some stand for what is drawn now.
Data::User::Present::Items Draw(Data::User::Present::Items item) {
    const Shared<FriendPresentRewardDatas> rewards = GetTables().FriendPresentRewardData;
    if (static_cast<Id>(item.ItemID) == Id::FriendPresent)
        if (const auto reward = rewards ? rewards->GetReceiveReward() : nullptr) item = {reward->itemId, reward->num};
    if (static_cast<Id>(item.ItemID) == Id::MaterialBag)
        item.ItemID = Save().mItem->GetItemIdSelectedByLotteryMaterialBag();
    return item;
}

void Grant(const PresentData& present, List<WinEntry>& got) {
    for (const auto& packed : present.ItemList) {
        const auto [id, num] = Draw(packed);
        Gains::Give(id, num, SourceOf(present.Type), static_cast<int64_t>(present.Type), false);
        if (present.Type == Type::COMPENSATION)
            ActionLog::Send_support_data({.receive_step = 2, .item_id = id, .get_num = num}, false);
        const auto [shownId, shownNum] = ItemHelper::ConvertDispItemData(id, num);
        WinEntry* same = got.Find([shown = shownId](const WinEntry& entry) { return entry.ItemId == shown; });
        if (same) same->Num += shownNum;
        else got.Add({.ItemId = shownId, .Num = shownNum});
    }
    ActionLog::Send_mail_get({.mail_id = present.PresentID, ._friend_id = present.SenderFriendID}, false);
}

} // namespace

Task<> OptionPresentBoxPopup::Show() {
    const auto fill = [](const Ref<OptionPresentBoxPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<OptionPresentBoxPopup>(PopupManager::CloseType::Back, fill);
}

void OptionPresentBoxPopup::InitPopup() {
    m_IsBusy = false;
    ShowList();
    if (!GetService().OfflineMode) StartTask(this, Fetch());
}

Task<> OptionPresentBoxPopup::Fetch() {
    co_await PresentBox::Fetch(); // without an answer there is what the save has
    ShowList();
}

void OptionPresentBoxPopup::ShowList() {
    for (const Ref<UnitPresetnBoxListController>& row : std::exchange(m_Rows, {}))
        if (row) Destroy(row->GetSceneObject());
    List<Shared<PresentData>>& presents = Save().mPresent->PresentDataList;
    for (const Shared<PresentData>& present : List(presents))
        if (present->IsExpirationLimit()) {
            Save().mPresent->RemovePresentDataList(present);
            ActionLog::Send_mail_lost({.mail_id = present->PresentID, ._friend_id = present->SenderFriendID});
        }
    auto sorted = List(presents);
    sorted.Sort([](const auto& a, const auto& b) { return a->Type > b->Type; });
    for (const Shared<PresentData>& present : sorted) {
        m_Rows.Add(Instantiate(Unit, Contents));
        m_Rows.Last()->GetSceneObject()->SetActive(true);
        m_Rows.Last()->Setup(present, {this, &OptionPresentBoxPopup::OnClickedReceiveSingle});
    }
    TextEmpty->SetActive(sorted.IsEmpty());
    GetAllButton->GetSceneObject()->SetActive(
        sorted.Find([](const auto& present) { return !IsSkipAllReceive(*present); }));
}

void OptionPresentBoxPopup::OnClickedReceiveSingle(const Shared<PresentData>& present) {
    if (!m_IsBusy) StartTask(this, Receive({present}));
}

void OptionPresentBoxPopup::OnClickReceiveAll() {
    List<Shared<PresentData>> presents;
    for (const Shared<PresentData>& present : Save().mPresent->PresentDataList)
        if (!IsSkipAllReceive(*present) && !present->IsExpirationLimit()) presents.Add(present);
    if (!m_IsBusy && !presents.IsEmpty()) StartTask(this, Receive(presents));
}

Task<> OptionPresentBoxPopup::Receive(List<Shared<PresentData>> presents) {
    m_IsBusy = true;
    if (presents.Find([](const auto& present) { return present->Version > Define::Common::Ver; })) {
        const auto fill = [](const Ref<AppUpdatePopup>& popup) {
            popup->InitPopup(AppUpdatePopup::TYPE::PresentVersionIsHigher);
        };
        co_await PopupManager::Instance()->ShowAndWait<AppUpdatePopup>(PopupManager::CloseType::Hide, fill);
        m_IsBusy = false;
        co_return;
    }
    auto got = List<WinEntry>::Empty();
    for (const Shared<PresentData>& present : presents)
        if (Save().mPresent->RemovePresentDataList(present)) Grant(*present, got);
    Save().SaveAll(); // together, or a present would be lost or come twice
    ActionLog::SendGetItemInfos();
    ActionLog::SendStack();
    ShowList();
    if (!got.IsEmpty())
        co_await GetItemPopup::ShowAndCount(got, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                            PopupManager::CloseType::Hide);
    m_IsBusy = false;
}
