/*
 * Draws clothes at random by weight and keeps two pieces for a grade: the current one, which its
 * box contains, and an offered one that can replace it until a time limit. SetDressReward makes
 * the offer the current piece and then draws the next offer through SetChangeDressReward. All
 * state is in dictionaries of the event's save, keyed by grade, where an item of 0 means none. A
 * flag for each grade tells whether changes are still allowed; CanRedraw compares the clothes that
 * the player lacks with the grades that are still to be received.
 */
#include "events/fashion/FashionDresses.h"

#include "analytics/EventLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/items/Item.h"

#include <limits>

namespace {

// In seconds, like the times that they are combined with.
constexpr int64_t Hour = 3600, Day = 24 * Hour;

bool Owns(int32_t dress) { return Data::UserData::Instance()->mItem->HasDressUpItem(dress); }

// Returns the day of the event for the analytics.
int32_t Attendance(const Data::User::EventFashionFortuneSave& reached) {
    constexpr int64_t Period = 9 * Hour;
    const int64_t until = FashionDresses::GetDressChangeNearestTime(DateTimeUtil::NowSeconds());
    return static_cast<int32_t>((until - reached.ValidAt) / Period);
}

} // namespace

FashionDresses::FashionDresses(Shared<EventFashionFortuneData> design,
                               Shared<Data::User::EventFashionFortuneSave> reached)
    : m_Design(std::move(design)), m_Reached(std::move(reached)) {}

void FashionDresses::Draw() const {
    for (auto* none : {&m_Reached->DressRewardIds, &m_Reached->DressChangeRewardIds, &m_Reached->DressRedrawCount})
        *none = Dict<int32_t, int32_t>::Empty();
    m_Reached->DressChangeTimeLimits = Dict<int32_t, int64_t>::Empty();
    // With no entry for a grade, SetChangeDressReward treats it as changeable, so the draws below
    // can already make offers. The flags are entered after them.
    m_Reached->DressRedrawFlg = Dict<int32_t, bool>::Empty();
    const List<int32_t> grades = Grades();
    // A piece that one grade holds or offers is excluded for the others, so the highest grade
    // chooses first and grade 1 gets what is left.
    for (int32_t i = grades.Count() - 1; i >= 0; --i) {
        m_Reached->DressRewardIds.Put(grades[i], 0);
        m_Reached->DressRedrawCount.Put(grades[i], 0);
        SetDressReward(grades[i]);
    }
    for (const int32_t grade : grades) m_Reached->DressRedrawFlg.Put(grade, CanRedraw(grade));
}

int32_t FashionDresses::DrawDressReward(int32_t grade, bool isFirstDraw) const {
    // A piece is out if any grade contains or offers it, or if the player owns it. Thus no two
    // boxes can hold the same clothes.
    const auto isTaken = [&](int32_t dress) {
        for (const auto* held : {&m_Reached->DressRewardIds, &m_Reached->DressChangeRewardIds})
            for (const auto& [of, item] : *held)
                if (item == dress) return true;
        return Owns(dress);
    };
    List<const EventFashionFortuneData::FashionDataModel*> candidates;
    int32_t weights = 0;
    for (const auto& dress : m_Design->FashionDataList) {
        // 0 means that the piece fits every grade. With FirstGrade 5 and NextGrade 0, a piece can
        // come up only in grade 5 in a first draw, and in any grade later.
        const int32_t only = isFirstDraw && dress->FirstGrade != 0 ? dress->FirstGrade : dress->NextGrade;
        if ((only != 0 && only != grade) || isTaken(dress->ItemID)) continue;
        candidates.Add(dress.Get());
        weights += std::max(dress->Weight, 0);
    }
    // No piece is left, or those that are left have no weight. The callers take 0 as no clothes.
    if (weights < 1) return 0;
    // Subtracts the weights in turn until the number falls below 0. With weights 3, 5 and 2, a
    // draw of 4 becomes 1 and then -4, which selects the second piece. A piece with weight 0 is
    // never selected.
    int32_t draw = Random::Range(0, weights);
    for (const auto* dress : candidates)
        if ((draw -= std::max(dress->Weight, 0)) < 0) return dress->ItemID;
    return 0;
}

