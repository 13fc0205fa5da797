/*
 * Applies the rules of the battle to the stored progress in m_Reached, so even const methods
 * change the save. Attack() works out a whole fight at once: MeetMonster() may cut the tokens, the
 * cats throw the rest, Win() pays out and brings the next monster, and GoOn() prepares the next
 * mission. The result is a record of rounds and hits that can be shown afterwards. AttackNow()
 * doesn't fight; it lets the mission run out, so that an attack becomes due.
 */
#include "events/battle/MonsterBattle.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Schedule.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"

#include <numeric>

using Define::ActionLog::GET_SPOT;

namespace {

constexpr int32_t UsualAttack = 100; // percent

Data::UserData& Save() { return *Data::UserData::Instance(); }

} // namespace

MonsterBattle::MonsterBattle(Shared<Design> design, Shared<Reached> reached)
    : m_Design(std::move(design)), m_Reached(std::move(reached)) {
    if (m_Reached->UserList.IsAbsent()) m_Reached->Init();
}

// --- The mission

Shared<MonsterBattle::Design::MissionDataModel> MonsterBattle::Mission() const {
    const auto* row = m_Design->MissionList.Find(
        [&](const auto& mission) { return mission->MissionId == m_Reached->Mission->MissionId; });
    return row ? *row : nullptr;
}

bool MonsterBattle::IsMissionDone() const {
    const auto row = Mission();
    // IsClear marks a completion that the player has been told of. CompleteMission() sets it,
    // which turns this to false, so the same mission isn't reported twice.
    return row && !m_Reached->Mission->IsClear && m_Reached->Mission->MissionProgress >= row->Num;
}

static void LogMission(const MonsterBattle::Reached& battle, bool isDone) {
    ActionLog::Send_event_challenge_raid({.ev_id = battle.GetActionLogEventID(),
                                          .attend = battle.GetMissionDayNum(),
                                          .challenge_id = battle.Mission->MissionId,
                                          .result = isDone ? 1 : 2},
                                         isDone);
}

void MonsterBattle::CompleteMission() const {
    m_Reached->Mission->IsClear = true;
    LogMission(*m_Reached, true);
    Save().SaveEventData();
}

// --- The fight

Shared<MonsterBattle::MonsterRow> MonsterBattle::Standing() const {
    // CurrentDataLevel counts from 0 and the rows from 1: with 0, the row of level 1 is found. If
    // no row matches, the last one is used, so the list must not be empty.
    const auto* row = m_Design->RewardDataList.Find(
        [&](const auto& monster) { return monster->Level == m_Reached->CurrentDataLevel + 1; });
    return row ? *row : m_Design->RewardDataList.Last();
}

// An attack is due at the end of the mission, or at the end of the event if that is earlier.
bool MonsterBattle::IsDue() const {
    // Once Attack() has set IsEventEnd, nothing is due, although the event's time stays used up.
    // Otherwise the last attack would come due again.
    return !m_Reached->IsEventEnd &&
           (m_Reached->GetMissionInvalidRemainTime() < 1 || m_Reached->GetInvalidRemainTime(true) < 1);
}

MonsterBattle::Tokens MonsterBattle::Strength() const {
    Tokens strength{};
    for (size_t i = 0; i < Places; ++i) {
        const auto place = static_cast<int32_t>(i);
        if (m_Reached->UserList[place]->UserType != Reached::EmptySlot)
            strength[i] = m_Reached->GetAttackUpToken(place);
    }
    return strength;
}

// If the mission wasn't completed, the monster hits the team, and three quarters of the tokens are lost.
void MonsterBattle::MeetMonster() const {
    if (m_Reached->Mission->IsClear) return;
    LogMission(*m_Reached, false);
    // The division rounds down, but nobody loses the last token: 10 become 2, 3 become 1, and 0 or
    // 1 stay as they are.
    for (const auto& member : m_Reached->UserList)
        if (member->TokenNum > 1) member->TokenNum = std::max(member->TokenNum / 4, 1);
}

