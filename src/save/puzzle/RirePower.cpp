/*
 * Counts the player's achievements by kind, turns the counts into points and the sum of the points
 * into a rank. An update keeps the previous points of a kind beside the new ones, so the ranks
 * before and after can be compared until the next update. Counting reads other sections of the
 * save, the design tables and the friend manager, and a kind whose source isn't there is left as
 * it was.
 */
#include "save/puzzle/RirePower.h"

#include "core/define/Mewkin.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "design/puzzle/StageIDHelper.h"
#include "save/IdList.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace Data::User {
namespace {

// Returns how many companions and creatures live on the island.
int32_t CountResidents(const UserData& data) {
    using Define::Mewkin::EnumMewkinCategory;
    int32_t count = 0;
    if (const Shared<MewkinData> mewkins = GetTables().MewkinMasterData) {
        for (const auto& mewkin : mewkins->mewkininfolist) {
            const auto category = static_cast<EnumMewkinCategory>(mewkin->mewkincategory);
            // The comparison covers a range, so it depends on the resident categories standing
            // next to each other in the enum. A companion adds 1 if it is both a resident and
            // owned, else 0.
            count += category >= EnumMewkinCategory::RESIDENT_TOURIST &&
                     category <= EnumMewkinCategory::RESIDENT_SP_FIXED &&
                     data.mMewkin->IsPossesionMewkin(mewkin->mewkinid);
        }
    }
    if (const Shared<EnvironmentBiologyData> creatures = GetTables().EnvironmentBiologyMasterData) {
        for (const auto& creature : creatures->environmentbiologyinfolist)
            count += data.EnvironmentBiology->IsPossesion(creature->id);
    }
    return count;
}

} // namespace

DESCRIBE(RirePower::RirePowerPoint, FIELD(CalcType), FIELD(BeforePoint), FIELD(CurrentPoint), FIELD(GetNum),
         FIELD(GetPoint));
DESCRIBE(RirePower, FIELD(version), FIELD_AS(mSaveTimeStamp, "SaveTimeStamp", Past), FIELD(mFileCheckFlag),
         FIELD(LargestEverFriendNum), FIELD(RankUpNum), FIELD(RirePowerPointDic), FIELD(LearnedRirePowerSkillIdList),
         FIELD(PuzzleSkillActiveFlag));

// A new save gets an entry for each kind in the same way as one that has been read.
RirePower::RirePower() { AfterRead(); }

void RirePower::AfterRead() {
    Required(RirePowerPointDic, "RirePowerPointDic");
    MakeMissing(LearnedRirePowerSkillIdList);
    for (int32_t i = 0; i < static_cast<int32_t>(CalcType::Max); ++i) {
        const auto kind = static_cast<CalcType>(i);
        // The reference points into the dictionary, so the assignment fills the entry itself.
        // Kinds that are already there keep their points. AddGetPoint relies on this, since it
        // doesn't check for null.
        if (Shared<RirePowerPoint>& point = RirePowerPointDic.GetOrAdd(kind); !point) {
            point = New<RirePowerPoint>();
            point->CalcType = kind;
        }
    }
}

// Null means that the kind can't be counted now, which differs from a count of 0: an update skips
// null but would set the points to 0 for a zero.
Nullable<int32_t> RirePower::Count(CalcType kind) {
    const Shared<UserData> data = UserData::Instance();
    switch (kind) {
        case CalcType::NormalQuestClear: return StageIDHelper::StageIDToDisplayID(data->mPlayer->mLatestClearStageID);
        // The id starts at 0 and goes up with each win, so it serves as the number of wins.
        case CalcType::MasterQuestClear: return data->mPlayer->CurrentMasterQuestID();
        case CalcType::DressNum: return data->mItem->GetHasDressUpItemNum();
        case CalcType::BuildingNum:
            return data->mItem->GetHasBuildingItemNum(true) + data->mItem->GetHasMirelSelectBuildingItemNum();
        case CalcType::SaveMewkinNum: return IslandHooks::SavedMewkinCount();
        case CalcType::ResidentMewkinNum: return CountResidents(*data);
        case CalcType::FriendNum: {
            if (!FriendManager::IsExist()) return nullptr;
            const int32_t friends = FriendManager::Instance()->GetFriendInfoDataDic_FriendCount();
            // Losing friends costs no points: after 12 friends, a count of 9 still gives 12.
            // Because of this, counting can change the save, even when it is called through
            // GetCalcConditionNum.
            LargestEverFriendNum = std::max(LargestEverFriendNum, friends);
            return LargestEverFriendNum;
        }
        case CalcType::HonorNum: return data->mItem->GetHonorItemNum();
        default: return nullptr;
    }
}

void RirePower::UpdateRirePowerPointDic(CalcType checkCalc) {
    const Shared<RirePowerData> design = GetTables().RirePowerMasterData;
    if (!design) return;
    for (const auto& [kind, point] : RirePowerPointDic) {
        if (!point || (checkCalc != CalcType::Max && checkCalc != kind)) continue;
        const Nullable<int32_t> count = Count(kind);
        if (!count.HasValue()) continue;
        const int32_t each = design->MasterCalcTable->GetAddCoefficient(static_cast<int32_t>(kind));
        // The old points must be copied before the new ones are set. With 10 points each, going
        // from 3 to 5 achievements gives 30 before, 50 now, 2 new ones and 20 points for them. A
        // second update with the same count gives 50 before and nothing new, so callers must use
        // the results first.
        point->BeforePoint = point->CurrentPoint;
        point->CurrentPoint = count.Value() * each;
        // A kind without a coefficient gives no points, and the check avoids a division by zero.
        point->GetNum = each == 0 ? 0 : (point->CurrentPoint - point->BeforePoint) / each;
        point->GetPoint = point->GetNum * each;
    }
}

// Changes only the points shown as new, not the current points or the rank. The next update that
// counts this kind overwrites them. Max has no entry, so it must not be passed.
void RirePower::AddGetPoint(CalcType calctype, int32_t point) { RirePowerPointDic[calctype]->GetPoint += point; }

int32_t RirePower::GetCalcConditionNum(CalcType checkCalc) {
    if (!GetTables().RirePowerMasterData) return 0;
    // Here the player's current stage counts, not the last one that they have won.
    if (checkCalc == CalcType::NormalQuestClear) return UserData::Instance()->mPlayer->CurrentStageDisplayID();
    return Count(checkCalc).ValueOr(0);
}

// The caller passes which field to add up, so one loop serves the current, previous and new
// points.
int32_t RirePower::Total(int32_t RirePowerPoint::*points) const {
    int32_t total = 0;
    for (const auto& [kind, point] : RirePowerPointDic)
        if (point) total += point.Get()->*points;
    return total;
}

int32_t RirePower::RankOf(int32_t points) {
    int32_t rank = 0;
    if (const Shared<RirePowerData> design = GetTables().RirePowerMasterData)
        for (const auto& [number, row] : design->MasterRankTable->RankTableDataDict) rank += row->exp <= points;
    return rank;
}

void RirePower::AddLearnedRirePowerSkillIdList(int32_t id) { AddId(LearnedRirePowerSkillIdList, id); }

} // namespace Data::User
