/*
 * Fills the achievements page and pays out its rewards. When the function is released, the design
 * table supplies one row for each achievement type, and a row calls back into the popup when its
 * reward is requested. Granting runs first and inside a save snapshot; only after it has succeeded
 * do the stamp, the item dialog and the refreshed row follow. The flag m_IsBusy, shared with the
 * rest of the popup, keeps a second request from starting meanwhile.
 */
#include "analytics/ItemLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/missions/AchievementData.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/ScrollView.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "popups/items/GetItemPopup.h"
#include "popups/missions/AchievementUnitController.h"
#include "popups/missions/DailyChallengePopup.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"

// The tab with the achievements.

void DailyChallengePopup::InitAchievement() {
    const Shared<AchievementData> table = GetTables().AchievementData;
    const bool isOpen =
        FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::InAppAchievement);
    Explained->SetActive(isOpen);
    Locked->SetActive(!isOpen);
    if (!isOpen || !table) return;
    List<Shared<AchievementData::InApp>> types;
    for (const auto& [type, text] : table->InAppDatas) types.Add(text);
    // Lower priorities come first: 30, 10, 20 are shown as 10, 20, 30.
    types.Sort([](const auto& a, const auto& b) { return a->Priority < b->Priority; });
    for (const auto& type : types) {
        const Ref<AchievementUnitController> row = Instantiate(Achievement, Achievements);
        row->GetSceneObject()->SetActive(true);
        row->Init(type->ConditionType, {this, &DailyChallengePopup::OnAchievementReceive});
        m_Rows.Add(row->GetSceneObject());
    }
}

void DailyChallengePopup::OnAchievementReceive(const Ref<AchievementUnitController>& row) {
    if (!IsBusy()) StartTask(this, ReceiveAchievement(row));
}

namespace {

// Keeps the rows in their place during its lifetime.
struct Still {
    explicit Still(const Ref<ScrollView>& list) : m_List(list) { m_List->SetScrolls(false, false); }
    ~Still() {
        // The list may be gone by the time the task ends, so the reference is tested first.
        if (m_List) m_List->SetScrolls(false, true);
    }
    Still(const Still&) = delete;

private:
    Ref<ScrollView> m_List;
};

} // namespace

// Grants and saves the reward before the animation.
Task<> DailyChallengePopup::ReceiveAchievement(Ref<AchievementUnitController> row) {
    const RaisedFlag busy(m_IsBusy);
    List<WinEntry> got;
    const auto grant = [&] {
        const Data::UserData& save = *Data::UserData::Instance();
        save.mMissions->SetInAppAchievementRecievedPresent(row->Type(), row->Level());
        // The level is marked as received even if the table has no reward for it; "got" then stays
        // empty.
        if (const auto reward = GetTables().AchievementData->GetReward(row->Level()))
            for (const auto& item : reward->RewardList) {
                save.mItem->AddItemWithActionLog(item->ItemId, item->ItemNum,
                                                 Define::ActionLog::GET_SPOT::InAppAchievement, row->Level(), 0, false);
                got.Add({.ItemId = item->ItemId, .Num = item->ItemNum});
            }
        ActionLog::Send_receive_reward_achieve({.achieve_id = row->Level()}, false);
    };
    if (!Data::SaveSnapshot::Try("The reward of an achievement", grant)) co_return;
    // Reached only after a successful grant, since a failed one has returned above.
    ActionLog::SendStack();
    const Still inView(AchievementScroll);
    co_await row->PlayStamp();
    co_await GetItemPopup::ShowAndCount(got, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                        PopupManager::CloseType::Hide);
    // The row is set up again only now, so that it doesn't change under its own stamp.
    row->Init(row->Type(), {this, &DailyChallengePopup::OnAchievementReceive});
    SetNotice();
}