void FashionDresses::SetDressReward(int32_t grade) const {
    m_Reached->DressRedrawCount.Put(grade, DrawCount(grade) + 1);
    // A standing offer is taken over as it is, so the player gets the piece that was shown. Its
    // time limit isn't checked here.
    int32_t dress = OfferOf(grade).ItemId;
    if (dress < 1) dress = DrawDressReward(grade, true);
    // The first attempt excludes pieces whose FirstGrade is another grade. This one goes by
    // NextGrade alone and may still find one of them.
    if (dress < 1) dress = DrawDressReward(grade, false);
    // Must be stored before the next offer is drawn, which would otherwise be able to pick the
    // same piece. The piece that was replaced is free again from here on, and any grade may offer
    // it.
    m_Reached->DressRewardIds.Put(grade, dress);
    SetChangeDressReward(grade);
}

void FashionDresses::SetChangeDressReward(int32_t grade) const {
    const bool* isChangeable = m_Reached->DressRedrawFlg.Find(grade);
    Offer offer;
    // The flag alone isn't enough, since the player may have got clothes elsewhere after it was
    // set.
    if ((!isChangeable || *isChangeable) && CanRedraw(grade)) {
        // The old offer is still in the save during this draw and counts as taken, so a renewal
        // doesn't offer the same piece twice in a row.
        offer.ItemId = DrawDressReward(grade, false);
        offer.Until = GetDressChangeNearestTime(DateTimeUtil::NowSeconds());
    }
    // Without a new offer this stores 0, which removes the old one.
    m_Reached->DressChangeRewardIds.Put(grade, offer.ItemId);
    m_Reached->DressChangeTimeLimits.Put(grade, offer.Until);

    const EventItems::Prize now = PrizeOf(grade);
    // If the grade has no clothes, its prize is the design's replacement, and the record names no
    // next item.
    const bool isDrawn = m_Reached->DressRewardIds.Get(grade) > 0;
    ActionLog::Send_setting_reward_fashion({.item_id = now.Id,
                                            .item_num = now.Num,
                                            .ev_id = m_Reached->GetActionLogEventID(),
                                            .item_id_next = isDrawn ? offer.ItemId : 0,
                                            .item_num_next = isDrawn ? 1 : 0,
                                            .grade_num = grade,
                                            .grade_num_total = m_Reached->TotalUseKeyCount + 1,
                                            .open_num_total = m_Reached->OpenedCount(),
                                            .set_num = DrawCount(grade),
                                            .attend = Attendance(*m_Reached),
                                            .no_possession_num = GetUnownedDressRewardCount(grade)},
                                           false);
}

// Doesn't look at the time limits; the caller decides when the offers have ended.
void FashionDresses::RenewOffers() const {
    for (const int32_t grade : Grades())
        if (m_Reached->DressRedrawFlg.Get(grade)) SetChangeDressReward(grade);
}

void FashionDresses::Take(int32_t grade) const {
    // Must come before the loop below, in which CanRedraw uses this number.
    ++m_Reached->TotalGetDressReward;
    m_Reached->DressRedrawFlg.Put(grade, false);
    m_Reached->DressChangeRewardIds.Put(grade, 0);
    // A limit that is never reached, as there is nothing left to renew in this grade.
    m_Reached->DressChangeTimeLimits.Put(grade, std::numeric_limits<int64_t>::max());
    // One grade fewer needs clothes, so the condition of CanRedraw has changed for the others.
    // Their flags can go either way, also from false back to true. Opened boxes are left out, so
    // theirs stay false.
    for (const auto& [other, box] : m_Design->DressRewardIndex)
        if (!m_Reached->OpenedRewardIndex[box]) m_Reached->DressRedrawFlg.Put(other, CanRedraw(other));
}

void FashionDresses::Close() const {
    // The offered pieces stay in the save, but without the flag RenewOffers skips them and
    // IsChangeable returns false.
    for (const int32_t grade : Grades()) m_Reached->DressRedrawFlg.Put(grade, false);
}

