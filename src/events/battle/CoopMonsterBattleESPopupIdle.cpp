/*
 * Runs the quiet time between attacks: it shows, opens and explains the chest, lets the cats talk,
 * and invites the player to add friends. Chat() and InviteFriends() wait until m_Quiet shows that
 * the player has paused, and both stop once the event is over. ShowNews() prepares the talk by
 * setting m_HasToChat and adding to m_Gained.
 */
#include "analytics/MenuLogs.h"
#include "core/define/IslandTutorialData.h"
#include "engine/tween/TransformTweens.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattleESRewardBoxPopup.h"
#include "events/battle/CoopMonsterBattleTalks.h"
#include "events/battle/RewardBox.h"
#include "events/battle/RewardBoxButton.h"

// What happens between fights: the chest, and the conversation of the waiting cats.

using Define::ActionLog::CHARGE_LIST_TYPE;

// --- The chest

void CoopMonsterBattleESPopup::ShowBox() {
    // After the event the chest stays only as long as it may still be bought.
    const bool isThere = m_Field->HasBoard && m_Box->IsThere() && (!m_Reached->IsEventEnd || m_Box->MayBuy());
    RewardBoxObject->GetSceneObject()->SetActive(isThere);
    if (isThere) RewardBoxObject->Show(*m_Box);
}

Task<> CoopMonsterBattleESPopup::OpenBox() {
    constexpr int32_t Box = 16; // the id of the box in the analytics
    if (!m_Box->IsThere()) co_return;
    ActionLog::Send_island_enter({.enter = Box});
    co_await CoopMonsterBattleESRewardBoxPopup::Show(
        m_Box, m_Reached->IsEventEnd ? CHARGE_LIST_TYPE::CoopMonsterRewardBox : CHARGE_LIST_TYPE::Manual);
    // The dialog may have changed the contents or the availability of the chest.
    ShowBox();
}

Task<> CoopMonsterBattleESPopup::TeachBox() {
    co_await Teach(IsOfCity() ? LessonId::CoopMonsterBattleNSRewardBox : LessonId::CoopMonsterBattleESRewardBox);
    co_await CoopMonsterBattleESRewardBoxPopup::Explain(m_Box);
    co_await OpenBox();
}

// --- The cats

void CoopMonsterBattleESPopup::Speak(const std::optional<BattleTalk::Line>& line) {
    // Without a line, the cats stay silent.
    if (line) Talks->SetMewkinTalk(m_Field, line->Place, m_Reached->UserList[line->Place]->Name, line->Key);
}

// Called once per visit, and after news. Shortly before an attack the cats don't talk.
void CoopMonsterBattleESPopup::Chat() {
    constexpr int64_t Last = 5;
    constexpr float Wait = 1;
    // Leaves m_HasToChat set, so the talk is only postponed. With 4 seconds left the cats are
    // silent, with 5 they may still talk.
    if (!m_HasToChat || m_Quiet < Wait || IsOver() || m_Reached->GetMissionInvalidRemainTime() < Last) return;
    m_HasToChat = false;
    // Empties m_Gained, so the next talk covers only tokens that arrive from now on.
    Speak(m_Talk->Chat(std::exchange(m_Gained, {})));
}

void CoopMonsterBattleESPopup::InviteFriends() {
    constexpr float Wait = 5, Pop = 0.25f;
    const bool isWanted = m_Quiet > Wait && !IsOver() && m_Reached->TeamMemberNum() < BattleTeam::Own;
    // Acts only on a change; otherwise the message would start to pop up again on each call.
    if (isWanted == AddFriendMessage->IsActive()) return;
    AddFriendMessage->SetActive(isWanted);
    if (!isWanted) return;
    AddFriendMessage->GetTransform()->SetLocalScale({0.3f, 0.3f, 1});
    TweenScale(AddFriendMessage->GetTransform(), 1, Pop).SetEase(Ease::OutBack);
}
