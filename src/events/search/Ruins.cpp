/*
 * Applies the rules of the digging event to the design data and the player's save. A ruin has two
 * pairs of dig counts: the current ones, raised by the player's digs and the server's answers, and
 * the "Before" ones, which hold what the player has already seen. Accept() merges the server's
 * data, and SeeChanges() then reports the difference and marks it as seen, leaving ruins that
 * friends have finished to Finish(). The methods can be const because they change the shared save,
 * not this object.
 */
#include "events/search/Ruins.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "engine/describe/Json.h"
#include "engine/text/Format.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;

// Give() also uses them as indices into its table of sources, so both must change together.
enum class Ruins::From : uint8_t { Pickaxe = 1, Ruin = 2, All = 3 }; // the values in the analytics

namespace {

constexpr int64_t Day = 86400;

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

// Call it after the pickaxes have been removed, because the old number is derived: 3 used and 7
// left are logged as 10 before.
void LogPickaxes(int32_t used, USE_SPOT spot, int64_t event) {
    const int32_t left = Items().SearchEventFreePickaxe();
    ActionLog::Send_item_uses({.item_id = Define::Item::Id::SearchEventFreePickaxe,
                               .use_num = used,
                               .num_before = left + used,
                               .num_after = left,
                               .source = spot,
                               .source_id1 = event,
                               .use_id = DateTimeUtil::NowSeconds()});
}

// Writes the save as a text for the log, with the rewards of the current stage. One name is misspelt in stored files
// only.
Text Describe(const Data::User::EventSearchEventSave& save) {
    std::string text = Json::Write(save).Replace("GotHonortem", "GotHonorItem").Str();
    // Replaces the closing brace, so that one more field can follow: {"a":1} becomes
    // {"a":1,"PickaxeCountPlans":5}.
    text.back() = ',';
    return text + "\"PickaxeCountPlans\":" + std::to_string(save.PickaxeCountPlans) + '}';
}

} // namespace

Ruins::Ruins(Shared<EventSearchEventData> design, Shared<Data::User::EventSearchEventSave> reached)
    : m_Design(std::move(design)), m_Reached(std::move(reached)) {
    // Read before the list is filled below, which would make a new event look like an old one.
    const bool isNew = m_Reached->RuinsList.IsEmpty();
    // Needed for the lookups in the loop; the second call, after the list has changed, brings the
    // dictionary up to date.
    m_Reached->SetRuinsDataDict();
    // Also adds ruins that were added to the design later.
    for (const auto& row : m_Design->RuinsDataList)
        if (!m_Reached->RuinsDataDict.Contains(row->Id)) m_Reached->RuinsList.Add(New<Record>(Record{.Id = row->Id}));
    // Row() dereferences the design entry of an id, so ruins that the design no longer contains
    // must go.
    m_Reached->RuinsList.RemoveIf([this](const auto& ruin) { return !m_Design->RuinsDataDict.Contains(ruin->Id); });
    m_Reached->SetRuinsDataDict();
    if (!isNew) return;
    m_Reached->LastDigNo = 1;
    m_Reached->SecondTutorialEnableTime = DateTimeUtil::NowSeconds() + Day;
}

// Counts the current digs of the player and the friends. With 100 hit points, a sum of 110 gives
// 100.
int32_t Ruins::Damage(int32_t id) const {
    const auto& base = *m_Design->BaseData;
    return std::min(Of(id).GetDamage(base.PickaxeDamage, base.PickaxeDamageFriend, 0), Row(id).MaxHp);
}

// Uses the counts stored by SetSeen(), so a friend's new digs appear only in Damage().
int32_t Ruins::DamageBefore(int32_t id) const {
    const auto& base = *m_Design->BaseData;
    return std::min(Of(id).GetBeforeDamage(base.PickaxeDamage, base.PickaxeDamageFriend), Row(id).MaxHp);
}

// Makes the seen counts equal to the current ones. Work that needs the difference, such as
// TellChange(), must come first.
void Ruins::SetSeen(int32_t id) const {
    Record& ruin = Of(id);
    ruin.BeforeSelfDigCount = ruin.SelfDigCount;
    ruin.BeforeFriendDigCount = ruin.FriendDigCount;
}

