/*
 * Turns the player's actions on the boxes into changes of two stores: the inventory, which holds
 * the points, keys and magnifying glasses, and the event's save, which holds the order of the
 * boxes, their flags and the totals used. The rules are computed from both on every call, so
 * nothing here has to be refreshed. An action changes the stores first and then sends its
 * analytics records, which read the new state; the order of these calls therefore decides what the
 * records contain. Boxes of type 1 take their content from Dresses, the others from their row in
 * the design.
 */
#include "events/fashion/FashionChests.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/hooks/StageHooks.h"
#include "save/UserData.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;
using EventItems::Prize;

namespace {

// The ids as plain numbers, for comparison with the Id of a prize.
constexpr int32_t Key = static_cast<int32_t>(Define::Item::Id::FashionFortuneKey),
                  Loupe = static_cast<int32_t>(Define::Item::Id::FashionFortuneLoupe);

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

// The count after the use is computed from the count before it, so the caller must pass the count
// from before the deduction, whether or not that has been made yet.
void TellUse(Define::Item::Id item, int32_t num, int32_t before, USE_SPOT spot, int32_t source) {
    ActionLog::Send_item_uses({.item_id = item,
                               .use_num = num,
                               .num_before = before,
                               .num_after = before - num,
                               .source = spot,
                               .source_id1 = source,
                               .use_id = DateTimeUtil::NowSeconds()},
                              false);
}

} // namespace

// Dresses is declared before the two pointers in the class and is therefore initialised first,
// with copies, before the pointers are moved into the members. Moving the members up in the header
// would hand null pointers to Dresses.
FashionChests::FashionChests(Shared<EventFashionFortuneData> design,
                             Shared<Data::User::EventFashionFortuneSave> reached)
    : Dresses(design, reached), m_Design(std::move(design)), m_Reached(std::move(reached)) {
    // A saved order of another length than the design's list can't be used as indices, so
    // everything is arranged anew. This also resets which boxes are opened and peeked into, and
    // draws new clothes.
    if (m_Reached->RandomPositionRewardIndex.Count() != Count() || m_Reached->DressRewardIds.IsAbsent()) Arrange();
}

void FashionChests::Arrange() const {
    const Data::UserData::Together together;
    List<int32_t> order;
    for (int32_t chest = 0; chest < Count(); ++chest) order.Add(chest);
    // Shuffles by swapping each position, from the last, with a random one.
    for (int32_t i = Count() - 1; i > 0; --i) std::swap(order[i], order[StageHooks::PuzzleRandom(0, i + 1)]);
    // Sorting by grade leaves the shuffle to decide only the order within a grade. If boxes 0 to 2
    // have grade 1 and boxes 3 to 5 have grade 2, places 0 to 2 hold boxes 3 to 5 in some order,
    // and places 3 to 5 hold boxes 0 to 2.
    order.Sort([this](int32_t a, int32_t b) { return Row(a).Grade > Row(b).Grade; });
    m_Reached->RandomPositionRewardIndex = order;
    m_Reached->OpenedRewardIndex = List<bool>::OfSize(Count());
    m_Reached->ExposedRewardIndex = List<bool>::OfSize(Count());
    // Comes after the flags are reset, since the records that the draw sends contain the number of
    // opened boxes.
    Dresses.Draw();
    EventItems::Keep();
}

// --- Content

int32_t FashionChests::At(int32_t place) const { return m_Reached->RandomPositionRewardIndex[place]; }
bool FashionChests::IsOpened(int32_t chest) const { return m_Reached->OpenedRewardIndex[chest]; }
bool FashionChests::IsPeeked(int32_t chest) const { return m_Reached->ExposedRewardIndex[chest]; }
// Without any key the open grade is 1, so the boxes of grade 1 are available from the start.
bool FashionChests::IsUnlocked(int32_t chest) const { return OpenGrade() >= Row(chest).Grade; }
int32_t FashionChests::Points() const { return Items().FashionFortunePoint(); }
int32_t FashionChests::Loupes() const { return Items().FashionFortuneLoupe(); }
// Every counted key opens one more grade: after 2 keys, grades 1 to 3 are open. The result isn't
// limited to the grades that exist.
int32_t FashionChests::OpenGrade() const { return m_Reached->TotalUseKeyCount + 1; }
// Counting a key doesn't take it from the inventory. The save remembers how many were counted, and
// a difference means that some are still waiting for UseKeys.
bool FashionChests::HasNewKeys() const { return Items().FashionFortuneKey() != m_Reached->TotalUseKeyCount; }

