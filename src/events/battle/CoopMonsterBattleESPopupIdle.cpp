#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/tween/TransformTweens.h"
#include "events/battle/BattleTalk.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattleESRewardBoxPopup.h"
#include "events/battle/RewardBox.h"
#include "home/SpeechBubble.h"
#include "popups/items/GetMaterialPopup.h"
#include "popups/items/RewardBoxUnit.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/items/Item.h"

// What there is besides the fight: the chest, and cats that have to wait.

using Define::ActionLog::CHARGE_LIST_TYPE;

// --- The chest

void CoopMonsterBattleESPopup::ShowBox() {
    constexpr float Hop = 0.35f, High = 14, Rest = 0.9f;
    m_Hops.Kill();
    const bool isThere = m_Field->HasBoard && m_Box->IsThere() && (!m_Reached->IsEventEnd || m_Box->MayBuy());
    RewardBoxObject->SetActive(isThere);
    if (!isThere) return;
    CoopMonsterBattleRewardBoxUnit->Init(*m_Box->Size(), m_Box->Content(), m_Box->Saved());
    BoxContent->Show(m_Box->Content(), "");
    const Ref<Transform> bubble = BoxContent->GetTransform();
    bubble->SetLocalScale({1, 1, 1});
    if (!m_Box->IsFull()) return;
    if (m_Box->Boasts()) TweenPunchScale(CoopMonsterBattleRewardBoxUnit->GetTransform(), {0.12f, 0.12f, 0}, Rest, 3);
    m_Hops = TweenScale(bubble, 1 + High / 100, Hop).SetLoops(-1, Loops::YoYo);
}

Task<> CoopMonsterBattleESPopup::OpenBox() {
    constexpr int32_t Box = 16; // for the analytics
    if (!m_Box->IsThere()) co_return;
    ActionLog::Send_island_enter({.enter = Box});
    co_await CoopMonsterBattleESRewardBoxPopup::Show(
        m_Box, m_Reached->IsEventEnd ? CHARGE_LIST_TYPE::CoopMonsterRewardBox : CHARGE_LIST_TYPE::Manual);
    ShowBox();
}

Task<> CoopMonsterBattleESPopup::TeachBox() {
    co_await Teach(IsOfCity() ? LessonId::CoopMonsterBattleNSRewardBox : LessonId::CoopMonsterBattleESRewardBox);
    co_await CoopMonsterBattleESRewardBoxPopup::Explain(m_Box);
    co_await OpenBox();
}

// Those that the home tells of by itself come there.
Task<> CoopMonsterBattleESPopup::ShowNewMaterials() {
    using Define::Item::Id;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    List<int32_t> materials = List<int32_t>::Empty();
    for (const int32_t id : items.GetNotShowNewIslandMaterialItemList()) {
        const auto item = static_cast<Id>(id);
        if (item == Id::VipTicket || item == Id::IslandMaterial_MyhomeTicket || item == Id::IslandMaterial_MasterTicket)
            continue;
        materials.Add(id);
        items.SetShowNewIslandMaterialItem(id, true, false);
    }
    if (materials.IsEmpty()) return {};
    Data::UserData::Instance()->SaveItemData(); // first: nothing is new twice
    return GetMaterialPopup::Show(materials);
}

// --- The cats

void CoopMonsterBattleESPopup::Speak(int32_t place, const Text& key) {
    constexpr float Reading = 3.5f;
    constexpr Vector2 Buttons(170, 480); // at the sides of a wide window
    if (!Bubble) return;
    const bool isTall = m_Field->View()->Aspect() < 1;
    const Ref<RectTransform> area = Talks->AsRect();
    area->SetSizeDelta({isTall ? 0 : -Buttons.x - Buttons.y, 0});
    area->SetAnchoredPosition({isTall ? 0 : (Buttons.x - Buttons.y) / 2, 0});
    const Ref<SpeechBubble> bubble = Instantiate(Bubble->Get<SpeechBubble>(), Talks);
    bubble->View = m_Field->View();
    bubble->Init(m_Field->PlaceOf(place), LocalizeManager::GetWording(key), m_Reached->UserList[place]->Name, Reading,
                 false);
    SoundManager::Instance()->PlayRandomTabbixVoice();
}

// Once after each visit and all news. Shortly before the throw nobody has time for it.
void CoopMonsterBattleESPopup::Chat() {
    constexpr int64_t Last = 5;
    constexpr float Wait = 1;
    if (!m_HasToChat || m_Quiet < Wait || IsOver() || m_Reached->GetMissionInvalidRemainTime() < Last) return;
    m_HasToChat = false;
    if (const auto line = m_Talk->Chat(std::exchange(m_Gained, {}))) Speak(line->Place, line->Key);
}

void CoopMonsterBattleESPopup::InviteFriends() {
    constexpr float Wait = 5, Pop = 0.25f;
    const bool isWanted = m_Quiet > Wait && !IsOver() && m_Reached->TeamMemberNum() < BattleTeam::Own;
    if (isWanted == AddFriendMessage->IsActive()) return;
    AddFriendMessage->SetActive(isWanted);
    if (!isWanted) return;
    AddFriendMessage->GetTransform()->SetLocalScale({0.3f, 0.3f, 1});
    TweenScale(AddFriendMessage->GetTransform(), 1, Pop).SetEase(Ease::OutBack);
}
