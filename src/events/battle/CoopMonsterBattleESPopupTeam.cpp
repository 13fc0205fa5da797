#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattlePlayer.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

using namespace tavro_App_API;

// The members of the team, and the exchange of their data with the server.

Task<Shared<PostRaidTeamEditResponse>> CoopMonsterBattleESPopup::AskForTeam() {
    const ConnectingPanel::Held sign(false); // appears if the request takes long
    const PostRaidTeamEditRequest request{.RaidID = ToText(m_Reached->ScheduleId)};
    co_return co_await BriefCalls::Ask(ApiRequest::PostRaidTeamEdit, request);
}

Task<> CoopMonsterBattleESPopup::FormTeam() {
    co_await FinishPosts::PostRaid(m_Reached);
    const auto answer = co_await AskForTeam();
    if (!answer) {
        co_await NetworkErrorPopup::Tell();
        co_return Leave(Left::Closed);
    }
    m_Team->Form(answer->UserList.IsAbsent() ? List<RaidTeamEditFriendInfo>::Empty() : answer->UserList);
    for (int32_t place = 0; place < BattleTeam::Own; ++place)
        StartTask(this, m_Field->ChangeMewkin(place, m_Reached->UserList[place]));
    ShowTeam();
}

// Lets new members greet.
Task<> CoopMonsterBattleESPopup::Welcome(List<int32_t> places) {
    List<Task<>> changes;
    for (const int32_t place : places)
        changes.Add(StartTask(this, m_Field->ChangeMewkin(place, m_Reached->UserList[place])));
    for (const Task<>& change : changes) co_await change;
    ShowTeam();
    for (const int32_t place : places)
        if (!m_Team->IsEmpty(place)) Speak(m_Talk->Greet(place));
}

Task<> CoopMonsterBattleESPopup::ChangeTeam() {
    using enum CommonPopup::ButtonType;
    const int32_t delay = m_Reached->getMaster()->BaseData->TeamEditDelayTime;
    const int64_t wait = m_Team->SecondsUntilChange(delay);
    const Text body = wait > 0 ? Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_FRIENDCHANGE2"),
                                        DateTimeUtil::RemainTimeMsg(wait).Message)
                               : LocalizeManager::GetWording("COOPMONSTERBATTLE_FRIENDCHANGE1");
    const bool isWanted = co_await CommonPopup::Ask("CommonPopupMini", wait > 0 ? Ok : YesAndNo,
                                                    LocalizeManager::GetWording("COOPMONSTERBATTLE_TEAM"), body);
    if (!isWanted || wait > 0) co_return;
    if (GetService().OfflineMode) co_return co_await NetworkErrorPopup::Tell();
    co_await Until([this] { return !m_Refreshing.IsRunning(); });
    BriefCalls::EndPauses();
    // This request also reports the thrown cakes, which the server would otherwise return with the new team.
    if (!co_await AskForNews(true)) co_return co_await NetworkErrorPopup::Tell();
    const auto answer = co_await AskForTeam();
    if (!answer || answer->UserList.IsAbsent()) co_return co_await NetworkErrorPopup::Tell();
    m_News = nullptr; // it belongs to the old team
    co_await Welcome(m_Team->Change(answer->UserList));
}

Task<Shared<CoopMonsterBattleESPopup::Answer>> CoopMonsterBattleESPopup::AskForNews(bool isAwaited) {
    if (GetService().OfflineMode) co_return nullptr;
    // Reports pending wins first. Later the server would count their cakes as new ones.
    if (co_await FinishPosts::PostRaid(m_Reached) == FinishPosts::Rest::Unheard) co_return nullptr;
    // With the regular end time, the server would return the cakes of an early attack.
    const int64_t end = m_Reached->Mission->FinishTime - 1, early = m_Reached->AttackNow->UntoldEnd;
    const auto forget = [this] {
        m_Reached->AttackNow->UntoldEnd = 0;
        Data::UserData::Instance()->SaveEventData();
    };
    if (early != 0 && early != end) {
        if (!co_await AskAt(early, isAwaited)) co_return nullptr;
        forget();
    }
    const Shared<Answer> answer = co_await AskAt(end, isAwaited);
    if (answer && early == end) forget();
    co_return answer;
}

Task<Shared<CoopMonsterBattleESPopup::Answer>> CoopMonsterBattleESPopup::AskAt(int64_t end, bool isAwaited) {
    std::optional<ConnectingPanel::Held> sign; // appears if the request takes long
    if (isAwaited) sign.emplace(false);
    const PostRaidStatusRequest request{.RaidID = ToText(m_Reached->ScheduleId), .StatusUnixtime = end};
    co_return co_await BriefCalls::Ask(ApiRequest::PostRaidStatus, request);
}

Task<> CoopMonsterBattleESPopup::Refresh() { m_News = co_await AskForNews(false); }

// Shows new tokens of the team, including the player's own. The numbers count up in the background.
Task<> CoopMonsterBattleESPopup::ShowNews(Shared<Answer> answer) {
    if (answer && !answer->FriendList.IsAbsent()) co_await Welcome(m_Team->Accept(answer->FriendList));
    bool isMore = false;
    for (int32_t place = 0; place < m_Reached->UserList.Count(); ++place) {
        auto& member = *m_Reached->UserList[place];
        m_Gained[static_cast<size_t>(place)] += std::max(member.TokenNum - member.BeforeTokenNum, 0);
        if (member.TokenNum == std::exchange(member.BeforeTokenNum, member.TokenNum)) continue;
        isMore = true;
        MewkinList[place]->Count(m_Reached->GetAttackUpToken(place));
        m_Field->ShowCakes(place, member.TokenNum);
        m_Field->Act(place, "jump");
    }
    m_HasToChat |= isMore;
    if (isMore) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_197);
    ShowMission(); // friends' cakes may make an attack possible
    Data::UserData::Instance()->SaveEventData();
}
