#include "popups/missions/DailyChallengePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Mission.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/MissionManager.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/RewardUnit.h"
#include "popups/missions/AchievementUnitController.h"
#include "popups/missions/ChallengeRewards.h"
#include "popups/missions/UnitChallenge.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "ui/missions/AchievementManager.h"

DESCRIBE(DailyChallengePopup::Tab, FIELD(Selected), FIELD(Notice), FIELD(Page));
COMPONENT(DailyChallengePopup, BASE(PopupBase), FIELD(Tabs), FIELD(Challenge), FIELD(Achievement), FIELD(Challenges),
          FIELD(Achievements), FIELD(RemainTime), FIELD(KeyNum), FIELD(BoxKey), FIELD(Box), FIELD(BoxReward),
          FIELD(TextLock), OPERATION(OnClickedTab));

using KIND = Define::Mission::KIND;

Task<DailyChallengePopup::SelectAction> DailyChallengePopup::Show(bool opensAchievements) {
    const auto fill = [=](const Ref<DailyChallengePopup>& popup) { popup->InitPopup(opensAchievements); };
    const Ref<DailyChallengePopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<DailyChallengePopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->m_Action : SelectAction::NONE;
}

void DailyChallengePopup::InitPopup(bool opensAchievements) {
    m_Action = SelectAction::NONE;
    m_IsBusy = false;
    ShowTab(opensAchievements ? eStateTab::Achievement : eStateTab::DailyChallenge);
    const List<WinEntry> found = ChallengeRewards::UseStock();
    if (!found.IsEmpty()) OnOpend.Append(this, [=, this] { StartTask(this, OpenBox(found)); });
    CountKeys();
}

void DailyChallengePopup::OnClickedTab(int32_t tab) {
    if (eStateTab(tab) != m_Tab && !IsBusy()) ShowTab(eStateTab(tab));
}

void DailyChallengePopup::ShowTab(eStateTab tab) {
    m_Tab = tab;
    for (const Ref<SceneObject>& old : std::exchange(m_Rows, {}))
        if (old) Destroy(old);
    for (int32_t i = 0; i < Tabs.Count(); ++i) {
        Tabs[i].Selected->SetActive(eStateTab(i) == tab);
        Tabs[i].Page->SetActive(eStateTab(i) == tab);
    }
    if (tab == eStateTab::DailyChallenge) InitDailyChallenge();
    else InitAchievement();
    SetNotice();
}

void DailyChallengePopup::SetNotice() {
    Tabs[0].Notice->SetActive(MissionManager::Instance()->CheckActiveMissionNeedToClose());
    Tabs[1].Notice->SetActive(AchievementManager::Instance()->IsEnableNotice());
}

void DailyChallengePopup::OnUpdate() {
    const Shared<MissionDatas>& daily = MissionManager::Instance()->DailyMissions();
    if (!daily || m_Tab != eStateTab::DailyChallenge) return;
    const auto today = Data::UserData::Instance()->mMissions->GetMissionGroupSave(daily->groupid, true);
    const int64_t left = std::max<int64_t>(today->DailyExpireTime - DateTimeUtil::NowSeconds(), 0);
    RemainTime->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
}

// --- The missions of the day

void DailyChallengePopup::InitDailyChallenge() {
    const Shared<MissionDatas>& daily = MissionManager::Instance()->DailyMissions();
    if (!daily) return;
    const auto today = Data::UserData::Instance()->mMissions->GetMissionGroupSave(daily->groupid, true);
    List<Shared<MissionDatas::MissionData>> missions;
    for (const auto& [id, mission] : daily->datas)
        if (today->IsCurrentMissionId(id)) missions.Add(mission);
    missions.Sort([](const auto& a, const auto& b) { return a->priorityid < b->priorityid; });
    for (const auto& mission : missions) {
        const Ref<UnitChallenge> row = Instantiate(Challenge, Challenges);
        row->GetSceneObject()->SetActive(true);
        row->SetData(mission, {this, &DailyChallengePopup::OnMissionJump},
                     {this, &DailyChallengePopup::OnMissionReceive});
        m_Rows.Add(row->GetSceneObject());
    }
    if (const auto& rewards = daily->treasurebox->rewards; !rewards.IsEmpty())
        BoxReward->Show(rewards.First()->itemid, rewards.First()->num);
}

void DailyChallengePopup::CountKeys() {
    const auto [collected, needed] = ChallengeRewards::CountKeys();
    KeyNum->SetText(Format("{0}/{1}", collected, needed));
}

void DailyChallengePopup::OnMissionJump(const Ref<UnitChallenge>& row) {
    if (IsBusy()) return;
    constexpr int32_t SubQuests = 2;
    switch (static_cast<KIND>(row->Shown().kind)) {
        case KIND::STAGE_PLAY:
        case KIND::STAGE_CLEAR:
        case KIND::BOOSTER_USE:
            m_Action = row->Shown().stagetype == SubQuests ? SelectAction::PLAY_SUB : SelectAction::PLAY_NORMAL;
            break;
        case KIND::TAPEVENT_CLEAR: m_Action = SelectAction::TAPEVENT; break;
        default: break;
    }
    Close();
}

void DailyChallengePopup::OnMissionReceive(const Ref<UnitChallenge>& row) {
    if (IsBusy()) return;
    SoundManager::Instance()->PlaySeItemGet(Define::Item::Id(ChallengeRewards::RewardOf(row->Shown()).itemid));
    const List<WinEntry> found = ChallengeRewards::Receive(row->Shown());
    m_IsBusy = !found.IsEmpty();
    StartTask(this, FlyKey(row, found));
}

Task<> DailyChallengePopup::FlyKey(Ref<UnitChallenge> row, List<WinEntry> found) {
    row->ShowState();
    SetNotice();
    const Ref<Transform> key = Instantiate(row->KeyImage(), GetTransform())->GetTransform();
    key->SetPosition(row->KeyImage()->GetTransform()->Position());
    const Vector3 end = GetTransform()->ToLocal(BoxKey->GetTransform()->Position());
    const Vector3 bend = (key->LocalPosition() + end) / 2 + Vector3{-160, 0, 0};
    co_await TweenLocalPath(key, {bend, end}, 0.7f).SetEase(Ease::InOutQuad);
    Destroy(key->GetSceneObject());
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_024);
    TweenPunchScale(BoxKey->GetTransform(), {0.4f, 0.4f, 0}, 0.3f, 2);
    CountKeys();
    if (!found.IsEmpty()) co_await OpenBox(found);
}

Task<> DailyChallengePopup::OpenBox(List<WinEntry> found) {
    m_IsBusy = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_115);
    co_await TweenPunchScale(Box, {0.3f, 0.3f, 0}, 0.8f, 4);
    co_await GetItemPopup::ShowAndCount(found, LocalizeManager::GetWording("MISSION_BOX_OPENED"),
                                        PopupManager::CloseType::Back);
    m_IsBusy = false;
}
