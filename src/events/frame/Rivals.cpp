/*
 * Prepares the matched opponents of a contest for display. The end of an id tells whether an
 * opponent is simulated. Introduce first invents names and clothes for the simulated ones, then
 * requests the profiles of the real players and copies their data. FetchClothes reads the
 * resulting outfits, so it belongs after Introduce. The list shares its Rival objects with the
 * caller's save, so changes made here appear there too.
 */
#include "events/frame/Rivals.h"

#include "analytics/RankingLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "characters/DressUpModel.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/EventBotDressData.h"
#include "design/items/ItemHelper.h"
#include "engine/frame/Time.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"

namespace {

// The kinds of simulated opponents. The server marks them by the end of their ids.
struct Bot {
    const char* Ending;
    Rivals::Kind Kind;
    float Least, Most; // relative to the player's cat power
} constexpr Bots[] = {{"tk__", Rivals::Tracking, 0.5f, 0.9f}, {"sa__", Rivals::Self, 0.3f, 0.8f}};

} // namespace

// Some failures have no response.
tavro_App_API::Failed Rivals::Tells(const Refused& refused) {
    // The callback gets an empty text and code 0 if there is no response at all. If only the
    // message is absent, it still gets the code.
    return {Process, [refused](const Shared<tavro_App_API::ErrorResponse>& error) {
                const bool isTold = error && !error->Message.IsAbsent();
                refused(isTold ? error->Message : "", error ? error->Code : 0);
            }};
}

Task<> Rivals::Introduce() const {
    // Invent must run first, because it sets the BotType by which Dress picks the real players.
    // Without real players no request is sent.
    if (const List<Text> players = Invent(); !players.IsEmpty())
        co_await FriendManager::Instance()->SendPostUsersProfiles(players);
    Dress();
}

Task<> Rivals::FetchClothes() const {
    constexpr double Longest = 3;
    constexpr auto Keeps = ResManager::CachePriority::MyAvatar;
    // The counter is shared with the callbacks, because they may run after the timeout has ended
    // this coroutine.
    const auto awaited = std::make_shared<int32_t>(0);
    // The same function serves as all three callbacks of a load. The count relies on one of them
    // running per load.
    const auto end = [awaited](auto...) { --*awaited; };
    for (const Shared<Rival>& rival : m_All) {
        Data::User::DressUpItems outfit = *rival->UserMewkinData->GetDressUpSaveData();
        outfit.RightHandItemId = outfit.LeftHandItemId = outfit.EffectItemId = -1; // contests don't show these
        for (const Text& address : DressUpModel::AddressesOf(outfit)) {
            // Counted before the load starts, so that a callback which runs immediately finds its
            // load already counted.
            ++*awaited;
            ResManager::Instance()->AddressableLoadAsset<Asset>(address, {Process, end}, Keeps, {Process, end},
                                                                {Process, end});
        }
    }
    const double latest = Time::RealSeconds() + Longest;
    // Ends at once if there was nothing to load, and after three seconds at the latest.
    co_await Until([=] { return *awaited < 1 || Time::RealSeconds() >= latest; });
}

Rivals::Kind Rivals::KindOf(const Text& id) {
    // An id such as "17tk__" gives Tracking. An id without a listed ending belongs to a real
    // player.
    for (const Bot& bot : Bots)
        if (id.EndsWith(bot.Ending)) return bot.Kind;
    return Player;
}

int32_t Rivals::Count(Kind kind) const {
    int32_t count = 0;
    // Adds 1 for each match. The kind is derived from the id, so this also works before Invent has
    // set BotType.
    for (const Shared<Rival>& rival : m_All) count += KindOf(rival->FriendID) == kind;
    return count;
}

void Rivals::TellStart(const Data::User::EventRankingSave& save, Define::ActionLog::RankingType type,
                       int32_t attend) const {
    ActionLog::Send_ranking_attend_event({.ranking_id = save.GetActionLogScheduleID(),
                                          .type = type,
                                          .bot_tracking_num = Count(Tracking),
                                          .bot_self_num = Count(Self),
                                          .user_num = Count(Player),
                                          .start_time = save.ValidAt,
                                          .end_time = save.InValidAt,
                                          .attend = attend});
}

int32_t Rivals::InventPower(Kind kind) {
    const auto power = static_cast<float>(Data::UserData::Instance()->RirePower->TotalCurrentPoint());
    // With a cat power of 1000, a Tracking opponent gets about 500 to 900 and a Self opponent 300
    // to 800. Player has no row in the table and gets 0.
    for (const Bot& bot : Bots)
        if (bot.Kind == kind) return static_cast<int32_t>(power * Random::Range(bot.Least, bot.Most));
    return 0;
}

List<Text> Rivals::Invent() const {
    constexpr int32_t LongestStep = 5;
    const auto& looks = GetTables().EventBotDressMasterData;
    // The lower bound of 1 keeps the range valid if the table is missing or empty.
    int32_t dress = Random::Range(0, std::max(looks ? looks->datalist.Count() : 0, 1));
    // The step is drawn once per group and is at least 1, so no two simulated opponents get the
    // same number. Starting at 7 with a step of 3, they get 7, 10 and 13.
    const int32_t step = Random::Range(1, LongestStep + 1);
    auto players = List<Text>::Empty();
    for (const Shared<Rival>& rival : m_All) {
        rival->BotType = KindOf(rival->FriendID);
        if (rival->BotType == Player) {
            players.Add(rival->FriendID);
            continue;
        }
        rival->Name = LocalizeManager::GetWording(StringUtils::GetRandomNameKey());
        // Every call of Introduce resets the score, name and clothes of simulated opponents. A
        // caller that gives them scores must do so afterwards.
        rival->Score = 0;
        rival->UserMewkinData = CreateBotMewkinData(dress);
        dress += step;
    }
    return players;
}

Shared<VisitMyMewkinData> Rivals::CreateBotMewkinData(int32_t id) {
    const auto& looks = GetTables().EventBotDressMasterData;
    auto row = looks ? looks->GetDataListFromId(id) : nullptr;
    // If the id has no row, a second one is tried, counted back from the table's size: with 20
    // rows, a missing id 0 leads to id 20. If that fails too, the usual outfit below is worn.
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

void Rivals::Dress() const {
    const Ref<FriendManager> friends = FriendManager::Instance();
    for (const Shared<Rival>& rival : m_All) {
        if (rival->BotType != Player) continue;
        // The existing object is filled in place, so it must have been created before.
        rival->UserMewkinData->Copy(friends->GetFriendVisitMyMewkinData(rival->FriendID));
        // The player's own ribbon comes from the local item data, not from the friend list.
        if (rival->FriendID == Data::UserData::Instance()->mPlayer->FriendCode) {
            const ItemHelper::Ribbon ribbon = ItemHelper::GetEnableRibbonData();
            rival->RibbonId = ribbon.Id;
            rival->RibbonLimitedAt = ribbon.Deadline;
        } else if (const auto info = friends->GetFriendInfoData(rival->FriendID)) {
            // A name that came with the matching takes precedence over the one in the profile.
            if (rival->Name.IsEmpty()) rival->Name = info->Name;
            rival->RibbonId = info->MasterRankingRibbonID;
            rival->RibbonLimitedAt = info->MasterRankingRibbonLimitedAt;
        }
    }
}
