#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// How far the player is with a campaign that gives a code for a partner's product.
class EventCollaboCodeSave : public IEventSave {
public:
    // What the player chose for the code; 0 for nothing.
    int32_t selectedPlatformId = 0;
    int32_t selectedRegion = 0;
    int32_t selectedCountry = 0;
    int64_t mCodeStockCheckTime = 0; // not stored

private:
    DESCRIBED(EventCollaboCodeSave);
};

} // namespace Data::User