int32_t FashionChests::OpenedCount() const { return m_Reached->OpenedCount(); }

bool FashionChests::HasSecrets() const {
    for (int32_t chest = 0; chest < Count(); ++chest)
        if (!IsOpened(chest) && !IsPeeked(chest)) return true;
    return false;
}

Prize FashionChests::PrizeOf(int32_t chest) const {
    // The row's own item isn't used directly here, because the clothes are drawn for each player.
    // Dresses falls back on the design's item if none could be drawn.
    if (Row(chest).Type == 1) return Dresses.PrizeOf(Row(chest).Grade);
    return {Row(chest).ItemID, Row(chest).ItemNum};
}

// Grades with clothes use the colours in turn. The others get a colour that their neighbours don't have.
List<int32_t> FashionChests::ColorsOfGrades() const {
    constexpr int32_t Colors = 3;
    // The boxes are sorted from the highest grade, so the first place tells how many grades there
    // are.
    const int32_t grades = Count() > 0 ? Row(At(0)).Grade : 0;
    // -1 marks a grade that has no colour yet. With 5 grades and clothes in grades 2 and 4, the
    // next loop gives -1, 0, -1, 1, -1, and the last one completes this to 1, 0, 2, 1, 2.
    List<int32_t> colors = List<int32_t>::OfSize(grades, -1);
    const List<int32_t> dressed = Dresses.Grades();
    for (int32_t i = 0; i < dressed.Count(); ++i) colors[dressed[i] - 1] = i % Colors;
    const auto of = [&](int32_t i) { return i >= 0 && i < grades ? colors[i] : -1; };
    int32_t color = 0;
    for (int32_t i = 0; i < grades; ++i) {
        if (colors[i] >= 0) continue;
        // If grade 2 has clothes, it is the first such grade and has colour 0, so grade 1 gets 1.
        // Otherwise grade 1 gets 0. The loop for the middle grades always ends, since two
        // neighbours can't exclude all three colours.
        if (i == 0) color = of(1) >= 0;
        else if (i == grades - 1) color = (of(i - 1) + 1) % Colors;
        else
            while (color == of(i - 1) || color == of(i + 1)) color = (color + 1) % Colors;
        // Stored at once, because the next grade compares itself with this one.
        colors[i] = color;
    }
    return colors;
}

List<int32_t> FashionChests::Closed() const {
    List<int32_t> closed;
    // The places run from the highest grade to the lowest, so going backwards gives the lowest
    // first. CanOpenRest and OpenRest depend on this order.
    for (int32_t place = Count() - 1; place >= 0; --place)
        if (!IsOpened(At(place))) closed.Add(At(place));
    return closed;
}

// --- The player's actions

void FashionChests::Pay(int32_t chest) const {
    // There is no check of the balance here: callers must have asked CanPay.
    const int32_t cost = Row(chest).Cost;
    Items().SetFashionFortunePoint(Points() - cost);
    m_Reached->TotalUseFortunePointCount += cost;
    m_Reached->OpenedRewardIndex[chest] = true;
}

// The caller must have checked that the box is unlocked, closed and affordable.
List<WinEntry> FashionChests::Open(int32_t chest) const {
    const Data::UserData::Together together;
    const Prize prize = PrizeOf(chest);
    Pay(chest);
    // Sent after Pay, so that the number of opened boxes includes this one and the points are
    // those that remain.
    TellOpened(chest, prize, How::ByTap);
    const List<WinEntry> won =
        EventItems::Give({prize}, GET_SPOT::FashionFortuneReward, m_Reached->GetActionLogEventID(), chest);
    // Take updates the offers of the grades whose boxes are still closed. It must follow Pay,
    // which marks this box as opened; otherwise this grade could become changeable again.
    if (Row(chest).Type == 1) Dresses.Take(Row(chest).Grade);
    if (prize.Id == Loupe) TellLoupe(chest, 0);
    TellPaid(chest);
    EventItems::Keep();
    return won;
}

