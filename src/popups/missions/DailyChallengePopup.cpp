/*
 * Runs a dialog with two tabs, one for the daily missions and their treasure box, one for
 * achievements. ShowTab throws away the old rows and builds those of the chosen tab, while
 * OnUpdate keeps the countdown fresh. ChallengeRewards changes the save first; the coroutines here
 * then only present the result, with the row's effect, a flying key and the box. m_IsBusy is
 * raised while a box opens. What the player wants to do next is left in m_Action, which Show
 * returns after the dialog has closed.
 */
#include "popups/missions/DailyChallengePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/Mission.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/MissionManager.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/RewardUnit.h"
#include "popups/missions/AchievementUnitController.h"
#include "popups/missions/ChallengeRewards.h"
#include "popups/missions/UnitChallenge.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "ui/missions/AchievementManager.h"

#include <numbers>
#include <optional>

DESCRIBE(DailyChallengePopup::Tab, FIELD(Selected), FIELD(Notice), FIELD(Page));
COMPONENT(DailyChallengePopup, BASE(PopupBase), FIELD(Tabs), FIELD(Challenge), FIELD(Achievement), FIELD(Challenges),
          FIELD(Achievements), FIELD(AchievementScroll), FIELD(RemainTime), FIELD(CloseForNew), FIELD(KeyNum),
          FIELD(BoxKey), FIELD(Keys), FIELD(KeyEffect), FIELD(Box), FIELD(BoxReward), FIELD(BoxTickets),
          FIELD(Explained), FIELD(Locked), OPERATION(OnClickedTab));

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
    // Waits until the dialog has opened, as keys in stock may open the box at once. If the dialog
    // starts with the achievements, OnClickedTab does this later.
    if (!opensAchievements) OnOpend.Append(this, [this] { StartTask(this, UseStock()); });
}

void DailyChallengePopup::Close() {
    // Refuses while busy, so that a box that is opening is shown to the end.
    if (!IsBusy()) PopupBase::Close();
}

void DailyChallengePopup::Close(bool muteSe) {
    DropKeys();
    PopupBase::Close(muteSe);
}

void DailyChallengePopup::DropKeys() {
    // Keys holds the copies made by FlyKey. Destroying them also ends its loop.
    for (const Ref<Transform>& key : Keys->Children()) Destroy(key->GetSceneObject());
}

void DailyChallengePopup::OnClickedTab(int32_t tab) {
    if (eStateTab(tab) == m_Tab || IsBusy()) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_192);
    ShowTab(eStateTab(tab));
    // Comes after ShowTab, since UseStock checks m_Tab and animates the box that ShowTab has
    // reset.
    if (m_Tab == eStateTab::DailyChallenge) StartTask(this, UseStock());
}

void DailyChallengePopup::ShowTab(eStateTab tab) {
    m_Tab = tab;
    DropKeys();
    // Empties m_Rows before the new rows are added, and skips rows that are already gone.
    for (const Ref<SceneObject>& old : std::exchange(m_Rows, {}))
        if (old) Destroy(old);
    for (int32_t i = 0; i < Tabs.Count(); ++i) {
        Tabs[i].Selected->SetActive(eStateTab(i) == tab);
        Tabs[i].Page->SetActive(eStateTab(i) == tab);
    }
    if (tab == eStateTab::DailyChallenge) InitDailyChallenge();
    else InitAchievement();
    Tabs[static_cast<int32_t>(tab)].Page->GetComponent<ScrollView>(Search::Below)->SetVerticalPosition(1);
    SetNotice();
}

void DailyChallengePopup::SetNotice() {
    Tabs[0].Notice->SetActive(MissionManager::Instance()->CheckMissionNeedToClose());
    Tabs[1].Notice->SetActive(AchievementManager::Instance()->IsEnableNotice());
}