int32_t Ruins::Needs(int32_t id) const {
    const auto& base = *m_Design->BaseData;
    return std::min(Of(id).PickaxesLeft(Row(id).MaxHp, base.PickaxeDamage, base.PickaxeDamageFriend), Pickaxes());
}

// Counts only the ruins whose step equals the current one, so completed earlier groups don't raise
// the share.
Ruins::Share Ruins::OfStep() const {
    Share share;
    for (const Shared<Record>& ruin : All()) {
        if (Row(ruin->Id).Step != m_Reached->RuindStep) continue;
        ++share.All;
        share.Done += ruin->isCompleted;
    }
    return share;
}

int32_t Ruins::DoneCount() const {
    int32_t done = 0;
    for (const Shared<Record>& ruin : All()) done += ruin->isCompleted;
    return done;
}

bool Ruins::AreAllDone() const { return DoneCount() == All().Count(); }

int32_t Ruins::Pickaxes() const { return Items().SearchEventFreePickaxe(); }

// Works in two passes. The first only compares friends' digs, so a return of false leaves the save
// unchanged: 4 saved digs against 3 on the server, or against no entry, are refused. The second
// raises each count to the larger value, which keeps own digs that the server doesn't know yet.
bool Ruins::Accept(const tavro_App_API::GetSearchEventStatusResponse& answer, int32_t friends) const {
    const auto& known = answer.Unexplored;
    int32_t diggers = 0;
    for (const Shared<Record>& ruin : All()) {
        if (ruin->FriendDigCount < 1) continue;
        const auto* there =
            known.IsAbsent() ? nullptr : known.Find([&](const auto& entry) { return entry.UnexploredID == ruin->Id; });
        if (there && there->FriendDigCount >= ruin->FriendDigCount) continue;
        ActionLog::Send_error_search_event({.server_data = Json::Write(answer), .client_data = Describe(*m_Reached)},
                                           false);
        return false;
    }
    // An absent list is fine here, since the loop above found no friend's dig in the save.
    if (known.IsAbsent()) return true;
    for (const auto& entry : known) {
        const Shared<Record>* ruin = m_Reached->RuinsDataDict.Find(entry.UnexploredID);
        if (!ruin) continue;
        (*ruin)->FriendDigCount = std::max((*ruin)->FriendDigCount, entry.FriendDigCount);
        (*ruin)->SelfDigCount = std::max((*ruin)->SelfDigCount, entry.SelfDigCount);
        if (entry.UserInfo.IsAbsent()) continue;
        // The player isn't counted. A friend listed at two ruins counts twice.
        for (const auto& digger : entry.UserInfo)
            diggers += digger.FriendID != Data::UserData::Instance()->mPlayer->FriendCode;
    }
    ActionLog::Send_event_organize_search({.ev_id = Data::UserData::Instance()->mActionLogSaves->mLastEventID,
                                           .friends = friends,
                                           .opponents_num = diggers},
                                          false);
    return true;
}

tavro_App_API::PutSearchEventStatusRequest Ruins::Told() const {
    tavro_App_API::PutSearchEventStatusRequest request{.EventID = ToText(m_Reached->ScheduleId),
                                                       .LatestUnexploredID = m_Reached->LastDigNo};
    for (const Shared<Record>& ruin : All())
        if (ruin->SelfDigCount + ruin->FriendDigCount > 0)
            request.RestoreUnexploredSlice.Add(
                {.FriendDigCount = ruin->FriendDigCount, .SelfDigCount = ruin->SelfDigCount, .UnexploredID = ruin->Id});
    return request;
}

// Full damage without isCompleted is the sign: Dig() sets that flag itself when it finishes a
// ruin, whereas Accept() only raises the counts.
List<int32_t> Ruins::DoneByFriends() const {
    List<int32_t> done;
    for (const Shared<Record>& ruin : All())
        if (IsOpen(ruin->Id) && !ruin->isCompleted && Damage(ruin->Id) >= Row(ruin->Id).MaxHp) done.Add(ruin->Id);
    return done;
}

