#pragma once

#include "save/analytics/ActRecord.h"

namespace Data::User {

// The player's segment, by what they spend and whether they watch adverts.
class ActRecord::UserSegment {
public:
    ENUM(eUserSegment, int32_t, None, UnpaidPerfectly, Unpaid, PaidBreakaway, Paid, PaidSemiGood, PaidGood);

    int32_t mSegment = static_cast<int32_t>(eUserSegment::UnpaidPerfectly);

    // Updates the segment, if the server's thresholds are known.
    void JudgeSegment();
    eUserSegment GetSegment() const;
    static Text GetJsonStringSegmentJudgeCondition();

private:
    DESCRIBED(UserSegment);
};

} // namespace Data::User