List<int32_t> FashionDresses::Grades() const {
    List<int32_t> grades;
    for (const auto& [grade, box] : m_Design->DressRewardIndex) grades.Add(grade);
    // The position in this list is also the number of the slot on the screen, so the order must be
    // fixed.
    grades.Sort();
    return grades;
}

// If the player has all clothes, returns the replacement that the design names.
EventItems::Prize FashionDresses::PrizeOf(int32_t grade) const {
    if (const int32_t dress = m_Reached->DressRewardIds.Get(grade); dress > 0) return {dress, 1};
    const int32_t* box = m_Design->DressRewardIndex.Find(grade);
    if (!box) return {};
    return {m_Design->RewardDataList[*box]->ItemID, m_Design->RewardDataList[*box]->ItemNum};
}

FashionDresses::Offer FashionDresses::OfferOf(int32_t grade) const {
    return {m_Reached->DressChangeRewardIds.Get(grade), m_Reached->DressChangeTimeLimits.Get(grade)};
}

// False if the player has got other clothes elsewhere since the draw, so that nothing is left to offer.
bool FashionDresses::IsChangeable(int32_t grade) const {
    return m_Reached->DressRedrawFlg.Get(grade) && CanRedraw(grade);
}

int32_t FashionDresses::DrawCount(int32_t grade) const { return m_Reached->DressRedrawCount.Get(grade); }

bool FashionDresses::CanRedraw(int32_t grade) const {
    // Requires more than two pieces for each grade still to be received, one to hold and one to
    // offer. With 4 grades and 1 received, the limit is 2 * 3 = 6, so at least 7 unowned pieces
    // are needed.
    return GetUnownedDressRewardCount(grade) >
           2 * (m_Design->DressRewardIndex.Count() - m_Reached->TotalGetDressReward);
}

int32_t FashionDresses::GetUnownedDressRewardCount(int32_t grade) const {
    int32_t count = 0;
    for (const auto& dress : m_Design->FashionDataList)
        count += (dress->NextGrade == 0 || dress->NextGrade == grade) && !Owns(dress->ItemID);
    return count;
}

int64_t FashionDresses::GetDressChangeNearestTime(int64_t now) {
    constexpr int64_t Japan = 9 * Hour, Ends[] = {11 * Hour, 23 * Hour};
    // Shifts the time by Japan's nine hours, so that the remainder of a day is the time of day
    // there.
    const int64_t there = now + Japan, midnight = there - there % Day;
    int64_t nearest = std::numeric_limits<int64_t>::max();
    // An end that has been reached counts for the next day, so the result is always later than
    // now. At 10:00 in Japan it is 11:00, at exactly 11:00 it is 23:00, and at 23:30 it is 11:00
    // of the next day.
    for (const int64_t end : Ends) nearest = std::min(nearest, midnight + end + (there >= midnight + end ? Day : 0));
    return nearest - Japan;
}

void FashionDresses::TellDialog(int32_t grade, bool isChanged) const {
    const EventItems::Prize now = PrizeOf(grade);
    const bool isDrawn = m_Reached->DressRewardIds.Get(grade) > 0;
    const int32_t box = m_Design->DressRewardIndex.Get(grade);
    ActionLog::Send_change_reward_dialog_fashion({.item_id_current = now.Id,
                                                  .item_num_current = now.Num,
                                                  .ev_id = m_Reached->GetActionLogEventID(),
                                                  .item_id_next = isDrawn ? OfferOf(grade).ItemId : 0,
                                                  .item_num_next = isDrawn ? 1 : 0,
                                                  .grade_num = grade,
                                                  .grade_num_total = m_Reached->TotalUseKeyCount + 1,
                                                  .open_num_total = m_Reached->OpenedCount(),
                                                  .attend = Attendance(*m_Reached),
                                                  .box_id = box,
                                                  .glass_type = m_Reached->ExposedRewardIndex[box],
                                                  .result = isChanged});
}