MonsterBattle::Fight MonsterBattle::Attack() const {
    const Data::UserData::Together together;
    Reached& battle = *m_Reached;
    Fight fight{.IsDodged = battle.Mission->IsClear, .Before = Strength()};
    battle.IsTokenBoost = fight.IsDodged;
    MeetMonster();
    fight.After = Strength();

    // Must be read before GoOn(), which sets the kept time back to 0.
    const bool isEarly = battle.AttackNow->KeepMissionFinishTime != 0;
    const bool isRaised = battle.AttackUpRate > UsualAttack;
    const int32_t level = battle.CurrentLevel + 1;
    // The type is 3 for a bought attack. Otherwise it is 1 if the blow missed and 2 if it hit,
    // plus 3 with a raised attack, which makes 4 or 5. The outcome is filled in after the throws.
    ActionLog::ActionLog_event_attack_raid log{
        .ev_id = battle.GetActionLogEventID(),
        .attend = battle.GetMissionDayNum(),
        .enemy_level_before = level,
        .opponents_num = battle.TeamMemberNum(),
        .attack_num = fight.After[static_cast<size_t>(battle.MyUserIndex)],
        .attack_num_team = std::accumulate(fight.After.begin(), fight.After.end(), 0),
        .type = isEarly ? 3 : (fight.IsDodged ? 1 : 2) + (isRaised ? 3 : 0),
    };
    int32_t damageOver = 0, hitsOver = 0; // from cats that had tokens left after a monster was fed
    // The cats throw in the order of their places. Example: one has 50 tokens, the monster 30 HP
    // and the next monster 100. The first hit takes 30 and wins; the second takes 20 from the next
    // monster, which keeps 80. Those 20 go into damageOver, and hitsOver becomes 1.
    for (size_t place = 0; place < Places; ++place) {
        for (int32_t tokens = fight.After[place], hits = 0; tokens > 0; ++hits) {
            // A round is opened when a hit needs it, so a win with the very last token leaves no
            // empty round behind, and the next cat goes on in an unfinished one. The floor of 1 HP
            // makes each hit use up at least one token, so the loop ends even if 0 was stored.
            if (fight.Rounds.IsEmpty() || fight.Rounds.Last().IsWon)
                fight.Rounds.Add({.Monster = Standing(), .Hp = std::max(battle.Monster->Hp, 1)});
            Round& round = fight.Rounds.Last();
            const int32_t hp = std::max(battle.Monster->Hp, 1), damage = std::min(tokens, hp);
            tokens -= damage;
            battle.Monster->Hp = hp - damage;
            // Stored before Win(), which replaces the 0 with the HP of the next monster.
            round.Hits.Add({place, damage, tokens, battle.Monster->Hp});
            if (hits > 0) damageOver += damage, ++hitsOver;
            if (battle.Monster->Hp < 1) Win(round);
        }
        battle.UserList[static_cast<int32_t>(place)]->TokenNum = 0;
    }
    for (const auto& member : battle.UserList) member->BeforeTokenNum = 0;
    battle.Monster->ViewHp = battle.Monster->Hp;

    // Win() has refilled the HP if the last hit fed a monster. Full HP is therefore logged as 0
    // left with result 1, and a monster that is merely hurt with its HP and result 2.
    const bool isFresh = battle.Monster->Hp == Standing()->MonsterHp;
    log.enemy_level_after = battle.CurrentLevel + 1;
    log.repel_num = battle.CurrentLevel + 1 - level;
    log.remain_hp_e = isFresh ? 0 : battle.Monster->Hp;
    log.result = isFresh ? 1 : 2;
    log.attack_num_over = damageOver;
    log.attack_cnt_over = hitsOver;
    ActionLog::Send_event_attack_raid(log, false);

    battle.IsEventEnd = battle.GetInvalidRemainTime(true) < 1;
    fight.IsEnd = battle.IsEventEnd;
    GoOn();
    EventItems::Keep();
    return fight;
}

void MonsterBattle::Win(Round& round) const {
    round.IsWon = true;
    const int32_t level = round.Monster->Level;
    ++m_Reached->CurrentLevel; // the records of the rewards include this win
    round.Prizes = Give(round.Monster->RewardTableId, From::Monster, level);
    // A negative table number means that this monster has no extra reward.
    if (round.Monster->AddRewardTableId >= 0) round.Extra = Give(round.Monster->AddRewardTableId, From::Extra, level);
    // CurrentLevel goes on counting, but the row stops at the last one. With 10 rows, the tenth
    // win makes CurrentLevel 10 and leaves CurrentDataLevel at 9, so level 10 comes again. This
    // must precede Standing() below, which reads CurrentDataLevel.
    m_Reached->CurrentDataLevel = std::min(m_Reached->CurrentLevel, m_Design->RewardDataList.Count() - 1);
    round.OfGauge = FillGauge(Gauge::Monsters, m_Reached->CurrentLevel);
    m_Reached->Monster->Hp = Standing()->MonsterHp;
}