void Ruins::SeeChanges() const {
    const List<int32_t> done = DoneByFriends();
    bool isMore = false;
    for (const Shared<Record>& ruin : All()) {
        if (!IsOpen(ruin->Id) ||
            (ruin->SelfDigCount == ruin->BeforeSelfDigCount && ruin->FriendDigCount == ruin->BeforeFriendDigCount))
            continue;
        TellChange(*ruin);
        // These keep their old seen counts until Finish(), so that the change can still be shown.
        if (done.Contains(ruin->Id)) continue;
        SetSeen(ruin->Id);
        isMore = true;
    }
    if (isMore) Data::UserData::Instance()->SaveEventData();
}

// Damage beyond the ruin's hit points is split off and taken from the friends' part. With 100 hit
// points, 60 own damage and 70 from friends, over is 30 and the friends' total becomes 40. The
// result is 0 while the ruin is unfinished, 1 if this change filled it and 2 if it was full
// before.
void Ruins::TellChange(const Record& ruin) const {
    const auto& base = *m_Design->BaseData;
    const int32_t most = Row(ruin.Id).MaxHp, own = base.PickaxeDamage * ruin.SelfDigCount,
                  friends = base.PickaxeDamageFriend * ruin.FriendDigCount, over = std::max(own + friends - most, 0);
    const int32_t before = DamageBefore(ruin.Id), now = Damage(ruin.Id);
    ActionLog::Send_event_advance_search_friend({.unexplored_id = ruin.Id,
                                                 .search_progress = now - before,
                                                 .search_progress_total = own,
                                                 .search_progress_total_friend = friends - over,
                                                 .progress_over = over,
                                                 .ev_id = m_Reached->GetActionLogEventID(),
                                                 .result = now < most      ? 0
                                                           : before < most ? 1
                                                                           : 2,
                                                 .clear_unexplored_total = DoneCount()},
                                                false);
}

List<WinEntry> Ruins::Give(const List<Shared<EventSearchEventData::SearchEventItemDataModel>>& items, From from,
                           int32_t id) const {
    constexpr GET_SPOT Spots[] = {
        {}, GET_SPOT::SearchEventReward, GET_SPOT::SearchEventDigReward, GET_SPOT::SearchEventCompleteReward};
    const int64_t event = m_Reached->GetActionLogEventID();
    const auto tell = [&](const WinEntry& item) {
        ActionLog::Send_receive_reward_search({.item_id = item.ItemId,
                                               .get_num = item.Num,
                                               .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                               .ev_id = event,
                                               .type = from,
                                               .unexplored_id = from == From::All ? 0 : id},
                                              false);
    };
    return EventItems::Give(EventItems::Of(items), Spots[static_cast<size_t>(from)], event, id, tell);
}

List<WinEntry> Ruins::GiveHeld(int32_t id) const {
    List<WinEntry> held;
    // The finds of each table with the ruin's id are merged into one list.
    for (const auto& table : m_Design->RewardCompTableDataList)
        if (table->TableID == Row(id).ItemSetId)
            for (const WinEntry& item : Give(table->SearchEventItemDataList, From::Ruin, id))
                EventItems::Merge(held, item);
    return held;
}

