#include "engine/async/UiEvent.h"

namespace engine::detail {

void AuthoredCalls::CallAuthored(const OperationValue& event) const {
    // Works on a copy, since a call may change or destroy the event.
    if (!Authored.IsEmpty())
        for (const AuthoredCall& call : Authored.Snapshot()) call.Call(event);
}

} // namespace engine::detail
