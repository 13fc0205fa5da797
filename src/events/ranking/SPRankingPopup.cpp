#include "events/ranking/SPRankingPopup.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarPicture.h"
#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventStartPopup.h"
#include "events/ranking/RankingGroup.h"
#include "events/ranking/SPRankingRewardPopup.h"
#include "events/ranking/SPRankingVerticalViewController.h"
#include "popups/items/GetRewardPopup.h"
#include "save/UserData.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"
#include "ui/missions/AchievementManager.h"

DESCRIBE(SPRankingPopup::Crate, FIELD(Cat), FIELD(Name), FIELD(Score));
COMPONENT(SPRankingPopup, BASE(EventScreen), FIELD(Crates), FIELD(PlaceText), FIELD(Portraits), FIELD(Players),
          OPERATION(OnClick_Play));

static Shared<RankingGroup> s_Group; // for the one that opens next

Task<GameEvent::Left> SPRankingPopup::Show(const GameEvent& event, Shared<RankingGroup> group) {
    s_Group = group;
    const Left left = co_await EventScreen::Show(event);
    s_Group = nullptr;
    co_return left;
}

void SPRankingPopup::Fill() {
    m_Group = s_Group;
    m_Reached = ScheduleManager::Instance()->mCurrentSave_SpRanking();
    m_HasToldResult = false;
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const auto& members = m_Reached->CompetitionRankingMatchingUsersList;
    Players->ClearData();
    for (int32_t i = 0; i < members.Count(); ++i) {
        const bool isMine = members[i]->FriendID == player.FriendCode;
        if (isMine) { // he may have changed meanwhile
            members[i]->Name = player.UserName;
            *members[i]->UserMewkinData = VisitMyMewkinData::OfPlayer();
        }
        Players->AddData(
            New<SPRankingVerticalViewData>(SPRankingVerticalViewData{i + 1, isMine, members[i], Portraits}));
    }
    Players->UpdateView();
    Players->ResetScrollPosition(1);
    for (int32_t i = 0; i < Crates.Count(); ++i) {
        Crates[i].Cat->SetActive(i < members.Count());
        if (i >= members.Count()) continue;
        constexpr const char* Poses[] = {"ranking_pose1", "ranking_pose2", "ranking_pose3"};
        AvatarPicture::ShowOutfit(Crates[i].Cat, *members[i]->UserMewkinData->GetDressUpSaveData(), Poses[i % 3]);
        Crates[i].Name->SetText(members[i]->Name);
        Crates[i].Score->SetText(Format("{0:N0}", members[i]->Score));
    }
    const int32_t place = m_Group ? m_Group->Place() : 0;
    PlaceText->SetText(place > 0 ? Format(LocalizeManager::GetWording("SPRANKING_PLACE"), place) : Text(""));
}

Task<> SPRankingPopup::Due() {
    if (!m_Group || !m_Reached->IsBuffer() || std::exchange(m_HasToldResult, true)) return {};
    return TellResult();
}

Task<> SPRankingPopup::TellResult() {
    List<WinEntry> won;
    if (!co_await m_Group->TakePrize(won)) co_return;
    const int32_t place = m_Group->Place();
    constexpr auto Champion = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::SP_RUSH_CHAMPION);
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    if (place == 1 && m_Reached->EventId == 1 && achievements)
        achievements->SetProgress(Champion, achievements->GetProgress(Champion) + 1, true);
    if (!won.IsEmpty())
        co_await GetRewardPopup::Show(won, LocalizeManager::GetWording("COMMON_SP_RANKING_REWARD"), place);
}

void SPRankingPopup::OnClick_Play() {
    if (m_Group) Do(SPRankingRewardPopup::Show(Event(), m_Group));
}

Task<> SPRankingPopup::ShowHelp() { co_await EventStartPopup::Show(Event(), false); }
