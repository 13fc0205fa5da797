/*
 * Joins the chests of the two battles to the shop and to the player's items. The constructor picks
 * one of two fixed sets of ids, and the other methods go through it: the content is counted as an
 * item of the player, and the limits come from the shop's box data. What else must be remembered
 * is in the save of the battle.
 */
#include "events/battle/RewardBox.h"

#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

using Data::User::EventCoopMonsterBattleNSSave;
using Define::Item::Id;

namespace {

constexpr RewardBox::Kind OfStages{Id::CoopMonsterBattleESRewardBox,
                                   ShopItemDatas::JemBoxType::CoopMonsterBattleESReward,
                                   ShopItemDatas::ShopItemData::Tab::CoopMonsterBattleESRewardBox,
                                   "CoopMonsterBattleRewardBoxPopup",
                                   "CoopMonsterBattleRewardBoxHelpPopup_00001",
                                   "COOPMONSTERBATTLE_REWARDBOXHELPMESS5"},
    OfCity{Id::CoopMonsterBattleNSRewardBox,
           ShopItemDatas::JemBoxType::CoopMonsterBattleNSReward,
           ShopItemDatas::ShopItemData::Tab::CoopMonsterBattleNSRewardBox,
           "CoopMonsterBattleNSRewardBoxPopup",
           "CoopMonsterBattleNSRewardBoxHelpPopup_00001",
           "COOPMONSTERBATTLE_REWARDBOXHELPMESS5_NS"};

} // namespace

// The field Is is declared before m_Reached, so the kind of battle is tested before the pointer is
// moved away. In the other order, the test would see an empty pointer.
RewardBox::RewardBox(Shared<Reached> reached)
    : Is(reached.As<EventCoopMonsterBattleNSSave>() ? OfCity : OfStages), m_Reached(std::move(reached)) {}

Shared<ShopItemDatas::BoxData> RewardBox::Size() const {
    const Shared<ShopItemDatas> shop = GetTables().mShopItemDatas;
    return shop ? shop->GetBoxData(Is.Size) : nullptr;
}

int32_t RewardBox::Content() const { return m_Reached->getMaster()->BaseData->RewardBoxItemId; }
int32_t RewardBox::Saved() const { return Data::UserData::Instance()->mItem->GetItemNum(Is.Saved); }
// Without box data, Enough() and Most() are 0 and even an empty chest counts as full, so IsThere()
// has to be asked first.
int32_t RewardBox::Enough() const {
    const auto size = Size();
    return size ? size->purchasable : 0;
}
int32_t RewardBox::Most() const {
    const auto size = Size();
    return size ? size->maxsaving : 0;
}

bool RewardBox::IsThere() const {
    const auto design = m_Reached->getMaster();
    if (!design || !Size() || !ShopManager::IsExist() || !ShopManager::Instance()->Lists->IsOnSale(Is.Shelf))
        return false;
    if (const auto city = m_Reached.As<EventCoopMonsterBattleNSSave>()) return city->ShowRewardBox;
    // With a trigger of 10, the chest appears once the next stage is 11, that is, after stage 10.
    return design->BaseData->RewardBoxTriggerStageNum < m_Reached->CurrentStageDispID;
}

bool RewardBox::Boasts() const {
    constexpr int32_t Pause = 12 * 3600;
    const int64_t now = DateTimeUtil::NowSeconds();
    // After a true at time 100000, the next one can come at 143201, since the 43200 seconds must
    // have passed entirely.
    if (!IsFull() || m_Reached->JemBoxFullLastAppealTime + Pause >= now) return false;
    m_Reached->JemBoxFullLastAppealTime = static_cast<int32_t>(now);
    Data::UserData::Instance()->SaveEventData();
    return true;
}

void RewardBox::Clear() const {
    if (const int32_t left = Saved(); left > 0)
        Data::UserData::Instance()->mItem->AddItem(Is.Saved, -left, DateTimeUtil::NowSeconds());
}