void FashionChests::Peek(int32_t chest) const {
    const Data::UserData::Together together;
    // Kept for the record below, which is sent after the deduction. The caller must make sure that
    // there is at least one magnifying glass.
    const int32_t before = Loupes();
    m_Reached->ExposedRewardIndex[chest] = true;
    Items().SetFashionFortuneLoupe(before - 1);
    ++m_Reached->TotalUseLoupeCount;
    ActionLog::Send_use_glass_fashion({.box_id = chest,
                                       .ev_id = m_Reached->GetActionLogEventID(),
                                       .grade_num = Row(chest).Grade,
                                       .grade_num_total = OpenGrade(),
                                       .open_num_total = OpenedCount(),
                                       .item_id = Row(chest).ItemID},
                                      false);
    TellUse(Define::Item::Id::FashionFortuneLoupe, 1, before, USE_SPOT::FashionFortuneChestExposed, chest);
    EventItems::Keep();
}

void FashionChests::DropLoupes() const {
    const Data::UserData::Together together;
    // Sends one record for each magnifying glass, with the falling count: for 3 of them, the
    // records go from 3 to 2, from 2 to 1 and from 1 to 0. The inventory itself is cleared after
    // the loop.
    for (int32_t left = Loupes(); left > 0; --left) {
        TellUse(Define::Item::Id::FashionFortuneLoupe, 1, left, USE_SPOT::FashionFortuneLoupeNoUseAndRemove,
                m_Reached->GetActionLogEventID());
        ++m_Reached->TotalUseLoupeCount;
    }
    Items().SetFashionFortuneLoupe(0);
    EventItems::Keep();
}

void FashionChests::UseKeys() const {
    // Takes over the whole count, so several new keys open several grades in one step. It precedes
    // the record, which contains the new open grade.
    m_Reached->TotalUseKeyCount = Items().FashionFortuneKey();
    TellUnlocked();
    EventItems::Keep();
}

void FashionChests::AddLoupe() const {
    const int32_t before = Loupes();
    // The item and its record share this one time.
    const int64_t now = DateTimeUtil::NowSeconds();
    Items().AddItem(Loupe, 1, now);
    TellLoupe(0, 2);
    ActionLog::Send_item_gets({.ItemId = Loupe,
                               .Num = 1,
                               .NumBefore = before,
                               .NumAfter = before + 1,
                               .Source = GET_SPOT::FashionFortuneLoupeBuy,
                               .GetId = now,
                               .SourceId1 = m_Reached->GetActionLogEventID()});
}

// --- The end of the event

bool FashionChests::IsHonorDue() const { return !m_Reached->GotHonorItem && Count() > 0 && OpenedCount() == Count(); }

// To be called only if IsHonorDue returned true, since the flag isn't checked again here.
List<WinEntry> FashionChests::TakeHonor() const {
    const Data::UserData::Together together;
    const int32_t event = m_Reached->GetActionLogEventID(), honor = m_Design->BaseData->HonorItemId;
    const List<WinEntry> won = EventItems::Give({{honor, 1}}, GET_SPOT::FashionFortunCompleteReward, event);
    ActionLog::SendGetItemInfos();
    ActionLog::Send_receive_reward_fashion({.item_id = honor,
                                            .get_num = 1,
                                            .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                            .ev_id = event,
                                            .type = 3,
                                            .grade_num_total = OpenGrade(),
                                            .open_num_total = Count(),
                                            .glass_type = 2,
                                            .point_num = Points(),
                                            .auto_type = 2},
                                           false);
    // Makes IsHonorDue and CanOpenRest false from now on.
    m_Reached->GotHonorItem = true;
    // The record above contains the remaining points, so they are cleared only after it.
    Items().SetFashionFortunePoint(0);
    EventItems::Keep();
    return won;
}

