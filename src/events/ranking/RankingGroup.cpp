#include "events/ranking/RankingGroup.h"

#include "analytics/RankingLogs.h"
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/EventBotDressData.h"
#include "design/items/ItemHelper.h"
#include "engine/values/Random.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"

#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "social/FriendManager.h"

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;
using Member = Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers;

namespace {

constexpr CallOptions Shown{.ShowConnect = true};
constexpr int32_t RankingType = 1; // for the analytics

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

// The server tells by the end of their ids what kind of opponents it has made up.
struct Bot {
    const char* Ending;
    int32_t Type;
    float Least, Most; // of the player's cat power
} constexpr Bots[] = {{"tk__", 1, 0.5f, 0.9f}, {"sa__", 2, 0.3f, 0.8f}};

const Bot* FindBot(const Text& id) {
    for (const Bot& bot : Bots)
        if (id.EndsWith(bot.Ending)) return &bot;
    return nullptr;
}

} // namespace

Task<bool> RankingGroup::Match() {
    if (!m_Save->Has(Seen::MatchingComplete)) {
        const PostCompetitionRankingMatchingRequest request{.RankingID = m_Save->ID};
        const auto answer = co_await ApiRequest::PostCompetitionRankingMatching.Ask(request, Shown);
        if (!answer || answer->CompetitionRankingMatchingUsers.IsEmpty()) co_return false;
        m_Save->CompetitionRankingMatchingUsersList.Clear();
        for (const auto& user : answer->CompetitionRankingMatchingUsers) {
            const auto member = New<Member>();
            member->FriendID = user.FriendID;
            member->Name = user.Name;
            m_Save->CompetitionRankingMatchingUsersList.Add(member);
        }
        m_Save->Set(Seen::MatchingComplete);
        TheSave().SaveEventData();
    }
    if (m_Save->Has(Seen::MatchingDataSet)) co_return true;
    if (const List<Text> players = Invent(); !players.IsEmpty())
        co_await FriendManager::Instance()->SendPostUsersProfiles(players);
    Introduce();
    co_return true;
}

List<Text> RankingGroup::Invent() {
    constexpr int32_t LongestStep = 5;
    const auto& looks = GetTables().EventBotDressMasterData;
    int32_t dress = Random::Range(0, std::max(looks ? looks->datalist.Count() : 0, 1));
    const int32_t step = Random::Range(1, LongestStep + 1);
    const auto power = static_cast<float>(TheSave().RirePower->TotalCurrentPoint());
    auto players = List<Text>::Empty();
    for (const Shared<Member>& member : m_Save->CompetitionRankingMatchingUsersList) {
        const Bot* bot = FindBot(member->FriendID);
        if (!bot) {
            players.Add(member->FriendID);
            continue;
        }
        member->Name = LocalizeManager::GetWording(StringUtils::GetRandomNameKey());
        member->BotType = bot->Type;
        member->Score = 0;
        member->RirePower = static_cast<int32_t>(power * Random::Range(bot->Least, bot->Most));
        member->UserMewkinData = CreateBotMewkinData(dress);
        dress += step;
    }
    return players;
}

Shared<VisitMyMewkinData> RankingGroup::CreateBotMewkinData(int32_t id) {
    const auto& looks = GetTables().EventBotDressMasterData;
    auto row = looks ? looks->GetDataListFromId(id) : nullptr;
    if (looks && !row) row = looks->GetDataListFromId(looks->datalist.Count() - id);
    const EventBotDressData::Data usual{.furid = 100000,
                                        .headid = 110000,
                                        .faceid = 120000,
                                        .bodyid = 130000,
                                        .righthandid = 140000,
                                        .lefthandid = 170000,
                                        .backid = 150000,
                                        .effectid = 160000,
                                        .motionid = 180000};
    const EventBotDressData::Data& worn = row ? *row : usual;
    return New<VisitMyMewkinData>(VisitMyMewkinData{.HelmItemId = worn.headid,
                                                    .FaceItemId = worn.faceid,
                                                    .WearItemId = worn.bodyid,
                                                    .RightHandItemId = worn.righthandid,
                                                    .LeftHandItemId = worn.lefthandid,
                                                    .BackItemId = worn.backid,
                                                    .EffectItemId = worn.effectid,
                                                    .MaterialItemId = worn.furid,
                                                    .MotionItemId = worn.motionid});
}

