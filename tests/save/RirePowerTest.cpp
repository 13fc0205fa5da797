/*
 * Feeds a small design table and a list of friends into RirePower and checks the points, gains and
 * ranks that come out. UpdateRirePowerPointDic reads both anew, so a test changes one of them,
 * updates, and compares the result with that of the update before. Points therefore depend on the
 * order of the steps within a test.
 */
#include "save/puzzle/RirePower.h"

#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "save/SectionFile.h"
#include "social/FriendManager.h"

namespace Data::User {
namespace {

using CalcType = RirePower::CalcType;

struct SavedRirePowerTest : GameTest {
    SavedRirePowerTest() {
        GetTables().RirePowerMasterData = Design;
        SetFriends(3);
        for (const int32_t exp : {0, 100, 300}) {
            auto& ranks = Design->MasterRankTable->RankTableDataList;
            const auto rank = ranks.Add(New<RirePowerData::RankTable::RankTableData>());
            // The row is already in the list, so the count gives the ranks 1, 2 and 3 for 0, 100
            // and 300 points.
            rank->rank = ranks.Count();
            rank->exp = exp;
        }
        const auto later =
            Design->MasterRankTable->RankTableDataList.Add(New<RirePowerData::RankTable::RankTableData>());
        later->rank = 4;
        // Rank 4 belongs to a later release than the running one, so it must not be reached.
        later->release_version = Define::Common::Ver + 1;
        Design->Initialize();
        SetPointsForAFriend(10);
    }
    static void SetFriends(int count) {
        auto& friends = FriendManager::Instance()->FriendInfoDataDic;
        friends.Clear();
        for (int i = 0; i < count; ++i) friends.Add(ToText(i), New<FriendInfoData>())->IsFriend = true;
    }
    // Replaces the whole table by one row, which leaves friends as the sole source of points. It
    // works after Initialize too, as the tests change the points between updates.
    void SetPointsForAFriend(int32_t points) {
        const auto row = New<RirePowerData::CalcTable::CalcTableData>();
        row->master_id = static_cast<int32_t>(CalcType::FriendNum);
        row->add_coefficient = points;
        Design->MasterCalcTable->CalcTableDataList = {row};
    }
    // Returns the previous and the current points, and the gained units and points.
    std::array<int32_t, 4> Update(CalcType kind = CalcType::FriendNum) {
        Mine.UpdateRirePowerPointDic(kind);
        // Reads the entry for friends whatever kind was updated, so an update of another kind must
        // show no change here.
        const RirePower::RirePowerPoint& point = *Mine.RirePowerPointDic[CalcType::FriendNum];
        return {point.BeforePoint, point.CurrentPoint, point.GetNum, point.GetPoint};
    }

    // GetTables shares this object, so a change made here is what Mine reads at its next update.
    const Shared<RirePowerData> Design = New<RirePowerData>();
    RirePower Mine;
};

TEST_F(SavedRirePowerTest, CountsWhatIsNew) {
    using Points = std::array<int32_t, 4>;
    EXPECT_EQ(Update(CalcType::DressNum), (Points{0, 0, 0, 0}));
    EXPECT_EQ(Update(), (Points{0, 30, 3, 30}));
    EXPECT_EQ(Update(CalcType::Max), (Points{30, 30, 0, 0}));
    SetPointsForAFriend(5);
    // Three friends are now worth 15 points instead of 30. The gained units follow the points, -15
    // / 5 = -3, although no friend was lost.
    EXPECT_EQ(Update(), (Points{30, 15, -3, -15}));
    FriendManager::DeleteInstance();
    EXPECT_EQ(Update(), (Points{30, 15, -3, -15})) << "not known now";
    EXPECT_EQ(Mine.GetCalcConditionNum(CalcType::FriendNum), 0);
    SetFriends(12);
    Update();
    // Twelve friends at 5 points gave 60. Nine would give 45, but the points already reached stay.
    SetFriends(9);
    EXPECT_EQ(Update(), (Points{60, 60, 0, 0})) << "lost friends";
    Design->MasterCalcTable->CalcTableDataList.Clear();
    EXPECT_EQ(Update(), (Points{60, 0, 0, 0}));
}

TEST_F(SavedRirePowerTest, RanksThePoints) {
    // At 10 points a friend, 9 friends have 90 points and miss rank 2, while 10 reach it with
    // exactly 100. The numbers rise because fewer friends would not lower the points. The update
    // before the last one had 290 points, hence the previous rank 2.
    for (const auto& [friends, rank] : {std::pair(0, 1), {9, 1}, {10, 2}, {29, 2}, {30, 3}}) {
        SetFriends(friends);
        Update();
        EXPECT_EQ(Mine.CurrentRank(), rank) << friends;
    }
    EXPECT_EQ(Mine.BeforeRank(), 2);
}

TEST_F(SavedRirePowerTest, HasAllKindsAfterReading) {
    // One kind is written and eight come back. An added entry must also carry its own kind, as
    // HonorNum does.
    Mine.RirePowerPointDic = {{CalcType::DressNum, New<RirePower::RirePowerPoint>()}};
    const auto back = MessagePack::Read<RirePower>(MessagePack::Write(Mine));
    EXPECT_EQ(back.RirePowerPointDic.Count(), 8);
    EXPECT_EQ(back.RirePowerPointDic[CalcType::HonorNum]->CalcType, CalcType::HonorNum);

    Mine.RirePowerPointDic = {};
    EXPECT_THROW(SectionFile::Find(UserData::IMPORTANTSAVES::RIREPOWER)->Unpack(MessagePack::Write(Mine)), Error);
}

} // namespace
} // namespace Data::User