// Counts the dig on the basis of what the player had seen, not of the server's newest numbers.
// With 100 hit points, 80 damage seen and 3 pickaxes of 10 damage each, the progress is 20. The
// three values must be calculated before SetSeen() overwrites the old counts.
Ruins::Find Ruins::Dig(int32_t id, int32_t pickaxes) const {
    const Data::UserData::Together together;
    Record& ruin = Of(id);
    const auto& base = *m_Design->BaseData;
    // Friends may have dug since the player chose this ruin.
    const int32_t progress = std::min(base.PickaxeDamage * pickaxes, Row(id).MaxHp - DamageBefore(id)),
                  own = base.PickaxeDamage * ruin.BeforeSelfDigCount,
                  friends = base.PickaxeDamageFriend * ruin.BeforeFriendDigCount;
    // The server's last response may include this dig already.
    ruin.SelfDigCount = std::max(ruin.SelfDigCount, ruin.BeforeSelfDigCount + pickaxes);
    // Friends' digs that arrived meanwhile count, too, so the ruin can be finished even if this
    // dig's progress alone falls short.
    ruin.isCompleted = Damage(id) >= Row(id).MaxHp;
    m_Reached->LastDigNo = id;
    SetSeen(id);
    Items().SetSearchEventFreePickaxe(Items().SearchEventFreePickaxe() - pickaxes);

    Find find{.IsDone = ruin.isCompleted};
    find.Dug = Give(m_Design->PickaxeUseDropItems(pickaxes, m_Reached->TotalUsePickaxeCount), From::Pickaxe, id);
    if (find.IsDone) find.Held = GiveHeld(id);
    LogPickaxes(pickaxes, USE_SPOT::SearchEventUsePickaxe, m_Reached->GetActionLogEventID());
    ActionLog::Send_event_advance_search({.unexplored_id = id,
                                          .use_num = pickaxes,
                                          .point_num = Items().SearchEventFreePickaxe(),
                                          .search_progress = progress,
                                          .search_progress_total = own + progress,
                                          .search_progress_total_friend = friends,
                                          .ev_id = m_Reached->GetActionLogEventID(),
                                          .result = find.IsDone,
                                          .clear_unexplored_total = DoneCount()});
    EventItems::Keep();
    return find;
}

Ruins::Find Ruins::Finish(int32_t id) const {
    const Data::UserData::Together together;
    // A second call returns an empty result, so the content is given only once.
    if (std::exchange(Of(id).isCompleted, true)) return {};
    SetSeen(id);
    m_Reached->LastDigNo = id;
    const Find find{.Held = GiveHeld(id), .IsDone = true};
    EventItems::Keep();
    return find;
}

bool Ruins::OpenStep() const {
    // Without a group for the next step, nothing is changed.
    const List<int32_t>* next = m_Design->StepRuinsIdDict.Find(m_Reached->RuindStep + 1);
    if (!next) return false;
    ++m_Reached->RuindStep;
    for (const int32_t id : *next)
        ActionLog::Send_ruins_add({.unexplored_id = id, .ev_id = m_Reached->GetActionLogEventID()}, false);
    ActionLog::SendStack();
    Data::UserData::Instance()->SaveEventData();
    return true;
}

List<WinEntry> Ruins::TakeHonor() const {
    const Data::UserData::Together together;
    const auto honor = New<EventSearchEventData::SearchEventItemDataModel>();
    honor->ItemID = m_Design->BaseData->HonorItemId;
    honor->ItemNum = 1;
    m_Reached->GotHonorItem = true;
    Items().SetSearchEventFreePickaxe(0);
    // The last argument is the step here instead of a ruin's id; the reward record gets 0 for
    // From::All.
    const List<WinEntry> given = Give({honor}, From::All, m_Reached->RuindStep);
    EventItems::Keep();
    return given;
}

Ruins::Swap Ruins::End() const {
    const Data::UserData::Together together;
    const auto& base = *m_Design->BaseData;
    // Read before the pickaxes are removed. With 4 left and 50 items for each, 200 are given.
    const int32_t left = Items().SearchEventFreePickaxe();
    const Swap swap{left, base.PickaxeChangeItemID, base.PickaxeChangeItemCount * left};
    m_Reached->IsEventEnd = true;
    Items().SetSearchEventFreePickaxe(0);
    // Even without pickaxes, the event is marked as ended; only the exchange and its log are left
    // out.
    if (left > 0) {
        EventItems::Give({{swap.Id, swap.Num}}, GET_SPOT::SearchEventFinishExchange, m_Reached->GetActionLogEventID());
        LogPickaxes(left, USE_SPOT::SearchEventExchangePickaxe, m_Reached->GetActionLogEventID());
    }
    EventItems::Keep();
    return swap;
}