void DailyChallengePopup::OnUpdate() {
    const Shared<MissionDatas>& daily = MissionManager::Instance()->DailyMissions();
    if (!daily || m_Tab != eStateTab::DailyChallenge) return;
    const auto today = Data::UserData::Instance()->mMissions->GetMissionGroupSave(daily->groupid, true);
    // Stops at 0 after the end of the day, so the test for 0 below keeps holding however late it
    // is.
    const int64_t left = std::max<int64_t>(today->DailyExpireTime - DateTimeUtil::NowSeconds(), 0);
    RemainTime->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
    CloseForNew->SetActive(left == 0); // the old missions stay until the player closes the dialog
    // The vote can end, or its maximum can be reached, while the dialog is open. Hidden tickets
    // aren't checked, so this redraws only once.
    if (BoxTickets->GetSceneObject()->IsActive() && ChallengeRewards::VoteTickets().Num < 1) TreasureBoxItemRedraw();
}

// --- The missions of the day

void DailyChallengePopup::InitDailyChallenge() {
    const Shared<MissionDatas>& daily = MissionManager::Instance()->DailyMissions();
    if (!daily) return;
    const auto today = Data::UserData::Instance()->mMissions->GetMissionGroupSave(daily->groupid, true);
    List<Shared<MissionDatas::MissionData>> missions;
    // The table may hold more missions than today's, so only the current ones are taken; the
    // lowest priorityid comes first.
    for (const auto& [id, mission] : daily->datas)
        if (today->IsCurrentMissionId(id)) missions.Add(mission);
    missions.Sort([](const auto& a, const auto& b) { return a->priorityid < b->priorityid; });
    for (const auto& mission : missions) {
        const Ref<UnitChallenge> row = Instantiate(Challenge, Challenges);
        row->GetSceneObject()->SetActive(true);
        row->SetData(mission, {this, &DailyChallengePopup::OnClic_MissionJump},
                     {this, &DailyChallengePopup::OnClic_MissionReceive});
        m_Rows.Add(row->GetSceneObject());
    }
    // Only the first item of the box is previewed, apart from the tickets.
    if (const auto& rewards = daily->treasurebox->rewards; !rewards.IsEmpty())
        BoxReward->Show(rewards.First()->itemid, rewards.First()->num);
    TreasureBoxItemRedraw();
    Box->Play("idle", 0, 0);
    CountKeys();
}

void DailyChallengePopup::TreasureBoxItemRedraw() {
    const WinEntry tickets = ChallengeRewards::VoteTickets();
    BoxTickets->GetSceneObject()->SetActive(tickets.Num > 0);
    if (tickets.Num > 0) BoxTickets->Show(tickets);
}

static Text TextOf(const ChallengeRewards::Keys& keys) { return Format("{0}/{1}", keys.Collected, keys.Needed); }

void DailyChallengePopup::CountKeys() { KeyNum->SetText(TextOf(ChallengeRewards::CountKeys())); }

void DailyChallengePopup::OnClic_MissionJump(const Ref<UnitChallenge>& row) {
    if (IsBusy()) return;
    constexpr int32_t SubQuests = 2;
    switch (static_cast<KIND>(row->Shown().kind)) {
        case KIND::STAGE_PLAY:
        case KIND::STAGE_CLEAR:
        case KIND::BOOSTER_USE:
            m_Action = row->Shown().stagetype == SubQuests ? SelectAction::PLAY_SUB : SelectAction::PLAY_NORMAL;
            break;
        case KIND::TAPEVENT_CLEAR: m_Action = SelectAction::TAPEVENT; break;
        // Other kinds keep SelectAction::NONE, so the dialog just closes.
        default: break;
    }
    Close();
}

// The player can receive other rewards while the key is still flying, unless it opens the box.
void DailyChallengePopup::OnClic_MissionReceive(const Ref<UnitChallenge>& row) {
    if (!IsBusy()) StartTask(this, Receive(row));
}