bool FashionChests::CanOpenRest() const {
    const List<int32_t> closed = Closed();
    // Looking at the first closed box is enough, because OpenRest stops at the first one that is
    // too expensive. Locked grades aren't excluded.
    return !m_Reached->GotHonorItem && !closed.IsEmpty() && CanPay(closed.First());
}

bool FashionChests::CanOpenMore() const { return m_Reached->GetInvalidRemainTime() > 0 || CanOpenRest(); }

// Opens boxes with the remaining points. Keys and magnifying glasses are only counted, since it is too late to use
// them. A key must be counted before the record of its box is sent.
List<WinEntry> FashionChests::OpenRest() const {
    const Data::UserData::Together together;
    List<WinEntry> all;
    for (const int32_t chest : Closed()) {
        // Ends the loop instead of looking for a cheaper box: with 100 points and costs of 40, 70
        // and 30, only the first box is opened and 60 points remain.
        if (!CanPay(chest)) break;
        const Prize prize = PrizeOf(chest);
        Pay(chest);
        const List<WinEntry> won =
            EventItems::Give({prize}, GET_SPOT::FashionFortuneFinishExchange, m_Reached->GetActionLogEventID(), chest);
        for (const WinEntry& item : won) EventItems::Merge(all, item);
        if (prize.Id == Key) m_Reached->TotalUseKeyCount = Items().FashionFortuneKey();
        TellOpened(chest, prize, How::AtEnd);
        if (prize.Id == Key) TellUnlocked();
        if (prize.Id == Loupe) {
            // Give has just added the magnifying glasses to the inventory. They are taken out
            // again and counted as used, so that the screen doesn't ask the player to peek with
            // them.
            Items().SetFashionFortuneLoupe(Loupes() - prize.Num);
            m_Reached->TotalUseLoupeCount += prize.Num;
            TellLoupe(chest, 1);
        }
        TellPaid(chest);
    }
    // The loop doesn't call Dresses.Take for boxes with clothes; this ends the offers of all
    // grades together.
    Dresses.Close();
    EventItems::Keep();
    return all;
}

// --- Analytics

void FashionChests::TellOpened(int32_t chest, const Prize& prize, How how) const {
    // The type is 2 for clothes and 1 for other content, while TakeHonor sends 3. The totals are
    // read now, so Pay must have run.
    ActionLog::Send_receive_reward_fashion({.item_id = prize.Id,
                                            .get_num = prize.Num,
                                            .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                            .ev_id = m_Reached->GetActionLogEventID(),
                                            .box_id = chest,
                                            .type = Row(chest).Type == 1 ? 2 : 1,
                                            .grade_num = Row(chest).Grade,
                                            .grade_num_total = OpenGrade(),
                                            .open_num_total = OpenedCount(),
                                            .glass_type = IsPeeked(chest),
                                            .use_num = Row(chest).Cost,
                                            .point_num = Points(),
                                            .auto_type = how == How::AtEnd},
                                           false);
}

// Sends the record of the payment, which must follow those of the box's content.
void FashionChests::TellPaid(int32_t chest) const {
    ActionLog::SendGetItemInfos();
    const int32_t cost = Row(chest).Cost;
    // Pay has already deducted the cost, so it is added again to get the count before the payment.
    TellUse(Define::Item::Id::FashionFortunePoint, cost, Points() + cost, USE_SPOT::FashionFortuneChestOpen, chest);
}

void FashionChests::TellUnlocked() const {
    ActionLog::Send_unlock_grade_fashion(
        {.unlock_grade_num = OpenGrade(), .ev_id = m_Reached->GetActionLogEventID(), .open_num_total = OpenedCount()},
        false);
}

// The type tells where the magnifying glass came from: 0 for a box opened by the player, 1 for a
// box opened by OpenRest, 2 for a purchase, which has no box and passes 0 for it.
void FashionChests::TellLoupe(int32_t chest, int32_t type) const {
    ActionLog::Send_get_glass_fashion({.ev_id = m_Reached->GetActionLogEventID(),
                                       .grade_num_total = OpenGrade(),
                                       .open_num_total = OpenedCount(),
                                       .box_id = chest,
                                       .type = type},
                                      false);
}
