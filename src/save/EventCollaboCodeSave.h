#pragma once

#include "core/define/Schedule.h"
#include "engine/values/DateTime.h"

namespace Data::User {

// How far the player is with a campaign that gives a code for a partner's product.
class EventCollaboCodeSave {
public:
    enum class FlagBit : uint8_t {
        WatchedStartPopup = 1,
        WatchedEndPopup = 2,
        WatchedCodePopup = 4,
        WatchedRunOutOfMsg = 8
    };

    int32_t version = 0;
    DateTime mSaveTimeStamp;
    Text mID; // of the schedule
    Define::Schedule::EVENTTYPE mType{};
    // Unix seconds.
    int64_t mValidAt = 0;
    int64_t mInvalidAt = 0;
    int64_t mBufferedAt = 0;
    // What the player chose for the code; 0 for nothing.
    int32_t selectedPlatformId = 0;
    int32_t selectedRegion = 0;
    int32_t selectedCountry = 0;
    int64_t mCodeStockCheckTime = 0; // not stored

    bool Has(FlagBit flag) const { return _mFlags & static_cast<uint8_t>(flag); }
    void Set(FlagBit flag) { _mFlags |= static_cast<uint8_t>(flag); }

private:
    uint8_t _mFlags = 0;

    DESCRIBED(EventCollaboCodeSave);
};

} // namespace Data::User
