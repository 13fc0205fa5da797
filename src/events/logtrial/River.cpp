/*
 * Keeps the state of the river game in the event's save and changes it by one jump at a time. Lay
 * must have drawn the logs before Jump is called, because Jump reads the chosen log without
 * checking its place. A jump pays a point, then moves the cat or removes the log, and ends in Tell
 * or, on the far bank, in Cross. Cross gives the reward and empties the river, so that the next
 * Lay draws the following level.
 */
#include "events/logtrial/River.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/events/EventLogTrialData.h"
#include "engine/values/Random.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

using Data::User::EventLogTrialSave;

namespace {

// These numbers are written to the save, so changing their order would change the meaning of
// rivers already drawn.
enum Log : int32_t { None, Holds, Sinks };

// The rows that have a log if a line has one, two or three.
constexpr bool Patterns[River::Rows][River::Rows] = {{false, true, false}, {true, false, true}, {true, true, true}};

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

// Starting at a random place, the first "holding" logs are stable.
Shared<EventLogTrialSave::LogStatus> Draw(int32_t logs, int32_t holding) {
    // With logs = 2, holding = 1 and first = 1, the rows are visited as 1, 2, 0. Row 1 has no log
    // in this pattern and uses up nothing, row 2 holds and row 0 sinks.
    const int32_t num = std::clamp(logs, 1, River::Rows), first = Random::Range(0, num);
    const auto line = New<EventLogTrialSave::LogStatus>();
    for (int32_t row = 0; row < River::Rows; ++row) line->Status.Add(None);
    for (int32_t i = 0; i < River::Rows; ++i) {
        const int32_t row = (first + i) % River::Rows;
        if (Patterns[num - 1][row]) line->Status[row] = holding-- > 0 ? Holds : Sinks;
    }
    return line;
}

} // namespace

River::River(Shared<EventLogTrialData> design, Shared<EventLogTrialSave> save)
    : m_Design(std::move(design)), m_Save(std::move(save)) {}

// With 5 stages, a CurrentLevel of 7 gives 2. The lower limit of 1 avoids a division by zero when
// there are no stages.
int32_t River::Level() const { return m_Save->CurrentLevel % std::max(m_Design->StageDataList.Count(), 1); }

void River::Lay() {
    // On the near bank the cat is in the middle row, whatever row it crossed from last time.
    if (m_Save->MewkinLinePosition == 0) m_Save->MewkinRowPosition = 1;
    if (m_Save->LogStatusList.Count() == Lines) return;
    m_Save->LogStatusList = {};
    for (const auto& line : m_Design->StageDataList[Level()]->LogDataList)
        m_Save->LogStatusList.Add(Draw(line->MaxNum, line->Num));
}

// Places outside the river have no log, and neither has any place while the list is empty, as it
// is between Cross and Lay.
bool River::HasLog(int32_t line, int32_t row) const {
    const auto& lines = m_Save->LogStatusList;
    return line >= 0 && line < lines.Count() && row >= 0 && row < lines[line]->Status.Count() &&
           lines[line]->Status[row] != None;
}

int32_t River::GaugeSize() const {
    const auto& sizes = m_Design->GaugeDataList;
    // Gauge levels past the end of the table keep its last size.
    return sizes.IsEmpty() ? 0 : sizes[std::clamp(m_Save->GaugeLevel, 0, sizes.Count() - 1)]->Size;
}

River::Leap River::Jump(int32_t row) {
    const Data::UserData::Together together;
    const int32_t line = m_Save->MewkinLinePosition, points = Items().LogTrialPoint();
    Items().SetLogTrialPoint(points - 1);
    ++m_Save->UsePointTotal;
    ActionLog::Send_item_uses({.item_id = Define::Item::Id::LogTrialPoint,
                               .use_num = 1,
                               .num_before = points,
                               .num_after = points - 1,
                               .source = Define::ActionLog::USE_SPOT::LogTrial,
                               .source_id1 = m_Save->ScheduleId,
                               .use_id = DateTimeUtil::NowSeconds()},
                              false);
    // A reference into the save: setting it to None below removes the log for good.
    int32_t& log = m_Save->LogStatusList[line]->Status[row];
    Leap leap{log == Holds ? line + 1 < Lines ? End::Held : End::Crossed : End::Sank};
    if (leap.How == End::Sank) {
        log = None;
    } else {
        m_Save->MewkinLinePosition = line + 1;
        m_Save->MewkinRowPosition = row;
    }
    // Cross sends its own entries, one for each item of the prize.
    if (leap.How == End::Crossed) leap.Prize = Cross();
    else Tell(line + 1, leap.How);
    EventItems::Keep();
    return leap;
}

// Creates a new river afterwards.
List<WinEntry> River::Cross() {
    const auto& rewards = m_Design->RewardTableDataList;
    const int32_t level = Level();
    List<WinEntry> prize;
    // The table is read with the repeated level, while the logs get the full count. A level
    // without an entry in the table gives no prize.
    if (level < rewards.Count())
        prize = EventItems::Give(EventItems::Of(rewards[level]->ItemDataList), Define::ActionLog::GET_SPOT::LogTrial,
                                 m_Save->ScheduleId, m_Save->CurrentLevel + 1);
    for (const WinEntry& item : prize) Tell(Lines, End::Crossed, item);
    m_Save->MewkinLinePosition = 0;
    m_Save->LogStatusList = {};
    ++m_Save->CurrentLevel;
    return prize;
}

// Reads the level, points and total from the save, so it has to run after the point is paid and
// before Cross raises CurrentLevel.
void River::Tell(int32_t step, End how, const WinEntry& prize) const {
    ActionLog::Send_use_point_river({.attend_id = m_Save->ScheduleId,
                                     .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                     .cycle_num = m_Save->CurrentLevel + 1,
                                     .step_num = step,
                                     .result = how,
                                     .reward_item = prize.ItemId,
                                     .item_num = prize.Num,
                                     .use_point_num = 1,
                                     .point_num = Items().LogTrialPoint(),
                                     .use_point_num_total = m_Save->UsePointTotal},
                                    false);
}