// After an early attack, the mission keeps its remaining time.
void MonsterBattle::GoOn() const {
    int64_t& kept = m_Reached->AttackNow->KeepMissionFinishTime;
    if (kept != 0) {
        // Clears the kept time as well, since it would block the next purchase in MayAttackNow().
        // TodayCount isn't reset on this path, so the limit covers all purchases within one
        // mission.
        m_Reached->Mission->FinishTime = std::exchange(kept, 0);
        return;
    }
    m_Reached->BeginMission();
    m_Reached->AttackNow->TodayCount = 0;
    m_Reached->AttackUpRate = 0;
}

// --- For jewels

int32_t MonsterBattle::AttacksLeft() const {
    return std::max(m_Design->BaseData->MaxAttackNow - m_Reached->AttackNow->TodayCount, 0);
}

// An attack without any tokens isn't sold.
bool MonsterBattle::MayAttackNow() const {
    if (Strength() == Tokens{}) return false;
    // The mission must be completed, so a bought attack loses no tokens to the blow. A kept finish
    // time means that the last purchase hasn't been fought yet.
    return m_Reached->Mission->IsClear && m_Reached->AttackNow->KeepMissionFinishTime == 0 && AttacksLeft() > 0 &&
           !IsDue();
}

void MonsterBattle::AttackNow() const {
    auto& attack = *m_Reached->AttackNow;
    ++attack.Count;
    ++attack.TodayCount;
    // The real end is put aside before it is overwritten. Example: at time 4000 with the end at
    // 5000, 5000 is kept, FinishTime becomes 3999 and UntoldEnd 3998. GoOn() puts the 5000 back
    // after the fight.
    attack.KeepMissionFinishTime = m_Reached->Mission->FinishTime;
    m_Reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 1;
    attack.UntoldEnd = m_Reached->Mission->FinishTime - 1; // must match the time that the screen reports
    m_Reached->Set(Reached::FlagBit::HasPaid);
    Data::User::EventSaves& events = *Save().mEventSaves;
    if (m_Reached->Type == Define::Schedule::EVENTTYPE::COOPMONSTERBATTLE_NS)
        events.SetCoopMonsterBattleNSAttackNowUsed(true);
    else events.SetCoopMonsterBattleESAttackNowUsed(true);
    Save().SaveEventData();
}

// The stronger attack lasts until the next attack. If that is due already, it isn't sold any more.
bool MonsterBattle::MayRaiseAttack() const {
    // Both 0, as GoOn() leaves it, and 100 mean the usual attack. A design rate of 100 or less
    // offers nothing to sell.
    return !m_Reached->IsEventEnd && !IsDue() && m_Reached->AttackUpRate <= UsualAttack &&
           m_Design->BaseData->AttackUpRate > UsualAttack;
}

void MonsterBattle::RaiseAttack() const {
    m_Reached->AttackUpRate = m_Design->BaseData->AttackUpRate;
    m_Reached->Set(Reached::FlagBit::HasPaid);
    Save().SaveEventData();
}

// --- What counts through the whole event

Shared<MonsterBattle::Design::GaugeRewardDataModel> MonsterBattle::RowOf(Gauge gauge) const {
    if (m_Design->GaugeRewardList.IsAbsent()) return nullptr;
    const auto* row =
        m_Design->GaugeRewardList.Find([&](const auto& entry) { return entry->Type == static_cast<int32_t>(gauge); });
    return row ? *row : nullptr;
}

MonsterBattle::Progress MonsterBattle::Of(Gauge gauge) const {
    const auto row = RowOf(gauge);
    const auto current = m_Reached->GetCurrentGaugeRewardData(static_cast<int32_t>(gauge));
    const int32_t needed = row ? row->Num : 0;
    // No current entry counts as a full gauge. Progress is capped, so 7 of 5 is returned as 5 of
    // 5. Without a design row, Needed is 0.
    return {current ? std::min(current->GaugeProgress, needed) : needed, needed, !current};
}