// What the profiles tell of real players.
void RankingGroup::Introduce() {
    int32_t bots[3] = {};
    const Ref<FriendManager> friends = FriendManager::Instance();
    for (const Shared<Member>& member : m_Save->CompetitionRankingMatchingUsersList) {
        ++bots[member->BotType];
        if (member->BotType != 0) continue;
        member->UserMewkinData->Copy(friends->GetFriendVisitMyMewkinData(member->FriendID));
        if (member->FriendID == TheSave().mPlayer->FriendCode) {
            const ItemHelper::Ribbon ribbon = ItemHelper::GetEnableRibbonData();
            member->RibbonId = ribbon.Id;
            member->RibbonLimitedAt = ribbon.Deadline;
        } else if (const auto info = friends->GetFriendInfoData(member->FriendID)) {
            member->RibbonId = info->MasterRankingRibbonID;
            member->RibbonLimitedAt = info->MasterRankingRibbonLimitedAt;
        }
    }
    ActionLog::Send_ranking_attend_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                          .type = RankingType,
                                          .bot_tracking_num = bots[1],
                                          .bot_self_num = bots[2],
                                          .user_num = bots[0],
                                          .start_time = m_Save->ValidAt,
                                          .end_time = m_Save->InValidAt,
                                          .attend = 1});
    m_Save->Set(Seen::MatchingDataSet);
    TheSave().SaveEventData();
}

Task<bool> RankingGroup::Refresh() {
    const auto answer = co_await ApiRequest::GetCompetitionRanking.Ask(m_Save->ID, Shown);
    if (!answer) co_return false;
    m_Prizes = answer->CompetitionRankingRewards;
    TakeRecords(answer->RankingRecords);
    co_return true;
}

void RankingGroup::TakeRecords(const List<CompetitionUserRecord>& records) {
    constexpr int32_t Practice = 3; // makes opponents stronger who have scored
    auto& members = m_Save->CompetitionRankingMatchingUsersList;
    members.RemoveIf([&](const Shared<Member>& member) {
        const auto* record = records.Find([&](const auto& each) { return each.FriendID == member->FriendID; });
        if (!record) return true;
        if (!FindBot(member->FriendID)) member->RirePower = record->RirePower;
        else if (member->Score < record->Score) member->RirePower += Practice;
        member->UserActivityManifest = record->ActivityData;
        member->Score = record->Score;
        member->UpdatedAt = record->UpdatedAt;
        return false;
    });
    m_Save->CompetitionRankingMatchingUsersListSort();
    TheSave().SaveEventData();
}

int32_t RankingGroup::Place() const {
    const auto& members = m_Save->CompetitionRankingMatchingUsersList;
    for (int32_t i = 0; i < members.Count(); ++i)
        if (members[i]->FriendID == TheSave().mPlayer->FriendCode) return i + 1;
    return 0;
}

Task<bool> RankingGroup::TakePrize(List<WinEntry>& won) {
    const int32_t place = Place();
    List<CompetitionItemSet> items;
    if (m_Prizes.Find([=](const auto& prize) { return prize.Rank == place; })) {
        const auto answer = co_await ApiRequest::GetCompetitionRankingReward.Ask(m_Save->ID, Shown);
        if (!answer) co_return false;
        items = answer->Reward;
    }
    if (m_Save->Has(Seen::WatchedRewardPopup)) co_return false;
    const Data::UserData::Together together;
    List<EventItems::Prize> prizes;
    for (const CompetitionItemSet& item : items) prizes.Add({item.ItemID, item.ItemNum});
    won = EventItems::Give(prizes, Define::ActionLog::GET_SPOT::CompetitionRankingReward,
                           m_Save->GetActionLogScheduleID(), place);
    m_Save->Set(Seen::WatchedRewardPopup);
    TellEnd();
    EventItems::Keep();
    co_return true;
}

void RankingGroup::TellEnd() const {
    ActionLog::Send_ranking_end_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                       .type = RankingType,
                                       .point_num = m_Save->GetUserScore(TheSave().mPlayer->FriendCode),
                                       .rank = Place(),
                                       .play_total = m_Save->CurrentRankingNormalPlayNum,
                                       .play_total_m = m_Save->CurrentRankingMasterPlayNum,
                                       .play_total_o = m_Save->CurrentRankingOtherPlayNum,
                                       .attend = 1},
                                      false);
}
