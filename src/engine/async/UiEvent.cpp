#include "engine/async/UiEvent.h"

namespace engine::detail {

void AuthoredCalls::CallAuthored(const OperationValue& event) const {
    // A copy, since a call may change or free the event.
    if (!Authored.IsEmpty())
        for (const AuthoredCall& call : Authored.Snapshot()) call.Call(event);
}

} // namespace engine::detail
