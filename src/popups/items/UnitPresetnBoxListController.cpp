#include "popups/items/UnitPresetnBoxListController.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(UnitPresetnBoxListController, FIELD(UnitControllerList), FIELD(IconEtc), FIELD(DescriptionText),
          FIELD(ExpirationText), FIELD(ReceiveButton), OPERATION(OnClickedReceive));

static Text NumberOf(const Data::User::Present::Items& item) {
    if (ItemHelper::IsInfinityItem(item.ItemID))
        return ItemHelper::ConvertInfinityAbbreviationText(item.ItemID, item.Num);
    const bool hasNone = ItemHelper::IsUniqueItem(item.ItemID) || item.Num < 0 ||
                         static_cast<Define::Item::Id>(item.ItemID) == Define::Item::Id::FriendPresent;
    return hasNone ? Text("") : "x" + ToText(item.Num);
}

void UnitPresetnBoxListController::Setup(const Shared<PresentData>& present,
                                         const Callback<Shared<PresentData>>& receive) {
    m_Present = present;
    m_Receive = receive;
    for (int32_t i = 0; i < UnitControllerList.Count(); ++i) {
        const bool isThere = i < present->ItemList.Count();
        UnitControllerList[i]->GetSceneObject()->SetActive(isThere);
        if (isThere) UnitControllerList[i]->Show(present->ItemList[i].ItemID, NumberOf(present->ItemList[i]));
    }
    IconEtc->SetActive(present->ItemList.Count() > UnitControllerList.Count());
    DescriptionText->SetText(present->GetMessage());
    OnUpdate();
}

void UnitPresetnBoxListController::OnUpdate() {
    if (!m_Present) return;
    const bool isOver = m_Present->IsExpirationLimit();
    Text time;
    if (isOver) {
        time = LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE");
    } else if (m_Present->ExpirationAt != 0) {
        const auto left = static_cast<int64_t>(m_Present->ExpirationAt - DateTimeUtil::NowSecondsDouble());
        time = StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_TIME_LEFT"),
                                       DateTimeUtil::RemainTimeMsg(left).Message);
    }
    ExpirationText->SetText(time);
    if (ReceiveButton->Interactable() == isOver) ReceiveButton->SetInteractable(!isOver, true);
}
