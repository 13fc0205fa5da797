#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The player's progress in a campaign that gives a code for a partner's product.
class EventCollaboCodeSave : public IEventSave {
public:
    // The player's choices for the code; 0 for none.
    int32_t selectedPlatformId = 0;
    int32_t selectedRegion = 0;
    int32_t selectedCountry = 0;
    int64_t mCodeStockCheckTime = 0; // not stored

private:
    DESCRIBED(EventCollaboCodeSave);
};

} // namespace Data::User
