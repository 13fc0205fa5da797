#pragma once

#include "core/Prelude.h"

// The records that the game and its server exchange as JSON. The keys are the names of the fields. Times are Unix
// seconds unless a comment says otherwise.
namespace tavro_App_API {

// The base of all responses. Many have no other fields.
struct ResponseBase {
    int64_t ServerTime = 0;

    ResponseBase();
    virtual ~ResponseBase();
    DESCRIBED(ResponseBase);
};

} // namespace tavro_App_API