List<WinEntry> MonsterBattle::FillGauge(Gauge gauge, int32_t reached) const {
    const auto row = RowOf(gauge);
    const auto current = m_Reached->GetCurrentGaugeRewardData(static_cast<int32_t>(gauge));
    // The argument is a total, not an increase. A total that isn't higher than the stored one is
    // ignored, so a repeated call neither logs nor pays twice.
    if (!row || !current || current->GaugeProgress >= reached) return List<WinEntry>::Empty();
    // Sent before the progress is overwritten, since the increase comes from the old value: going
    // from 3 to 5 stages logs 2. Win() reports monsters one by one, hence the fixed 1.
    ActionLog::Send_gauge_accumulates({.gauge_id = gauge,
                                       .get_num = gauge == Gauge::Monsters ? 1 : reached - current->GaugeProgress,
                                       .point_num = reached,
                                       .required_point_num = row->Num,
                                       .ev_id = m_Reached->GetActionLogEventID()},
                                      false);
    current->GaugeProgress = reached;
    current->IsClear = reached >= row->Num;
    if (!current->IsClear) return List<WinEntry>::Empty();
    return Give(row->RewardTableId, gauge == Gauge::Monsters ? From::MonsterGauge : From::StageGauge, reached);
}

std::optional<List<WinEntry>> MonsterBattle::CountStages() const {
    // The stored number is that of the next stage, so 6 means five stages won.
    const int32_t won = m_Reached->CurrentStageDispID - 1;
    const auto current = m_Reached->GetCurrentGaugeRewardData(static_cast<int32_t>(Gauge::Stages));
    if (!current || current->GaugeProgress >= won) return std::nullopt;
    const Data::UserData::Together together;
    const List<WinEntry> given = FillGauge(Gauge::Stages, won);
    // Progress that earns no reward has to be saved too.
    if (given.IsEmpty()) Save().SaveEventData();
    else EventItems::Keep();
    return given;
}

List<WinEntry> MonsterBattle::PrizesOf(int32_t table) const {
    List<WinEntry> prizes = List<WinEntry>::Empty();
    const auto* found = m_Design->RewardTableDataList.Find([&](const auto& row) { return row->TableID == table; });
    if (!found) return prizes;
    for (const EventItems::Prize& prize : EventItems::Of((*found)->EventRaidItemDataList))
        prizes.Add(EventItems::Look(prize));
    return prizes;
}

List<WinEntry> MonsterBattle::PrizesOf(Gauge gauge) const {
    const auto row = RowOf(gauge);
    return row ? PrizesOf(row->RewardTableId) : List<WinEntry>::Empty();
}

// For a gauge, EventItems::Give() gets the number of the gauge, 1 or 2, in place of the level,
// which then isn't used. Nothing is saved here: Attack() and CountStages() call EventItems::Keep()
// after the rewards.
List<WinEntry> MonsterBattle::Give(int32_t table, From from, int32_t level) const {
    const auto* found = m_Design->RewardTableDataList.Find([&](const auto& row) { return row->TableID == table; });
    if (!found) return List<WinEntry>::Empty();
    const bool isGauge = from == From::MonsterGauge || from == From::StageGauge;
    const GET_SPOT spot = isGauge               ? GET_SPOT::CoopMonsterBattleGaugeReward
                          : from == From::Extra ? GET_SPOT::CoopMonsterBattleAddReward
                                                : GET_SPOT::CoopMonsterBattleReward;
    const int64_t event = m_Reached->GetActionLogEventID();
    const int32_t gauge = from == From::StageGauge ? 2 : 1;
    const auto tell = [&](const WinEntry& item) {
        ActionLog::Send_receive_reward_raid({.item_id = item.ItemId,
                                             .get_num = item.Num,
                                             .stage_index = m_Reached->CurrentStageDispID,
                                             .e_level = Save().mPlayer->GetMaterQuestCurrentID(),
                                             .stage_type = Save().mActionLogSaves->mLastStageType,
                                             .ev_id = event,
                                             .attend = m_Reached->GetMissionDayNum(),
                                             .enemy_level = m_Reached->CurrentLevel,
                                             .type = from},
                                            false);
    };
    return EventItems::Give(EventItems::Of((*found)->EventRaidItemDataList), spot, event, isGauge ? gauge : level,
                            tell);
}
