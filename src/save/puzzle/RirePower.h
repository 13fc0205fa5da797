#pragma once

#include "core/containers/BigBitFlag.h"
#include "save/SaveSection.h"

namespace Define::RirePower {
enum class CalcType : int32_t;
}

namespace Data::User {

// The player's cat power: points for their achievements, and the resulting rank. Nothing here saves; callers save the
// section:
//     data->RirePower->UpdateRirePowerPointDic(CalcType::Max);
//     if (data->RirePower->CurrentRank() > data->RirePower->BeforeRank()) ShowRankUp();
class RirePower : public SaveSection {
public:
    using CalcType = Define::RirePower::CalcType;

    struct RirePowerPoint {
        Define::RirePower::CalcType CalcType{};
        int32_t BeforePoint = 0; // before the last update
        int32_t CurrentPoint = 0;
        int32_t GetNum = 0; // how many achievements the last update found to be new, and their points
        int32_t GetPoint = 0;
        DESCRIBED(RirePowerPoint);
    };

    RirePower();

    int32_t LargestEverFriendNum = 0; // the largest number of friends that the player has ever had
    int32_t RankUpNum = 0;            // new ranks that the player has not seen yet
    // Contains all kinds.
    Dict<CalcType, Shared<RirePowerPoint>> RirePowerPointDic = Dict<CalcType, Shared<RirePowerPoint>>::Empty();
    List<int32_t> LearnedRirePowerSkillIdList = List<int32_t>::Empty();
    BigBitFlag PuzzleSkillActiveFlag; // by skill id

    // Updates the points of this kind, or all with Max. Kinds that can't be counted now keep their points.
    void UpdateRirePowerPointDic(CalcType checkCalc);
    void AddGetPoint(CalcType calctype, int32_t point);
    // Returns how many achievements of this kind the player has; 0 if they can't be counted now.
    int32_t GetCalcConditionNum(CalcType checkCalc);

    int32_t TotalCurrentPoint() const { return Total(&RirePowerPoint::CurrentPoint); }
    int32_t TotalBeforePoint() const { return Total(&RirePowerPoint::BeforePoint); }
    int32_t TotalGetPoint() const { return Total(&RirePowerPoint::GetPoint); }
    int32_t CurrentRank() const { return RankOf(TotalCurrentPoint()); }
    int32_t BeforeRank() const { return RankOf(TotalBeforePoint()); }

    void AddLearnedRirePowerSkillIdList(int32_t id);

    void AfterRead();

private:
    Nullable<int32_t> Count(CalcType kind);
    int32_t Total(int32_t RirePowerPoint::*points) const;
    static int32_t RankOf(int32_t points);

    DESCRIBED(RirePower);
};

} // namespace Data::User
