#pragma once

#include "core/Prelude.h"

// The records that the game and its server exchange as JSON; the keys are the names of the fields.
// Times are Unix seconds unless a comment says otherwise.
namespace tavro_App_API {

// Every answer begins with it, and many hold nothing else.
struct ResponseBase {
    int64_t ServerTime = 0;

    ResponseBase();
    virtual ~ResponseBase();
    DESCRIBED(ResponseBase);
};

} // namespace tavro_App_API