Task<> DailyChallengePopup::Receive(Ref<UnitChallenge> row) {
    // From here on the reward is granted and saved, so nothing is lost if the effects below are
    // cut short. On failure the row stays as it is.
    const auto receipt = ChallengeRewards::Receive(row->Shown());
    if (!receipt) co_return;
    // Optional, as the flag is raised only if the box opens. It then stays up until this coroutine
    // ends, after OpenBox.
    std::optional<RaisedFlag> opening;
    if (!receipt->Box.IsEmpty()) opening.emplace(m_IsBusy);
    SetNotice();
    const Reply<bool> key;
    // The effect runs alongside this coroutine and answers through key when the key may fly.
    // Without a true answer, no key flies and only the counter changes.
    const auto shown = StartTask(row, row->PlayReceiveEffect(key.Tells(true)));
    if (co_await key.Get()) co_await FlyKey(row->KeyImage());
    // Uses the receipt instead of counting again: if the box has opened, the save already
    // describes the next box, and the full counter would never be seen.
    KeyNum->SetText(TextOf(receipt->Keys));
    co_await Until([&] { return !shown.IsRunning(); });
    if (!receipt->Box.IsEmpty()) co_await OpenBox(receipt->Box);
}

Task<> DailyChallengePopup::FlyKey(Ref<Image> of) {
    constexpr float Dip = 200, Pi = std::numbers::pi_v<float>;
    // The copy is a child of Keys, so that DropKeys finds it, and both ends of its path are in the
    // coordinates of Keys.
    const Ref<Transform> key = Instantiate(of, Keys)->GetTransform();
    key->SetPosition(of->GetTransform()->Position());
    const Vector3 start = key->LocalPosition(), way = Keys->ToLocal(BoxKey->GetTransform()->Position()) - start;
    for (float t = 0; t < 1 && key; t += Time::Delta()) {
        // Swing goes from 0 to 1, slowly at first, while the dip is deepest halfway. At t = 0.5
        // the key has covered about 35% of the way and hangs 200 units below that line.
        const float swing = t * std::sin(Pi * t / 2);
        key->SetLocalPosition({start.x + way.x * swing, start.y + way.y * swing - Dip * std::sin(Pi * t), 0});
        co_await Frame();
    }
    if (!key) co_return; // the player has switched to the other tab
    Destroy(key->GetSceneObject());
    const Ref<SceneObject> effect = Instantiate(KeyEffect, BoxKey->GetTransform());
    effect->SetActive(true);
    CallAfter(effect, 0.5f, [effect] { Destroy(effect); });
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_024);
}

// --- The treasure box

// Uses the keys that the player got elsewhere, which may open several boxes.
Task<> DailyChallengePopup::UseStock() {
    // Each round fills at most one box. With a price of 5, 2 keys missing and 8 in stock, the
    // rounds use 2, 5 and 1 keys. The first two open a box; the third returns nothing and ends the
    // loop.
    while (m_Tab == eStateTab::DailyChallenge) {
        const List<WinEntry> found = ChallengeRewards::UseStock();
        if (found.IsEmpty()) co_return;
        const RaisedFlag opening(m_IsBusy);
        // The counter still shows the keys of the full box during this pause, as CountKeys runs
        // only at the end of OpenBox.
        co_await Seconds(1);
        co_await OpenBox(found);
    }
}

// Only presents contents that are already granted. The tickets are redrawn afterwards because this
// box may have used up the last ones, and the counter moves on to the next box once the lid is
// closed.
Task<> DailyChallengePopup::OpenBox(List<WinEntry> found) {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_115);
    co_await MoveBox("open");
    co_await GetItemPopup::ShowAndCount(found, LocalizeManager::GetWording("MISSION_GET_TREASUREBOX_REWARD"),
                                        PopupManager::CloseType::Back);
    TreasureBoxItemRedraw();
    co_await MoveBox("close");
    CountKeys();
}

Task<> DailyChallengePopup::MoveBox(const char* state) {
    Box->Play(state, 0, 0);
    // Gives the animator a frame to take up the new state; otherwise HasEnded could still answer
    // for the previous one.
    co_await Frame();
    co_await Until([this] { return Box->HasEnded(); });
}
