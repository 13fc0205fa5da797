/*
 * Carries out a call that was set up as data: without a target it does nothing, and a missing
 * operation is logged with the path of the target's object.
 */
#include "engine/async/AuthoredCall.h"

#include "engine/files/Log.h"

namespace engine {

DESCRIBE(AuthoredCall, FIELD(Target), FIELD(Operation), FIELD(PassesEvent), FIELD(Integer), FIELD(Float), FIELD(Flag),
         FIELD(String), FIELD(Argument));

void AuthoredCall::Call(const OperationValue& event) const {
    if (!Target) return;
    const OperationValue given{Integer, Float, Flag, String, Argument};
    if (!Target->Call(Operation, PassesEvent ? event : given))
        Log::Warning((Target->GetSceneObject()->Path() + " has no operation " + Operation).View());
}

} // namespace engine
