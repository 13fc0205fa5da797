#pragma once

#include "save/analytics/ActRecord.h"

namespace Data::User {

// Players told apart by what they spend and which adverts they watch.
class ActRecord::UserSegment {
public:
    ENUM(eUserSegment, int32_t, None, UnpaidPerfectly, Unpaid, PaidBreakaway, Paid, PaidSemiGood, PaidGood);

    int32_t mSegment = static_cast<int32_t>(eUserSegment::UnpaidPerfectly);

    // Without the server's thresholds the segment stays.
    void JudgeSegment();
    eUserSegment GetSegment() const;
    static Text GetJsonStringSegmentJudgeCondition();

private:
    DESCRIBED(UserSegment);
};

} // namespace Data::User
