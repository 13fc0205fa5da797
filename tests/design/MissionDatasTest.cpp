/*
 * Checks which missions a group offers, and that each mission takes its valid time from the group
 * it was added to.
 */
#include "design/missions/MissionDatas.h"

#include "FilledRecord.h"
#include "core/DateTimeUtil.h"
#include "engine/testing/GameTest.h"

namespace {

using MissionData = MissionDatas::MissionData;

struct MissionDatasTest : GameTest {};

TEST_F(MissionDatasTest, OfferValidMissionsOnce) {
    auto group = New<MissionDatas>();
    // The ids are out of order on purpose: the offered list keeps the order of adding, 2005003
    // before 2005002.
    for (const auto& [id, valid] : {std::pair(2005003, true), {2005001, false}, {2005002, true}}) {
        const auto mission = group->datas.Add(id, New<MissionData>());
        mission->id = id;
        mission->valid = valid;
    }
    List<int32_t> fresh, known = {2005001};
    group->Initialize(fresh);
    // The first call has used up the two valid missions, so nothing is added here, although this
    // list doesn't contain them.
    group->Initialize(known);
    EXPECT_EQ(fresh, List<int32_t>({2005003, 2005002}));
    EXPECT_EQ(known, List<int32_t>({2005001}));

    const Shared<MissionData> mission = group->datas[2005001];
    EXPECT_EQ(mission->GetMissionType(), MissionDatas::MissionType::Collaboration);
    const DateTime start = DateTimeUtil::UnixTimeStampToDateTime(1000),
                   end = DateTimeUtil::UnixTimeStampToDateTime(2000);
    // The start lies after the time asked for, yet the mission is valid: without an end, the start
    // isn't applied either. Once both are set, both belong to the range, and 2001 is the first
    // second outside.
    group->validtime_start = end;
    EXPECT_TRUE(mission->IsMissionValidTime(start)) << "without an end";
    group->validtime_start = start;
    group->validtime_end = end;
    EXPECT_TRUE(mission->IsMissionValidTime(start));
    EXPECT_TRUE(mission->IsMissionValidTime(end));
    EXPECT_FALSE(mission->IsMissionValidTime(DateTimeUtil::UnixTimeStampToDateTime(2001)));

    group = nullptr;
    EXPECT_TRUE(mission->IsMissionValidTime(start)) << "a mission may outlive its group";
}

TEST_F(MissionDatasTest, ComeThroughWhole) { ExpectToReturn<MissionDatas>(); }

} // namespace
